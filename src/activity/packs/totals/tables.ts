import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('recharge', {
  id: 10_001,
  level: 1,
  paid: true,
  name: '累充特惠',
  icon: 'hd_icon_coins_惠_png',
  describe: '累计充值达到额度，即可以折扣价购买对应礼包。',
});

export const i18n_local = texts(`
1113 累充<font color="#AD1800">{0}</font>元开启
1119 累充<font color="#3F8000">{0}</font>元
1120 原价
4310 去充值
4518 已累计充值<font color="#AD1800">{0}</font>元
`);
