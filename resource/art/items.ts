import { ATTIRE } from './attire';
import { type BeastName, beastHead } from './beasts';
import { type Context, canvas, icon, lettering, linear, radial, roundRect, shade, withShadow } from './brush';
import { CURIOS } from './curios';
import { general } from './figures/figures';
import { LOOKS, lookOf } from './figures/looks';
import { scene } from './landscape';
import { LETTERED, type LetteredWord, letteredItem } from './letteredItems';
import { MODE_SYMBOLS } from './modeSymbols';
import type { Painter, Painters } from './painters';
import { disc, shape, vertical } from './parts';
import { QUALITY } from './style';
import { drawSkill, SKILLS, THINGS } from './things';
import { WARES } from './wares';

/** Materials: light, middle and dark colour. */
const MATERIALS = {
  gold: ['#fff4c2', '#f6b93a', '#a3620e'],
  jade: ['#e2ffe6', '#6fc98a', '#1f6a42'],
  steel: ['#ffffff', '#b9c4d2', '#566375'],
  bronze: ['#ffe2b8', '#c98a4a', '#6a3a12'],
  /** Old bronze, because new bronze looks like wood. */
  patina: ['#e4fff0', '#52a892', '#174e48'],
  paper: ['#fffaf0', '#eed9a8', '#9a7236'],
  silk: ['#ffd9d2', '#e0563e', '#7c1e12'],
  azure: ['#e0f4ff', '#5aa6e0', '#1d4f86'],
  violet: ['#f2e2ff', '#a872dc', '#4c2678'],
  wood: ['#f0cfa0', '#a8713a', '#55300f'],
  rose: ['#ffe6ee', '#f07a9c', '#8c2448'],
} as const;

type Material = keyof typeof MATERIALS;

/** Returns a function that draws a beast's face. */
const face = (name: BeastName) => (c: Context) => {
  c.save();
  c.translate(50, 54);
  c.scale(0.46, 0.46);
  beastHead(c, name);
  c.restore();
};

