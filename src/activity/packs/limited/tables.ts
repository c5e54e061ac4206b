import { iconAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = iconAt(77, {
  id: 10_058,
  paid: true,
  name: '特供礼包',
  icon: 'hd_icon_casket_特_png',
  level: 16,
  describe: '特供礼包限时限量，售完即止。',
});

export const i18n_local = texts(`
12310 原价{0}元
`);
