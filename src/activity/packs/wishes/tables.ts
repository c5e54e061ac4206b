import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('packs', {
  id: 10_105,
  level: 44,
  name: '心愿礼包',
  icon: 'hd_icon_heart_png',
  scene: 'lanterns_street_heart',
  describe: '剩余时间：<font color="#FFE08A">{0}</font>',
});

export const i18n_local = texts(`
19901 尚未选择心愿礼包
19903 先购买上一阶段
19904 更换心愿
19905 确定
19906 未解锁
19907 已购买
19908 限购{0}/{1}
19909 每个阶段可选择一份心愿礼包
19910 已购买
19911 价格
19912 选择心愿
19913 还有阶段未选择心愿
19914 心愿已选定
19915 第{0}阶段
19916 【{0}】
19917 选择心愿
`);