/** All items, by the word that tables use for their pictures: "item_WORD_png". */
export const ITEMS = {
  exp: ['upgrade', 'jade'],
  food: ['bowl-of-rice', 'paper'],
  grain: ['grain-bundle', 'gold'],
  sorghum: ['wheat', 'silk'],
  compost: c => LETTERED.sack(c, '肥', 'night'),
  dung: c => LETTERED.sack(c, '熟', 'amber'),
  meat: ['meat', 'silk'],
  tea: ['teapot-leaves', 'jade'],
  wood: ['wood-pile', 'wood'],
  iron: ['metal-bar', 'steel'],
  stone: ['stone-block', 'steel'],
  brick: ['brick-wall', 'azure'],
  silk: ['rolled-cloth', 'rose'],
  camel: ['camel', 'gold'],
  planks: ['planks', 'wood'],
  chest: ['locked-chest', 'wood'],
  bronzechest: ['locked-chest', 'patina'],
  silverchest: ['locked-chest', 'steel'],
  goldchest: ['open-treasure-chest', 'gold'],
  bag: ['swap-bag', 'silk'],
  gift: ['present', 'silk'],
  tiger: face('白虎'),
  dragon: face('青龙'),
  phoenix: face('朱雀'),
  tortoise: face('玄武'),
  unicorn: face('麒麟'),
  wyvern: face('应龙'),
  swan: face('青鸾'),
  lion: face('白泽'),
  turtle: face('玄龟'),
  fox: face('赤狐'),
  frog: face('金蟾'),
  deer: face('灵鹿'),
  scroll: ['scroll-unfurled', 'paper'],
  book: c => LETTERED.volume(c, '战书', 'blue'),
  warbook: c => LETTERED.volume(c, '战策', 'red'),
  oldbook: c => LETTERED.volume(c, '古籍', 'amber'),
  map: ['treasure-map', 'paper'],
  potion: c => LETTERED.jar(c, '药', 'red'),
  herb: ['three-leaves', 'jade'],
  peach: ['peach', 'rose'],
  ruby: ['rupee', 'silk'],
  /** Shard of any general: head and shoulders without a face. */
  shard(c) {
    shape(c, vertical(c, 60, 98, '#a9b8cc', '#5c6a80'), 'M6 98Q8 70 34 66L64 66Q90 70 92 98Z', 4.4);
    disc(c, vertical(c, 8, 70, '#d6e0ec', '#7f8ea6'), 49, 40, 30, 4.4);
    lettering(c, '?', 49, 42, 48, '#fff6dc', '#2a160c', 3.4);
  },
  soulstone: c => LETTERED.ore(c, '铸魂', 'red'),
  awaken: ['sun-radiations', 'gold'],
  /** Items that recruit generals, from three pools: the best one, the normal one, and that of friendship. */
  summons: c => LETTERED.order(c, '招', 'red'),
  levy: c => LETTERED.order(c, '招', 'blue'),
  pledge: c => LETTERED.invite(c, '友情', 'green'),
  seal: c => LETTERED.seal(c, '印'),
  saber: c => LETTERED.arms(c, 'saber', 'violet'),
  spear: c => LETTERED.arms(c, 'spear', 'red'),
  halberd: c => LETTERED.arms(c, 'halberd', 'red'),
  axe: ['battle-axe', 'steel'],
  bow: ['high-shot', 'wood'],
  fan: ['handheld-fan', 'rose'],
  feather: ['feather', 'steel'],
  staff: ['wizard-staff', 'violet'],
  mail: ['scale-mail', 'bronze'],
  ring: ['diamond-ring', 'gold'],
  banner: ['vertical-banner', 'silk'],
  flag: ['flying-flag', 'silk'],
  drum: ['drum', 'wood'],
  dice: ['dice-six-faces-five', 'steel'],
  luckydice: ['dice-six-faces-six', 'gold'],
  key: ['skeleton-key', 'gold'],
  jadekey: ['skeleton-key', 'jade'],
  hammer: ['warhammer', 'steel'],
  anvil: ['anvil', 'steel'],
  flower: ['lotus', 'rose'],
  heart: ['hearts', 'rose'],
  trophy: ['trophy', 'gold'],
  castle: ['pagoda', 'gold'],
  ...THINGS,
  ...WARES,
  ...ATTIRE,
  ...CURIOS,
  ...MODE_SYMBOLS,
  unknown: ['perspective-dice-six-faces-random', 'steel'],
} satisfies Record<string, [string, Material] | ((c: Context) => void)>;

/** Prefix of pictures that show an item with an arrow, for rewards that improve it. */
const RISING = 'rising_';

/** Words that tables can use for an item's picture, such as "ingot", "rising_banner" or "order_招_red". */
export type ItemWord = keyof typeof ITEMS | LetteredWord | `${typeof RISING}${keyof typeof ITEMS | LetteredWord}`;

export function isItem(word: string): boolean {
  const base = word.replace(RISING, '');
  return base in ITEMS || letteredItem(base) !== undefined;
}

export function drawItem(c: Context, word: string, x: number, y: number, size: number): void {
  if (word.startsWith(RISING)) {
    drawItem(c, word.slice(RISING.length), x, y, size);
    c.save();
    c.translate(x, y);
    c.scale(size / 100, size / 100);
    shape(c, vertical(c, 40, 97, '#c8f27a', '#3f9a1c'), 'M76 40L100 68L87 68L87 97L65 97L65 68L52 68Z', 4.4);
    c.restore();
    return;
  }
  const item = ITEMS[word as keyof typeof ITEMS] ?? letteredItem(word) ?? ITEMS.unknown;
  if (typeof item === 'function') {
    c.save();
    c.translate(x, y);
    c.scale(size / 100, size / 100);
    item(c);
    c.restore();
    return;
  }
  const [sign, material] = item;
  const [light, colour, dark] = MATERIALS[material];
  withShadow(
    c,
    size * 0.06,
    size * 0.04,
    () => icon(c, sign, x, y, size, { fill: dark, stroke: '#2a160c', width: 42 }),
    'rgba(30,14,6,.55)',
  );
  icon(c, sign, x, y, size, { fill: linear(c, 0, 0, 380, 512, [0, light], [0.45, colour], [1, dark]) });
}

/** Size of the pictures in cells. */
const CELL = 92;

