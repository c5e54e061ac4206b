import { tabsAt } from '../../../resource/config/_activity';
import { byId, each, rounded, settings, texts } from '../../../resource/config/_rows';
import { shownGuards } from '../../../resource/config/dragon';

export const activity_base = tabsAt('festivals', {
  id: 10_049,
  level: 1,
  name: '八阵图',
  icon: 'hd_icon_map_阵_png',
  scene: 'spring_garden_map_诸葛亮',
  place: 90,
  describe: '诸葛武侯布下八阵图，破阵夺宝，层层深入。',
});

/**
 * Rooms from above: woods (#), entrance (@), exit (E), boxes (a to c), guards (m, n) and their leader (X). Each is also
 * used mirrored.
 */
const PLANS = [
  `
  #..n..E.
  #.##.##.
  ..#...#X
  .bm..#..
  .##.##..
  ....#..#
  .#..c..#
  @#.##.##`,
  `
  E.X..#..
  ####..m.
  .a.#.##.
  .#.m....
  .#.#.##b
  .#...#..
  .####..#
  ..c..m.@`,
  `
  a..m...#
  .##.##..
  ..#b.#m.
  X.#..#..
  .####..#
  ..#..n.#
  .E#.##..
  ###..c.@`,
].map(plan => plan.trim().split(/\s+/));

const mirrored = (plan: string[]): string[] => plan.map(row => [...row].reverse().join(''));
const upsideDown = (plan: string[]): string[] => [...plan].reverse();

const ROOM_COUNT = 12;
const NAMES = '天覆阵 地载阵 风扬阵 云垂阵 龙飞阵 虎翼阵 鸟翔阵 蛇蟠阵 八门金锁 九宫迷踪 奇门遁甲 太极归元'.split(' ');

const planOf = (room: number): string[] => {
  const plan = PLANS[(room - 1) % PLANS.length]!;
  const variant = Math.floor((room - 1) / PLANS.length);
  const mirroredPlan = variant % 2 ? mirrored(plan) : plan;
  return variant > 1 ? upsideDown(mirroredPlan) : mirroredPlan;
};

/** Returns the cells with one of these letters. */
const cellsWith = (room: number, letters: string): [cell: string, letter: string][] =>
  planOf(room).flatMap((row, y) =>
    [...row].flatMap((letter, x): [string, string][] =>
      letters.includes(letter) ? [[`${y + 1}_${x + 1}`, letter]] : [],
    ),
  );

const LEADER = 9;
/** Kind of each letter in `PLANS`: boxes (a to c), guards (m, n), and their leader (X). */
const KINDS: Record<string, number> = { a: 1, b: 2, c: 3, m: 1, n: 2, X: LEADER };
/** Returns the id of a box or guard, which differs between rooms. */
const contentOf = (room: number, letter: string): number => room * 10 + KINDS[letter]!;
const contentsOf = (room: number, letters: string): string =>
  cellsWith(room, letters)
    .map(([cell, letter]) => `${cell},${contentOf(room, letter)}`)
    .join(';');
const cell = (room: number, letter: string): string => cellsWith(room, letter)[0]![0];

export const eightarray_init = settings({ heroNum: '22:5;25:6', speed: 0.3, showRank: 20 });

export const eightarray_room = each(1, ROOM_COUNT, room => ({
  id: room,
  name: NAMES[room - 1]!,
  nextid: room < ROOM_COUNT ? room + 1 : -1,
  map: cellsWith(room, '#')
    .map(([place]) => place)
    .join(','),
  boxpos: contentsOf(room, 'abc'),
  monsterpos: contentsOf(room, 'mnX'),
  leavepos: cell(room, 'E'),
  /** Entrance, used only by the server. */
  enterpos: cell(room, '@'),
  show: `1:${40 + 20 * room};30203:${1 + Math.floor(room / 3)};2:${rounded(20_000 * room)}`,
}));

const roomIds = Object.keys(eightarray_room).map(Number);
/** Age of the server in days: its first week, and later. */
const WEEKS = ['1,7', '8,9999'];

