import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('festivals', {
  id: 10_078,
  name: '丝路商队',
  icon: 'hd_icon_camel_丝_png',
  level: 10,
  scene: 'maple_street_silk',
  describe: '丝路商队途经洛阳，货物不时更新。\n完成差事，可引来新货；\n礼包限量，售完即止。',
});

export const i18n_local = texts(`
15900 已购<font color="#479000">{0}/{1}</font>
15901 已购<font color="#AD1800">{0}/{1}</font>
15902 进度<font color="#AD1800">{0}/{1}</font>
15903 进度<font color="#479000">{0}/{1}</font>
15905 限购：<font color="#AD1800">{0}/{1}</font>
15906 商队货物
15907 商路差事
15908 商队礼包
15909 货物不时更新，价格公道，童叟无欺
15910 丝路商队
15911 {0}折
15912 原价
15913 第{0}段
15914 前往
15915 已完成
15916 免费领取
15918 已领取
15921 已售罄
15922 {0}级开启
15923 商队来了新货
15924 主公不妨一看，去晚了可就没了
15925 去看看
15926 本次游戏不再提醒
`);