export function itemPainter(word: string): Painter {
  return { size: [CELL, CELL], draw: (c, w) => drawItem(c, word, w * 0.11, w * 0.1, w * 0.78) };
}

/** Paints the background of a cell, in the colour of its quality. */
export function qualityFrame(quality: number): Painter {
  const [dark, light] = QUALITY[quality] ?? QUALITY[1]!;
  return {
    size: [108, 108],
    draw(c, w) {
      withShadow(
        c,
        6,
        3,
        () => {
          roundRect(c, 5, 4, w - 10, w - 11, 15);
          c.fillStyle = '#2a1a10';
          c.fill();
        },
        'rgba(40,20,8,.5)',
      );
      roundRect(c, 7, 6, w - 14, w - 15, 13);
      c.fillStyle = linear(c, 0, 0, w, w, [0, light], [0.5, dark], [1, light]);
      c.fill();
      roundRect(c, 13, 12, w - 26, w - 27, 9);
      c.fillStyle = radial(c, w / 2, w * 0.4, w * 0.62, [0, light], [0.55, dark], [1, '#20130b']);
      c.fill();
      roundRect(c, 13, 12, w - 26, w * 0.3, 9);
      c.fillStyle = 'rgba(255,255,255,.12)';
      c.fill();
    },
  };
}

/** Paints a general's face for a cell. */
export function headPainter(name: string): Painter {
  return {
    size: [CELL, CELL],
    draw(c, w) {
      const look = lookOf(name);
      c.save();
      roundRect(c, 2, 2, w - 4, w - 4, 10);
      c.clip();
      c.fillStyle = radial(c, w / 2, w * 0.4, w * 0.8, [0, '#fff3d0'], [0.45, shade(look.robe, 1.3)], [1, look.dark]);
      c.fillRect(0, 0, w, w);
      c.translate(w / 2, w * 0.9);
      c.scale(0.98, 0.98);
      c.save();
      // The body is below the head, so that only the shoulders are visible.
      c.translate(0, 78);
      general(c, look);
      c.restore();
      c.restore();
    },
  };
}

/** Paints a general from the waist up, in front of his country's hills. */
export function cardPainter(name: string): Painter {
  return {
    size: [210, 300],
    draw(c, w, h) {
      const look = lookOf(name);
      roundRect(c, 2, 2, w - 4, h - 4, 16);
      c.fillStyle = '#2a160c';
      c.fill();
      c.save();
      roundRect(c, 5, 5, w - 10, h - 10, 13);
      c.clip();
      c.drawImage(canvas(360, 520, scene(name, 360, 520).draw), 0, 0, w, h);
      c.fillStyle = radial(c, w / 2, h * 0.42, w * 0.8, [0, `${look.robe}90`], [1, `${look.dark}20`]);
      c.fillRect(0, 0, w, h);
      lettering(c, name[0]!, w / 2, h * 0.26, w * 0.62, 'rgba(42,22,12,.16)');
      c.save();
      // The face is high enough to leave room for stars and name below it.
      c.translate(w / 2 - 2, h + 5);
      c.scale(1.68, 1.68);
      general(c, look);
      c.restore();
      c.restore();
      roundRect(c, 5, 5, w - 10, h - 10, 13);
      c.lineWidth = 3;
      c.strokeStyle = linear(c, 0, 0, w, h, [0, '#ffe2a0'], [0.5, '#8f6228'], [1, '#ffe2a0']);
      c.stroke();
    },
  };
}

export const cellPictures: Painters = Object.fromEntries([
  ...Object.keys(ITEMS).map(word => [`item_${word}_png`, itemPainter(word)]),
  ...(Object.keys(SKILLS) as (keyof typeof SKILLS)[]).map(word => [
    `skill_${word}_png`,
    { size: [CELL, CELL], draw: (c, w) => drawSkill(c, word, w) } satisfies Painter,
  ]),
  ...[1, 2, 3, 4, 5, 6].map(quality => [`com_img_wjpzk0${quality}_png`, qualityFrame(quality)]),
  ['com_img_jxtxk2_png', qualityFrame(7)],
  ...Object.keys(LOOKS).flatMap(name => [
    [`head_${name}_png`, headPainter(name)] as const,
    [`card_${name}_png`, cardPainter(name)] as const,
  ]),
]);
