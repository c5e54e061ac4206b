import { hallEntrance } from '../../../resource/config/_halls';
import { byId, settings, texts } from '../../../resource/config/_rows';

export const implementedSystems = [41];

export const changbanpo_init = settings({
  openTime: '21:00-21:20',
  limitCD: 30,
  personalScore: 50,
  moraleReduction: 20,
  randomScore: '15,10,20',
  bomb: 10,
  cleanMoney: '1:20',
  heroMove2: 1000,
  mainMap: 'jzcbp_bg_changban_jpg',
  runningNumber: 14,
});

const GOALS: [integralreach: number, reward: string][] = [
  [50, '1:50;30101:1'],
  [150, '1:80;30101:2'],
  [300, '30204:3;30101:3'],
  [500, '1:150;30204:2'],
  [800, '1:200;30204:4'],
  [1200, '1:300;30102:1'],
];
export const changbanpo_personalrank = byId(
  GOALS.map(([integralreach, reward], index) => ({ id: index + 1, integralreach, reward })),
);

const placed = (prizes: [rank: string, reward: string][]) =>
  byId(prizes.map(([rank, reward], index) => ({ id: index + 1, rank, reward })));

export const changbanpo_countryrank = placed([
  ['1-1', '1:800;30102:2'],
  ['2-2', '1:600;30102:1'],
  ['3-3', '1:500;30204:5'],
  ['4-10', '1:300;30204:4'],
  ['11-30', '1:200;30101:4'],
  ['31-100', '1:100;30101:2'],
]);
export const changbanpo_killrank = placed([
  ['1-1', '1:600;30101:5'],
  ['2-2', '1:450;30101:4'],
  ['3-3', '1:350;30101:3'],
  ['4-10', '1:200;30101:2'],
  ['11-50', '1:100;30101:1'],
]);
export const changbanpo_activityrank = placed([
  ['1', '1:300;30204:2;8:100'],
  ['2', '1:150;30204:1;8:50'],
]);

const STREAKS: [killnum: number, reward: string][] = [
  [3, '1:30;30101:1'],
  [5, '1:60;30101:2'],
  [8, '1:100;30101:3'],
  [12, '1:200;30204:3'],
];
export const changbanpo_continuitykill = byId(
  STREAKS.map(([killnum, reward], index) => ({ id: index + 1, killnum, reward })),
);

/** Entrance in the hall of modes with set times. */
const entrance = hallEntrance({
  system: 41,
  scene: 'snow_hills_infant_赵云',
  line: '三路并进，一决胜负',
  rules: '两军分三路交锋，派出队伍突破敌阵。',
  reward: '1;30204;8',
  times: `每周二、周四 ${changbanpo_init['openTime']!.value}`,
  place: 4,
});
export const open_time = entrance.row;

export const i18n_local = texts(`${entrance.words}
9107 长坂坡之战
9108 两军各据一端，三条道路通往敌营。\\n选择一路出战，部队会自行前进，遇敌即战。\\n突破敌营可降低敌军士气，并获得大量积分。\\n路上的火药、旋风与宝箱也会带来积分，但旋风会卷走部队。\\n士气先归零或时间结束时较低的一方落败。
9301 魏军士气 {0}
9302 蜀军士气 {0}
9303 剩余\\n{0}
9304 {0}队
9305 {0}秒后可出战
9306 已开启自动出战，交战后部队将自行出发
9307 已停止自动出战
9309 自动出战
9314 阵营
9315 积分
9319 我军大捷
9320 我军惜败
9321 活动奖励
9326 名次
9327 奖励
9328 第{0}名
9329 战果
9330 奖励
9331 胜方
9332 败方
9333 个人
9334 积分榜
9335 杀敌榜
9336 胜负
9337 排行榜
9338 名次
9339 玩家
9340 积分
9341 杀敌
9342 阵营
9343 未上榜
9344 积分榜
9345 杀敌榜
9346 战报
9347 全部
9348 我的
9349 回放
9350 <font color=#7A4418>{0}</font>击败了<font color=#7A4418>{1}</font>
9352 阵营
9354 无
9355 战场聊天
9357 是否花费{0}{1}，让部队立即出战？
9358 部队正在途中，请稍候
9363 停止自动
9364 突破敌营！敌军士气-{0}，积分+{1}
9365 士气-{0}
9366 当前积分：<font color=#3F8000>{0}</font>
9367 活动中积分达标即可获得，结束后通过邮件发放
9368 按活动结束时的积分名次发放
9369 按活动结束时的杀敌名次发放
9370 长坂坡之战即将打响，是否参战？
9371 两军玩家的积分排名
9372 两军玩家的杀敌排名
9373 积分+{0}
9374 引燃火药！敌军士气-{0}，积分+{1}
9375 遭遇旋风，积分+{0}
9376 拾得<font color={3}>{0}</font>×{1}，积分+{2}
9377 <font color=#7A4418>{0}</font>引燃了敌军的火药
9378 <font color=#7A4418>{0}</font>被旋风卷走了
9379 <font color=#7A4418>{0}</font>拾得一个宝箱
9380 奖励
9381 {0}积分
9382 连胜
9383 {0}连胜
9384 按活动中的最高连胜发放
9385 积分
9386 连胜
9387 长坂坡
9390 名次
9391 玩家
9392 积分
9393 距下次开启 {0}
9394 玩法说明
9395 暂无战果
9396 还没有战报
`);
