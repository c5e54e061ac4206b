import { iconAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

/** New players reach this level on their first day, so they miss none of the seven days. */
const FIRST_LEVEL = 3;

export const activity_base = iconAt(78, {
  id: 10_012,
  name: '七日目标',
  icon: 'hd_icon_target_七_png',
  describe: '每日开启一批新目标，达成即可领取奖励；达成越多，宝箱越丰厚。',
  level: FIRST_LEVEL,
});

export const i18n_local = texts(`
1121 特价
3784 尚未开启，请主公稍候
3786 第{0}日
3787 <font color="#479000">{0}/{1}</font>
3788 达成目标，领取奖励
3789 已达成
3792 <font color="#AD1800">{0}</font>/{1}
3793 <font color="#479000">{0}/{1}</font>
3794 福利
3795 成长
3796 征战
3797 特惠
`);
