import { tabsAt } from '../../../../resource/config/_activity';
import { byId, texts } from '../../../../resource/config/_rows';

export const activity_base = tabsAt('days', {
  id: 10_126,
  // The server gives more experience from this level on, so players of this level must see the explanation.
  level: 18,
  name: '天下同心',
  icon: 'hd_icon_heart_png',
  describe: '等级低于天下等级的主公，可获得额外经验加成。\n活跃度达到要求，即可领取礼包：后进者得经验，先行者得元宝。',
});

export const worldgift_init = {
  expUp: { value: '-999,0:0;1,5:0.02;6,10:0.04;11,20:0.07;21,999:0.1' },
  boundary: { value: '5' },
};

/** Ranges of levels. The gifts grow from one range to the next. */
const BANDS = ['1-20', '21-40', '41-60', '61-80', '81-100', '101-130', '131-160'];

/** Returns the gifts of a range of levels as text. Their counts are a multiple of those for the lowest range. */
const giftsOf = (item: number, lowestCounts: number[], range: number) =>
  lowestCounts.map((count, index) => `${index + 1},${item}:${count * (range + 1)}`).join(';');

export const worldgift_worldgift = byId(
  BANDS.map((worldlevel, index) => ({
    id: index + 1,
    worldlevel,
    mission: '1:20:40;2:20:70;3:20:100',
    expgift: giftsOf(3, [20_000, 40_000, 80_000], index),
    goldgift: giftsOf(1, [20, 40, 80], index),
  })),
);

export const i18n_local = texts(`
22409 活动说明
22500 天下同心，<font color="#FFE08A">共襄大业</font>
22501 低于<font color="#AD1800">{0}</font>级领取经验，其余领取元宝
22502 <u>提升等级</u>
22503 天下等级：<font color="#FFE08A">{0}</font>级
22505 领取
22506 未达成
22507 今日活跃度
22508 <u>提升活跃度</u>
22509 经验加成：<font color="#9BE05A">{0}%</font>
22510 礼包预览
22511 等级
22512 礼包{0}
22513 {0}级
22514 经验礼包
22515 元宝礼包
22516 活跃度不足，暂不能领取
`);
