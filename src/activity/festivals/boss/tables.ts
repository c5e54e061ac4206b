import { tabsAt } from '../../../../resource/config/_activity';
import { byId, texts } from '../../../../resource/config/_rows';
import { BOSS_NAME } from './boss';

const SHOP = 107;
const SHARE_ID = 24;

export const activity_base = tabsAt('contests', {
  id: 10_068,
  level: 42,
  name: '虎牢讨魔',
  icon: 'hd_icon_董卓_讨_png',
  scene: 'embers_rays_董卓',
  describe: `${BOSS_NAME}据关挑战，全服主公皆可出战。<br/>每日有免费次数，用尽后可花元宝增购，价格逐次提高。<br/>伤害累计计入排行，活动结束后按名次通过邮件发放奖励。<br/>上阵指定武将，伤害得到加成；每战所得兑换券可在讨魔商店使用。`,
  otherparam: String(SHOP),
});

export const rank_rank = byId([
  { id: 24, name: '虎牢讨魔', sort: 'n,p', refreshInterval: 60, rankingnum: 50, shareid: SHARE_ID },
]);

export const chat_share = byId([
  {
    id: SHARE_ID,
    channel: '2,4,5',
    type: 0,
    sendname: '',
    noticecontent: '我在【{0}】中位列第{1}名，对{2}累计造成{3}点伤害，谁来一战？',
  },
]);

export const tips_base = { 1796: { desc: '活动已结束' } };

export const i18n_local = texts(`
14100 挑战
14101 万夫莫敌，谁与争锋
14102 当前排名：{0}
14103 剩余时间：{0}
14104 活动已结束，{0}后关闭
14105 挑战次数
14107 今日购买次数已用尽
14108 花费{0}元宝购买1次挑战？\\n今日还可购买{1}次
14109 购买成功
14110 已结束
14111 今日挑战次数已用尽
14112 第{0}名
14113 第{0}名　{1}
14114 伤害：{0}
14115 第{0}名伤害：{1}
14116 我的排名：{0}
14117 累计伤害：{0}
14118 未上榜
14119 伤害排行
14126 可购买次数
14129 排名奖励
14130 分享
`);
