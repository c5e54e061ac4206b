import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('tasks', {
  id: 10_055,
  level: 11,
  name: '包粽子',
  icon: 'hd_icon_zongzi_粽_png',
  scene: 'bamboo_river_zongzi',
  describe: '选一种粽叶、一种馅料，即可包成粽子；<br/>包得越多，累计奖励越丰厚。',
});

export const i18n_local = texts(`
11400 粽叶飘香，包粽得礼
11401 剩余时间：<font color="#FFE08A">{0}</font>
11403 消耗
11404 包一个
11405 包十个
11406 <font color="#AD1800">{0}</font>/{1}
11407 <font color="#479000">{0}</font>/{1}
11408 已包粽子
`);
