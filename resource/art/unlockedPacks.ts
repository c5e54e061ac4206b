import { bannerPainter } from './banners';
import type { Painters } from './painters';

/** Pictures of packs that players unlock. They are upright, because the screen shows them side by side. */
const NAMES = [
  'hd_banner_1501_dawn_camp_sword_赵云_png',
  'hd_banner_1502_embers_rays_halberd_吕布_png',
  'hd_banner_1503_spring_garden_gift_貂蝉_png',
  'hd_banner_1504_noon_river_scroll_诸葛亮_png',
  'hd_banner_1505_maple_palace_trophy_关羽_png',
  'hd_banner_1506_lanterns_street_dragon_周瑜_png',
];

export const unlockedPackPictures: Painters = Object.fromEntries(
  NAMES.map(name => [name, bannerPainter(name, 245, 250)]),
);
