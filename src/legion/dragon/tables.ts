import { byId, texts } from '../../../resource/config/_rows';

export const implementedSystems = [34];

export const secretary_base = {
  8: {
    subtype: 8,
    first: 1,
    openid: 34,
    linked: 1507,
    title: '军团副本',
    desc: '尚可挑战副本首领',
    icon: 'item_dragon_png',
  },
};

/** Type of a reminder that players can subscribe to, and receive outside the game. */
const SUBSCRIPTION = 202;
export const subscribe_subtype = byId([{ id: SUBSCRIPTION, typeid: SUBSCRIPTION, system: 'dy_font_fuben_png' }]);
export const subscribe_suboption = byId([
  { id: SUBSCRIPTION, channelid: 1, subtype: SUBSCRIPTION, moduleid: `template-${SUBSCRIPTION}` },
]);

/** Error texts of the server. */
export const tips_base = {
  348: { desc: '此章首领已被击败' },
  1651: { desc: '挑战次数不足' },
  1652: { desc: '军团增益已达上限' },
};

export const i18n_local = texts(`
4100 军团副本
4101 {0} <font color=#3F8000>+{1}</font>
4102 召集盟友
4103 排名
4104 成员
4105 等级
4106 伤害
4107 剩余次数
4108 排名奖励
4109 挑战
4110 扫荡
4111 已召集盟友前来挑战
4112 {0}秒后可再次召集
4114 今日购买次数已用完
4116 花费{0}元宝购买1次挑战？\\n今日还可购买{1}次
4117 排名
4118 奖励
4119 伤害排名奖励
4120 已购得1次挑战
4121 现在不能挑战此章
4122 第{0}名
4123 将再次造成<font color=#AD1800>{0}</font>伤害，确定扫荡？
4124 花费{0}元宝购买1次挑战并扫荡？\\n将再次造成<font color=#AD1800>{1}</font>伤害
4125 挑战过本章首领后方可扫荡
4126 花费{0}元宝强化全军团？\\n<font color=#7A4418>{1}</font>提升至<font color=#3F8000>+{2}</font>
4127 全军团士气大振
4128 军团增益已达上限
4129 第{0}章
4130 挑战奖励
4131 击杀奖励
4132 击败前一章首领后开启
4141 副本说明
4142 【共讨首领】\\n每章一名首领，其生命由全军团共同削减。首领倒下后，下一章随即开启；末章首领倒下后，次日重回第一章。\\n\\n【挑战与扫荡】\\n每日有若干免费次数，用完可购买。扫荡直接造成与上次挑战相同的伤害。\\n\\n【军团增益】\\n任何成员皆可强化全军团，增益对所有人有效。\\n\\n【排名奖励】\\n首领倒下时，按各人造成的伤害发放排名奖励。
4145 {0} <font color=#3F8000>+{1}</font>　剩余 {2}
4146 此章首领已被击败，请挑战下一章
9000 您已无法挑战此章
`);
