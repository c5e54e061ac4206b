import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('luck', {
  id: 10_034,
  level: 1,
  name: '征战寻宝',
  icon: 'hd_icon_chest_寻_png',
  scene: 'maple_camp_chest',
  describe: '活动期间，征战可获得活动兑换券。;凭兑换券可在兑换商店换取珍稀道具。;活动结束后，商店仍保留一段时间。',
});

export const i18n_local = texts(`
7400 剩余时间：<font color="#FFE08A">{0}</font>
7401 珍稀好物
7402 前往征战
7403 兑换剩余：<font color="#FFE08A">{0}</font>
7404 活动已结束
`);
