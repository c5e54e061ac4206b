import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';
import { levelOf } from '../../../../resource/config/unlock';

export const activity_base = tabsAt('tasks', {
  id: 10_018,
  level: levelOf('军团副本') + 1,
  name: '军团争锋',
  icon: 'hd_icon_flag_团_png',
  describe: '活动期间与盟友一同讨伐，完成任务即可领取奖励。\n活动结束时，战力第一的军团，成员皆得大奖。',
});

export const i18n_local = texts(`
5400 剩余时间：<font color="#FFE08A">{0}</font>
5401 第{0}章，领先<font color="#479000">{1}</font>军团
5402 军团第
5403 名可得
5404 前往讨伐
5405 前往
5406 已领取
5407 领取
5408 <font color="#AD1800">{0}</font>/{1}
5409 <font color="#479000">{0}/{1}</font>
5412 暂无军团
5413 暂无战绩
5414 暂无军团信息
`);
