import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('recharge', {
  id: 10_003,
  level: 1,
  paid: true,
  name: '特权',
  icon: 'hd_icon_crown_权_png',
  describe: '购买特权后，在有效期内享受对应的优待。',
});

export const i18n_local = texts(`
1122 剩余{0}
18000 是否花费{0}{2}购买{1}？
`);
