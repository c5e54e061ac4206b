import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('rebates', {
  id: 10_082,
  level: 31,
  name: '累耗有礼',
  icon: 'hd_icon_ingot_耗_png',
  describe: '活动期间累计消耗元宝达到指定数额，即可领取对应奖励。\n每档奖励只能领取一次。',
});

export const i18n_local = texts(`
17302 累计消耗<font color="#AD1800">{0}</font>元宝
17303 <font color="#479000">{0}/{1}</font>
17304 <font color="#AD1800">{0}</font>/{1}
17305 剩余时间：<font color="#FFE08A">{0}</font>
`);