export const eightarray_box = byId(
  roomIds.flatMap(room =>
    WEEKS.flatMap((day, week) =>
      [
        `2:${rounded(6000 * room * (1 + week))};30201:${2 + room}`,
        `1:${5 + 2 * room}`,
        `30202:${1 + Math.floor(room / 3) + week};4:${rounded(800 * room)}`,
      ].map((reward, index) => ({
        id: room * 100 + week * 10 + index,
        boxid: room * 10 + index + 1,
        day,
        reward,
        icon: 'bgt_img_baoxiang_png',
      })),
    ),
  ),
);

/** Level of the first room's guards, which suits a player who has just unlocked the mode, and its growth per room. */
const [FIRST_LEVEL, LEVELS_PER_ROOM] = [18, 5];

export const eightarray_monster = byId(
  roomIds.flatMap(room =>
    WEEKS.flatMap((day, week) =>
      [1, 2, LEADER].map(kind => ({
        id: room * 100 + week * 10 + kind,
        monsterid: room * 10 + kind,
        day,
        boss: Number(kind === LEADER),
        npc: shownGuards(
          FIRST_LEVEL + LEVELS_PER_ROOM * (room - 1) + (kind === LEADER ? 2 : kind - 1),
          room * 3 + kind,
        ),
        reward:
          kind === LEADER
            ? `1:${20 + 10 * room};30203:${1 + Math.floor(room / 4) + week}`
            : `2:${rounded(8000 * room * kind)};30101:${kind}`,
      })),
    ),
  ),
);

export const eightarray_ranking = byId(
  [
    [1, 1, 1200],
    [2, 2, 900],
    [3, 3, 700],
    [4, 10, 450],
    [11, 20, 280],
    [21, 50, 160],
    [51, 100, 80],
  ].map(([first, last, gold], index) => ({
    id: index + 1,
    rank: `${first},${last}`,
    reward: `1:${gold};30203:${Math.ceil(gold! / 150)};2:${gold! * 400}`,
  })),
);

/** Rooms whose leader gives a special reward. */
export const eightarray_guide = byId(
  [
    [1, 30_203],
    [3, 30_207],
    [6, 30_208],
    [9, 30_203],
    [12, 30_208],
  ].map(([plies, awards], index) => ({
    id: index + 1,
    plies: plies!,
    awards: awards!,
    monsterpos: cell(plies!, 'X'),
    txt: `击败${NAMES[plies! - 1]}主将`,
  })),
);

export const rank_rank = byId([{ id: 19, name: '八阵图', sort: 'n,bc,p', refreshInterval: 60, rankingnum: 50 }]);

export const tips_base = { 1711: { desc: '前路不通，请先清除守军或开启宝箱' } };

export const i18n_local = texts(`
10200 <u>各阵奖励</u>
10201 八阵图
10202 当前排名：<font color="#986232">第{0}名</font>
10203 当前排名：未上榜
10204 剩余时间：<font color="#986232">{0}</font>
10205 距离关闭：<font color="#986232">{0}</font>
10206 活动已结束，阵门已闭
10207 守军战力
10208 击败奖励
10209 挑战
10210 守阵敌军
10211 阵位
10212 阵中奖励
10213 各阵奖励
10214 当前所在：第{0}阵
10215 名次
10216 玩家
10217 阵位
10218 战力
10219 奖励
10220 活动结束后，按名次发放奖励
10221 闯阵越多，名次越靠前
10222 八阵图排行
10223 第{0}阵
10224 虚位以待
10225 第{0}阵
10226 {0}
10227 八阵图
10228 点击格子即可在阵中行走，遇到宝箱可开启，遇到守军可挑战。\\n击败本阵主将后，出口显现，由此进入下一阵。\\n上阵位置随主公等级开放。\\n活动结束后，按到达的阵位发放排名奖励。
10230 我的名次：第{0}名
10231 出口已现，是否离开此阵，进入下一阵？
10235 阵中还有{0}个宝箱未开，离开后无法返回。
10232 就在本阵
10233 本阵可得
10234 第{0}阵可得
`);
