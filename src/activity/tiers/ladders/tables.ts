import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

/** Level of both funds. Their entrance opens earlier, for the month cards. */
const FUNDS_LEVEL = 10;

export const activity_base = tabsAt(
  'funds',
  {
    id: 10_005,
    level: FUNDS_LEVEL,
    paid: true,
    name: '成长基金',
    icon: 'hd_icon_moneytree_png',
    describe: '购买基金后，主公每达到指定等级，即可领取对应奖励。',
    // Values for text 8100: how many times its price the fund returns, and the gold in total.
    otherparam: '12;11980',
  },
  {
    id: 10_110,
    level: FUNDS_LEVEL,
    paid: true,
    name: '七日厚禄',
    icon: 'hd_icon_qiandao_禄_png',
    describe: '购买后每日可领取一份奖励，漏领的奖励可在活动期间补领。',
  },
);

export const i18n_local = texts(`
1603 奖励
7121 领取
8100 一次投入，<font color="#FFE08A">{0}倍</font>返还\\n累计可得<font color="#FFE08A">{1}</font>元宝
8101 购买基金
8102 还差{0}级
8103 购买成长基金后方可领取，是否花费{0}元购买？
20300 天数
20301 每日奖励
20302 已购买
20303 {0}元购买
20304 第{0}天
20305 还需{0}天
20306 购买后方可领取，是否花费{0}元购买？
20307 一次购买，<font color="#FFE08A">日日有礼</font>！
20607 剩余时间：<font color="#FFE08A">{0}</font>
`);
