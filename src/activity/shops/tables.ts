import { tabsAt } from '../../../resource/config/_activity';
import { texts } from '../../../resource/config/_rows';

export const activity_base = tabsAt(
  'packs',
  { id: 10_090, level: 35, name: '以物易物', icon: 'hd_icon_silk_易_png', describe: '收集材料，兑换奖励。' },
  {
    id: 10_114,
    level: 50,
    name: '折扣商铺',
    icon: 'hd_icon_ticket_折_png',
    describe: '商品限量折扣出售，可刷新更换商品。\n前几次刷新免费，之后需花费元宝。',
  },
);

export const i18n_local = texts(`
18300 每日兑换
18301 活动兑换
18302 剩余时间：<font color="#FFE08A">{0}</font>
18303 兑换
18304 今日<font color="#479000">{0}/{1}</font>
18305 今日<font color="#AD1800">{0}/{1}</font>
18306 是否消耗材料兑换该奖励？
18307 已兑<font color="#479000">{0}/{1}</font>
18308 已兑<font color="#AD1800">{0}/{1}</font>
20600 免费刷新<font color="#479000">{0}</font>次
20601 {0}折
20602 现价
20603 已购<font color="{0}">{1}/{2}</font>
20604 商品预览
20605 剩余时间：<font color="#FFE08A">{0}</font>
20606 刷新
20705 购买
20706 已售罄
`);
