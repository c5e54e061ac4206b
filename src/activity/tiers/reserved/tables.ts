import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('rebates', {
  id: 10_037,
  level: 1,
  paid: true,
  name: '七日充值',
  icon: 'hd_icon_ingot_七_png',
  describe: '活动期间每日充值达到指定额度，即可领取当日奖励。\n当日未达成的奖励不再补发。',
});

export const i18n_local = texts(`
6900 七日充值，<font color="#FFE08A">日日有礼</font>
6901 每日达成条件，即可领取当日奖励
6902 本期珍宝
6903 第{0}日
6904 {0}天后开启
6905 今日充值<font color="#AD1800">{0}</font>元
6906 领取
6907 前往
`);
