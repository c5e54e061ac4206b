import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('luck', {
  id: 10_080,
  // The server doubles drops from this level, so the explanation must be visible then.
  level: 37,
  name: '双倍掉落',
  icon: 'hd_icon_luckydice_png',
  describe: '活动期间，下列玩法的掉落翻倍。达到等级后即可前往。',
});

export const i18n_local = texts(`
17100 以下玩法，掉落翻倍
17101 剩余时间：<font color="#FFE08A">{0}</font>
17102 {0}级开放
17103 前往
`);
