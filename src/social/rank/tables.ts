import { byId, settings, texts } from '../../../resource/config/_rows';
import type { SystemName } from '../../../resource/config/unlock';

export const implementedSystems = [17];

export const rank_init = settings({ loadNum: 20 });

export const rank_label = {
  1: { id: 1, name: '主公' },
  2: { id: 2, name: '武将' },
  3: { id: 3, name: '玩法' },
};

/** Tabs, as in `rank_label`. */
const [LORD, HERO, MODE] = [1, 2, 3];

/** Returns the texts of a board that shows one value: `what` is its name, and `key` its field in an entry. */
const look = (what: string, key: string) => ({
  type: `${what} {0}`,
  listtype: `${what} <font color="#FFE39A">{0}</font>`,
  newsort: `n,${key}|n,${key}|r,${key}`,
});

interface Board {
  /** Name of a system, or of a value. */
  name: SystemName | '战力' | '等级' | '星级' | '潜能';
  /** Tab of the board. */
  show: number;
  teamlv?: number;
  help: string;
  refreshinterval?: number;
  shareid?: number;
  /** Text for a place, and for the first place. */
  type: string;
  listtype: string;
  /** Keys of the values to show for the first place, for the others, and for the player's own, joined by "|". */
  newsort: string;
  sort?: string;
}

/** Boards of this window. Modes declare their own boards. */
const boards: Record<number, Board> = {
  1: { name: '战力', show: LORD, help: '按主公总战力排列。', shareid: 3, ...look('战力', 'p') },
  2: { name: '军团', show: LORD, teamlv: 10, help: '按军团成员战力之和排列。', shareid: 3, ...look('总战力', 'p') },
  39: { name: '等级', show: LORD, help: '按主公等级排列。', ...look('经验', 'exp') },
  28: { name: '星级', show: HERO, help: '按武将星级之和排列。', ...look('总星级', 'st') },
  25: { name: '神器', show: HERO, teamlv: 20, help: '按神器战力之和排列。', ...look('神器战力', 'p') },
  27: { name: '战魂', show: HERO, teamlv: 25, help: '按战魂战力之和排列。', ...look('战魂战力', 'p') },
  29: { name: '神兵', show: HERO, teamlv: 30, help: '按神兵战力之和排列。', ...look('神兵战力', 'p') },
  41: { name: '潜能', show: HERO, teamlv: 40, help: '按武将潜能之和排列。', ...look('总潜能', 'c') },
  4: { name: '险路', show: MODE, help: '按通过的关数排列。', shareid: 4, ...look('关数', 'c') },
  5: { name: '比武场', show: MODE, teamlv: 12, help: '按积分排列。', shareid: 4, ...look('积分', 'p') },
  6: { name: '阵营试炼', show: MODE, teamlv: 20, help: '按通过的关数排列。', shareid: 4, ...look('关数', 'c') },
  26: { name: '盗墓', show: MODE, teamlv: 25, help: '按盗墓次数排列。', ...look('次数', 'c') },
  3: {
    name: '百家争鸣',
    show: MODE,
    help: '各服主公答题积分排名。',
    refreshinterval: 60,
    shareid: 4,
    type: '积分 {0}',
    listtype: '{0} <font color="#FFE39A">{1}</font>',
    newsort: 'n,sn,it|n,it|r,it',
    sort: 'an,l,it',
  },
};

const FIRST_HELP_TEXT = 260_000;

export const rank_rank = byId(
  Object.entries(boards).map(([key, { help, ...row }]) => {
    const id = Number(key);
    return {
      id,
      teamlv: 1,
      rankingnum: 100,
      refreshinterval: 30,
      shareid: 0,
      i18n: FIRST_HELP_TEXT + id,
      sort: '',
      ...row,
    };
  }),
);

export const i18n_local = {
  ...Object.fromEntries(
    Object.entries(boards).map(([id, { help }]) => [FIRST_HELP_TEXT + Number(id), { content: help }]),
  ),
  ...texts(`
1622 未上榜
1623 虚位以待
2600 排行榜
2605 每{0}更新
2607 我的排名：{0}　
2608 分享
2611 膜拜
2612 小时
2613 选择好友
2614 分享
2624 排行榜说明
7845 暂无好友在线
`),
};
