import { iconAt } from '../../../../resource/config/_activity';
import { texts } from '../../../../resource/config/_rows';

export const activity_base = iconAt(99, {
  id: 10_057,
  paid: true,
  name: '一元名将',
  icon: 'hd_icon_黄忠_一_png',
  level: 7,
  describe: '四位名将任选其一，每位主公限购一次。',
});

export const i18n_local = texts(`
12300 一元名将
12301 四位名将任选其一，限购<font color="#AD1800">一次</font>
12302 万夫莫敌
12303 羽扇纶巾
12304 箭无虚发
12305 妙手回春
12306 礼包中的碎片可合成名将<font color="#986232">{0}</font>，选定后不可更改，是否购买？
12307 选定名将
12308 原价128元
12309 {0}元抢购
12311 随时可从主城上方的“一元名将”再来挑选
12313 主公达到<font color="#AD1800">{0}</font>级即可购买
12314 去升级
`);
