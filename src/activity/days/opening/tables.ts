import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('rebates', {
  id: 10_086,
  level: 34,
  paid: true,
  name: '开服充值',
  icon: 'hd_icon_ingot_开_png',
  describe: '每日充值达到指定额度，即可领取当日奖励；<br/>错过的日子可购买礼包补领；全部达成可得最终奖励。',
  otherparam: '1',
});

export const i18n_local = texts(`
17400 领取
17401 名将演武
17402 去充值
17403 第{0}天
17404 日充{0}元，连得好礼
17405 今日已充值<font color="#AD1800">{0}</font>元
17406 剩余时间：<font color="#FFE08A">{0}</font>
17407 最终奖励　已达成<font color="#AD1800">{0}</font>/{1}天
17408 最终奖励　已达成<font color="#479000">{0}</font>/{1}天
17409 已领取
17410 未达成
17411 补领
17412 补领需购买{0}元礼包
17413 购买{0}元礼包，即可补上第{1}天的充值。是否购买？
17414 补领
17415 {0}日后开启
`);
