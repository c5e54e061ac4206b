import { byId, settings, texts } from '../../../resource/config/_rows';
import { SIGN_IN_JUMP } from '../../ui/jumps';

export const implementedSystems = [20];

/**
 * Text, required amount, kind, reward besides activity points, link, and unlock level. The reward of a daily task can be
 * only one item: a row shows three, and the other two are its points for the day and for the battle pass.
 */
type Entry = [desc: string, value: number, type: number, reward: string, linked: number, unlock?: number];

const DAILY: Entry[] = [
  ['登录游戏', 1, 1, '1:10', 100],
  ['领取征战收益3次', 3, 2, '2:20000', 100],
  ['招募武将1次', 1, 3, '30101:1', 900],
  ['升级武将5次', 5, 4, '4:20000', 700],
  ['挑战征战关卡3次', 3, 5, '30004:5', 100],
  ['在集市购买1件商品', 1, 6, '2:30000', 1100, 8],
  ['在商店购买1件商品', 1, 7, '2:20000', 1103, 4],
  ['商团兑换1次', 1, 8, '2:10000', 1600, 12],
  ['合成装备1件', 1, 9, '30205:10', 800, 10],
  ['军团捐献1次', 1, 10, '8:50', 1505, 30],
  ['军团互助3次', 3, 37, '8:50', 1508, 30],
  ['比武场挑战3次', 3, 13, '23:30', 2100, 15],
  ['完成日常副本2次', 2, 14, '30201:20', 1900, 12],
  ['委派武将2次', 2, 15, '30109:1', 101, 18],
  ['消耗200元宝', 200, 16, '30102:1', 1103, 10],
  ['赠送友情信物5次', 5, 17, '30112:1', 1300, 6],
];

const ACHIEVEMENTS: Entry[] = [
  ['主公等级达到60级', 60, 21, '1:300', 100, 40],
  ['主公等级达到80级', 80, 21, '1:500', 100, 60],
  ['拥有30名武将', 30, 22, '30102:3', 900],
  ['拥有60名武将', 60, 22, '30102:5', 900, 40],
  ['通关征战第12关', 12, 23, '2:200000', 100],
  ['通关征战第30关', 30, 23, '2:500000', 100, 15],
  ['总战力达到100万', 1_000_000, 24, '30203:1', 700, 40],
  ['总战力达到200万', 2_000_000, 24, '30203:3', 700, 60],
  ['加入一个军团', 1, 18, '8:500', 1501, 30],
  ['累计登录30天', 30, 25, '1:500', SIGN_IN_JUMP],
  ['国器升至90级', 90, 26, '14:2000', 3601, 90],
  ['主公等级达到10级', 10, 21, '1:50;2:50000', 100],
  ['主公等级达到20级', 20, 21, '1:100;30101:1', 100, 10],
  ['主公等级达到40级', 40, 21, '1:200;30101:2', 100, 20],
  ['拥有10名武将', 10, 22, '30101:1', 900],
  ['通关征战第5关', 5, 23, '2:50000;4:50000', 100],
  ['总战力达到5万', 50_000, 24, '4:50000', 700],
  ['总战力达到20万', 200_000, 24, '4:200000', 700, 15],
  ['累计登录3天', 3, 25, '1:100', SIGN_IN_JUMP],
];

/** Item and amount: daily tasks also give points for the battle pass, while there is one. */
const PASS_POINTS = '54:10';

/** Achievements by kind, each from the first goal to the last. */
const SORTED = [...ACHIEVEMENTS].sort(([, a, kind], [, b, other]) => kind - other || a - b);

const rows = (entries: Entry[], idBefore: number, points: string, passPoints = '', sorted = entries) =>
  byId(
    entries.map(([desc, value, type, reward, linked, unlock = 1], index) => ({
      id: idBefore + index + 1,
      desc,
      value,
      type,
      linked,
      unlock,
      reward: points + reward,
      command: passPoints,
      sequence: sorted.indexOf(entries[index]!) + 1,
    })),
  );

export const mission_daily = rows(DAILY, 10_000, '20:10;', PASS_POINTS);
export const mission_achievement = rows(ACHIEVEMENTS, 20_000, '', '', SORTED);

export const mission_init = settings({
  /** Chests of the day: activity points that open them, and their items. */
  dailyReward: '20,1:20;2:20000|50,30101:1;30004:20|80,1:50;30205:20|110,30102:1;30201:50|140,1:100;30203:1',
  /** Level from which banners show finished tasks. */
  chatLv: 10,
});

export const i18n_local = texts(`
1118 领取
3785 前往
4501 今日活跃度：<font color="#3F8000">{0}</font>
4502 完成任务获得活跃度，开启活跃宝箱
4503 任务
4504 每日任务
4505 成就
4506 宝箱奖励
4507 每日任务完成：{0}
4508 成就达成：{0}
4509 活跃度达到{0}可领取
4534 奖励已领取
7332 前往
`);
