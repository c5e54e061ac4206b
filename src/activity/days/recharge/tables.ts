import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('rebates', {
  id: 10_035,
  level: 1,
  paid: true,
  name: '连续充值',
  icon: 'hd_icon_ingot_连_png',
  describe: '每日充值达到指定额度，即可领取当日奖励；全部达成可得最终奖励。',
});

export const i18n_local = texts(`
6800 每日充值满{0}元，连得好礼
6801 已达成<font color="#479000">{0}/{1}</font>天
6802 未达成
6803 领取
6804 已领取
6805 今日已充值<font color="#AD1800">{0}</font>元
6806 第{0}天
6807 达成天数不足，暂不能领取
6808 剩余时间：<font color="#FFE08A">{0}</font>
6809 第{1}天充值满{0}元可领取
6810 奖励预览
6811 已达成<font color="#AD1800">{0}</font>/{1}天
`);
