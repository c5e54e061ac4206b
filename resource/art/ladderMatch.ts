import { type Context, icon, lettering, linear, shade, withShadow } from './brush';
import type { Painter, Painters } from './painters';
import { QUALITY } from './style';
import { sign, title } from './words';

/** Letters on the medals of the tiers, from the lowest tier up. Each tier has one star more than the one before. */
const TIERS = ['卒', '校', '都', '郎', '侯', '帅'];
const NUMERALS = '一二三四五六';

const SIZE = 150;

/** Draws stars in a curve below the medal. */
function stars(c: Context, count: number): void {
  for (let star = 0; star < count; star++) {
    const aside = star - (count - 1) / 2;
    const size = 30;
    const y = 118 - Math.abs(aside) ** 1.6 * 3;
    icon(c, 'round-star', SIZE / 2 + aside * 23 - size / 2, y - size / 2, size, {
      fill: '#ffe07a',
      stroke: '#6a3c08',
      width: 60,
    });
  }
}

const medal = (tier: number): Painter => ({
  size: [SIZE, SIZE],
  draw(c) {
    const [dark, light] = QUALITY[tier + 1]!;
    const middle = SIZE / 2;
    withShadow(c, 7, 4, () => {
      icon(c, 'laurels', 5, 0, 140, {
        fill: linear(c, 0, 0, 0, 512, [0, light], [1, dark]),
        stroke: '#2a160c',
        width: 16,
      });
    });
    icon(c, 'edged-shield', middle - 46, 8, 92, {
      fill: linear(c, 0, 0, 0, 512, [0, shade(light, 1.15)], [1, dark]),
      stroke: '#e9c06a',
      width: 34,
    });
    lettering(c, TIERS[tier - 1]!, middle, 52, 46, '#fffbe8', shade(dark, 0.5), 4);
    stars(c, tier);
  },
});

const tiers = (picture: (tier: number) => [string, Painter]): Painters =>
  Object.fromEntries(TIERS.map((_, index) => picture(index + 1)));

export const ladderMatchPictures: Painters = {
  ...tiers(tier => [`tiant_img_dw${tier}_png`, medal(tier)]),
  ...tiers(tier => [`com_tiand0${tier}_png`, sign('red', `${NUMERALS[tier - 1]}阶`)]),
  tiant_qsm_png: title('晋级之战', 44),
  tiant_sqcy2_png: title('巅峰争雄', 44),
};
