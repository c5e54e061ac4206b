import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('tasks', {
  id: 10_047,
  level: 1,
  name: '招贤纳士',
  icon: 'hd_icon_刘备_贤_png',
  describe: '活动期间招募武将即可领取奖励；集齐有缘之人，另有厚礼。',
});

export const i18n_local = texts(`
9900 剩余时间：<font color="#FFE08A">{0}</font>
9901 招贤纳士，<font color="#FFE08A">群英毕至</font>
9902 招募
9903 <font color="#AD1800">{0}</font>/{1}
9904 招募任务
9905 缘分任务
9906 尚未集齐
9908 领取
9909 已领取
`);
