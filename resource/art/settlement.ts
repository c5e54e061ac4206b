import { roundSign } from './frames';
import type { Painters } from './painters';
import { title } from './words';

/** What makes stronger after a defeat: the name's word, its sign and its colour. */
const WAYS = [
  ['zhaomu', 'vertical-banner', 'red'],
  ['wujiang', 'overlord-helm', 'purple'],
  ['zhuangbei', 'chest-armor', 'blue'],
  ['xingxing', 'round-star', 'yellow'],
  ['zhenfa', 'rally-the-troops', 'green'],
] as const;

export const settlementPictures: Painters = {
  // How a fight has ended, in letters to be seen from afar.
  js_font_shengli_png: title('胜利', 112),
  js_font_shibai_png: title('失败', 112, ['#f4f2ee', '#b4b0aa', '#6f6a66']),
  ...Object.fromEntries(WAYS.map(([word, sign, colour]) => [`js_icon_${word}_png`, roundSign(90, sign, colour)])),
};
