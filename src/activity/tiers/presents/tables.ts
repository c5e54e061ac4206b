import { tabsAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('festivals', {
  id: 10_022,
  level: 40,
  paid: true,
  name: '今日馈赠',
  icon: 'hd_icon_gift_今_png',
  describe: '今日累计充值达到要求，即可领取一份馈赠。',
});

export const i18n_local = texts(`
5600 今日已充值<font color="#479000">{0}</font>元宝
5601 前往充值
5602 领取
5603 已领取
`);
