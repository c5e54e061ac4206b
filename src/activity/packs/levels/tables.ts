import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('packs', {
  id: 10_048,
  level: 17,
  name: '等级礼包',
  icon: 'hd_icon_exp_级_png',
  scene: 'spring_hills_gift',
  describe: '主公每达到指定等级，即可以折扣价购买一份礼包。',
  otherparam: '70%',
});

export const i18n_local = texts(`
10100 {0}级礼包
10101 原价
10102 现价
10103 购买
10104 已购买
10105 去升级
10106 剩余时间：<font color="#FFE08A">{0}</font>
10107 等级礼包最高省
10108 是否花费{0}{1}购买？
`);
