import { iconAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = iconAt(98, {
  id: 10_015,
  paid: true,
  name: '限时贺礼',
  icon: 'hd_icon_hourglass_贺_png',
  level: 8,
  describe: '每逢破关、升级，即有一份限时贺礼，过时不候。',
});

export const i18n_local = texts(`
4901 剩余时间：<font color="#AD1800">{0}</font>
4902 原价{0}元
4903 可购<font color="#479000">{0}</font>次
4904 {0}元购买
4905 第{0}章贺礼
4906 {0}级贺礼
`);
