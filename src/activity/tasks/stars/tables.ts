import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('tasks', {
  id: 10_071,
  level: 17,
  name: '将星闪耀',
  icon: 'hd_icon_star_闪_png',
  describe: '活动期间完成升星与招募任务即可领取奖励；任务到时未完成将不再计数。',
  // Id of the portrait on the banner.
  otherparam: '1001',
});

export const i18n_local = texts(`
14900 将星闪耀，<font color="#FFE08A">万众瞩目</font>
14902 <font color="#479000">{0}/{1}</font>
14903 领取
14904 前往
14905 已领取
14906 升星任务
14907 招募任务
14910 活动说明
14911 奖励已领取
14912 <font color="#AD1800">{0}</font>/{1}
14913 剩余{0}
`);
