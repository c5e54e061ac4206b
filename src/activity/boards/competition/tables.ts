import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('contests', {
  id: 10_069,
  level: 45,
  name: '战力争霸',
  icon: 'hd_icon_chuzheng_力_png',
  describe: '活动结束时按战力排名发放奖励；名次越高，额外奖励越丰厚。',
});

export const i18n_local = texts(`
14301 名次
14302 奖励
14303 额外
14304 <u>查看榜单</u>
14305 我的排名：{0}
14306 提升战力
14307 我的排名：未上榜
14308 虚位以待
14309 {0}达到{1}方可上榜
14310 榜首加成：{0}+{1}
14311 第{0}名
14312 争霸说明
`);
