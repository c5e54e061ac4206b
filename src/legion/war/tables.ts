import { hallEntrance } from '../../../resource/config/_halls';
import { byId, settings, texts } from '../../../resource/config/_rows';

export const implementedSystems = [37];

/**
 * `parmIcon` is the icon of war points, `price` has the prices for refreshing the buffs, `buffId` the attributes that
 * buffs raise, and `lowestNum` is the length of the leaderboard of victories.
 */
export const legionwar_init = settings({
  openTime: '20:00:00,21:00:00',
  reward: '1-1,1:200;30102:1|2-3,1:120;30101:4|4-10,1:60;30101:2|11-50,1:20',
  winReward: '1-1,1:100;30101:3|2-5,1:50;30101:2|6-20,1:20',
  parmIcon: 'item_token_png',
  shop: 1107,
  price: '1:0;1:20;1:50',
  buffId: '507;508;102',
  lowestNum: 20,
});

export const legionwar_buff = byId([
  { id: 1, desc: '全队伤害提升10%', icon: 'item_sword_png', price: 100 },
  { id: 2, desc: '全队免伤提升10%', icon: 'item_shield_png', price: 100 },
  { id: 3, desc: '全队攻击提升10%', icon: 'item_banner_png', price: 150 },
  { id: 4, desc: '全队伤害提升20%', icon: 'item_halberd_png', price: 220 },
  { id: 5, desc: '全队免伤提升20%', icon: 'item_armor_png', price: 220 },
]);

/** Leaderboards of the war. `sort` lists the visible columns: "r" for the places, "ln" for the legions' names. */
export const rank_rank = byId([
  { id: 14, name: '军团争霸', sort: 'r,ln', rankingnum: 50 },
  { id: 34, name: '争霸胜场', sort: 'r,ln', rankingnum: 20 },
]);

/** Type of a reminder that players can subscribe to, and receive outside the game. */
const SUBSCRIPTION = 201;
export const subscribe_subtype = byId([{ id: SUBSCRIPTION, typeid: SUBSCRIPTION, system: 'dy_font_zhengba_png' }]);
export const subscribe_suboption = byId([
  { id: SUBSCRIPTION, channelid: 1, subtype: SUBSCRIPTION, moduleid: `template-${SUBSCRIPTION}` },
]);

export const secretary_base = {
  24: {
    subtype: 24,
    first: 1,
    openid: 37,
    linked: 4201,
    title: '军团争霸',
    desc: '报名已经开始',
    icon: 'item_banner_png',
  },
};

/** Error texts of the server. */
export const tips_base = {
  1641: { desc: '现在还不能这样做' },
  1642: { desc: '争霸积分不足' },
};

/** Entry in the hall of expeditions. */
const entrance = hallEntrance({
  system: 37,
  scene: 'maple_camp_legions_袁绍',
  line: '群雄逐鹿，鹿死谁手',
  rules: '每晚报名参加军团争霸，按军团名次与个人胜场获得奖励。',
  reward: '1;30102;30101',
});
export const open_hall = entrance.row;

export const i18n_local = texts(`${entrance.words}
7300 群雄逐鹿　问鼎中原
7301 后开始报名
7302 报名参战
7303 后截止报名
7304 调整阵容
7305 争霸激战正酣
7306 整装待发，静候开战
7309 {0} +{1}%
7310 {0}
7311 <font color=#FFFAF3>{0}</font> 后第{1}轮开战
7312 第{0}轮
7313 我的军情
7314 确定
7315 剩余兵力：<font color=#AD1800>{0}%</font>
7316 剩余兵力：<font color=#3F8000>{0}%</font>
7317 战力：{0}
7318 已败退
7319 {0}%
7320 {0}胜
7321 成员
7322 战力
7323 兵力
7324 战绩
7325 只看自己
7326 <u>我的军情</u>
7327 暂无战报
7328 上届三甲
7329 军团商店
7330 报名名单
7333 {0}
7334 报名开始后方可查看名单
7335 战胜<font color=#7A4418>{0}</font>，晋级下一轮
7336 不敌<font color=#7A4418>{0}</font>，本届名列第{1}
7337 战胜<font color=#7A4418>{0}</font>，本届名列第{1}
7339 已阵亡
7340 {0} +{1}
7341 本轮轮空，直接晋级
7342 未出战
7343 您的兵力已耗尽，静候本届战果
7344 您未报名本届争霸，可观战助威
7345 您没有参加本届争霸
7346 虚位以待
7347 排名
7348 军团
7349 奖励
7350 军团排名：<font color=#7A4418>{0}</font>
7351 未上榜
7352 上榜后可得奖励
7353 奖励于争霸结束后发放
7354 虚位以待
7355 {1}　{0}
7356 报名
7357 排行
7358 本轮轮空，荣登榜首
7359 虚位以待
7360 <font color=#7A4418>{0}</font> 不敌 <font color=#7A4418>{1}</font>，名列第{2}
7361 军团排行
7362 胜场排行
7363 备战
7364 全服战报
7365 胜场
7366 第{0}轮
7367 暂无战报
7368 我的排名：<font color=#7A4418>{0}</font>
7369 报名截止后公布对阵
7370 本军团未参加本届争霸
7371 <font color=#FFFAF3>{0}</font> 后截止报名
7372 报名已经截止
7373 尚无成员出战
7854 该武将已不在麾下
`);
