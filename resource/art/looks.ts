/*
 * Decides what a general looks like from his name alone. Well-known generals and the soldiers of
 * each country have fixed rows; any other name seeds a random sequence that picks from short
 * lists. The result is plain data, colours and words, and nothing is drawn here.
 */
import { random, seedOf, shade } from './brush';
import type { WeaponName } from './weapons';

export type Hat = 'helm' | 'scarf' | 'scholar' | 'pins' | 'crown' | 'plume' | 'bald' | 'hood';

/** How a general is told from all others. */
export interface Look {
  robe: string;
  dark: string;
  trim: string;
  /**
   * Optional fields may be absent, and invented looks never set skin or hair, so whoever draws a
   * look needs defaults for them.
   */
  skin?: string;
  hair?: string;
  hat: Hat;
  /**
   * The colour of the beard; without one, the field is left out.
   */
  beard?: string;
  /**
   * Set only in rows that also have a beard.
   */
  long?: boolean;
  weapon: WeaponName;
  woman?: boolean;
  /** A patch over one eye. */
  patch?: boolean;
}

const BLACK = '#231510';
const GREY = '#8b8178';

/**
 * The extras are spread last, so a field given there would also replace one of the five main
 * values.
 */
const look = (
  robe: string,
  dark: string,
  trim: string,
  hat: Hat,
  weapon: WeaponName,
  more: Partial<Look> = {},
): Look => ({
  robe,
  dark,
  trim,
  hat,
  weapon,
  ...more,
});

/** The generals whom everybody knows, by name. */
export const LOOKS: Record<string, Look> = {
  刘备: look('#efdcaa', '#8a5f24', '#c23a24', 'crown', 'twins', { beard: BLACK }),
  关羽: look('#3f8f4c', '#1f4d2b', '#e0b24a', 'scarf', 'guandao', { beard: BLACK, long: true, skin: '#d97f5e' }),
  张飞: look('#4a4f5c', '#1d2027', '#c0562b', 'plume', 'serpent', { beard: BLACK, skin: '#c98d66' }),
  赵云: look('#e8edf2', '#8798aa', '#5aa0d8', 'helm', 'spear'),
  马超: look('#f3e6c4', '#a8874a', '#e2a82f', 'plume', 'spear'),
  黄忠: look('#c9863a', '#6e4316', '#ffe08a', 'helm', 'bow', { beard: '#e8e2d6', hair: '#d8d2c6' }),
  诸葛亮: look('#eef2f4', '#94a7b5', '#4e8fb8', 'scholar', 'plumes', { beard: BLACK }),
  庞统: look('#7a6a9a', '#3c3158', '#d8b25a', 'scholar', 'staff', { beard: BLACK }),
  魏延: look('#8c2f28', '#481410', '#d8a84a', 'helm', 'guandao', { beard: BLACK }),
  姜维: look('#4f9c93', '#1f4f4a', '#e8d08a', 'helm', 'spear'),
  曹操: look('#3d3a66', '#1a1836', '#e6b94c', 'crown', 'sword', { beard: BLACK }),
  司马懿: look('#54446e', '#281e3a', '#b99be0', 'scholar', 'plumes', { beard: GREY }),
  夏侯惇: look('#3c5a86', '#182b47', '#d8d2c0', 'helm', 'saber', { beard: BLACK, patch: true }),
  夏侯渊: look('#4a74a8', '#1f3a5c', '#f0d080', 'helm', 'bow', { beard: BLACK }),
  张辽: look('#2f6f8f', '#123545', '#f0c04e', 'plume', 'halberd', { beard: BLACK }),
  许褚: look('#9a6a3a', '#4c2f14', '#d8d2c0', 'bald', 'hammer', { skin: '#dba37a', beard: BLACK }),
  典韦: look('#7a5a3c', '#38240f', '#c0562b', 'bald', 'axe', { skin: '#cf9468', beard: BLACK }),
  郭嘉: look('#6a8fc0', '#2d4a74', '#f4ecd6', 'scholar', 'slips'),
  荀彧: look('#a7b9a0', '#566b52', '#f4ecd6', 'scholar', 'slips', { beard: BLACK }),
  甄姬: look('#7fb3dc', '#35618a', '#ffffff', 'pins', 'fan', { woman: true }),
  孙权: look('#b8442f', '#5c1a10', '#f0c04e', 'crown', 'sword', { beard: '#6a3c1e' }),
  孙策: look('#d0562e', '#6a210c', '#ffe08a', 'plume', 'spear'),
  周瑜: look('#e2563e', '#7c1e12', '#ffe9b8', 'scholar', 'lute'),
  陆逊: look('#d98a4a', '#70400f', '#f7ecd0', 'scholar', 'slips'),
  吕蒙: look('#a8523a', '#4f1f11', '#d8d2c0', 'helm', 'saber', { beard: BLACK }),
  甘宁: look('#8c3b54', '#451526', '#ffcf4d', 'scarf', 'saber'),
  太史慈: look('#c0702e', '#5f3009', '#e8e2d6', 'helm', 'bow', { beard: BLACK }),
  黄盖: look('#7c4a34', '#3a1e11', '#c9b28a', 'helm', 'hammer', { beard: '#d8d2c6', hair: '#c9c2b4' }),
  孙尚香: look('#e8637d', '#8c2742', '#ffd9a0', 'pins', 'bow', { woman: true }),
  大乔: look('#f2a2b4', '#a84a66', '#fff1d6', 'pins', 'fan', { woman: true }),
  小乔: look('#f6c27a', '#a86a24', '#fff6e0', 'pins', 'fan', { woman: true }),
  吕布: look('#7d2f5c', '#3d1029', '#ffcf4d', 'plume', 'halberd'),
  貂蝉: look('#d86aa8', '#7c2860', '#ffe3c0', 'pins', 'fan', { woman: true }),
  董卓: look('#4c3a2c', '#20160e', '#c0862e', 'hood', 'saber', { beard: BLACK, skin: '#d9a07a' }),
  袁绍: look('#d8a83a', '#76530d', '#fff1c8', 'crown', 'sword', { beard: BLACK }),
  张角: look('#e0b53a', '#7d5c0c', '#fff3cc', 'scarf', 'staff', { beard: '#d8d2c6' }),
  华佗: look('#8fae8a', '#4a6446', '#f4ecd6', 'scholar', 'gourd', { beard: '#ece6da', long: true }),
  贾诩: look('#5a5f6e', '#282c36', '#a8b4c8', 'hood', 'slips', { beard: GREY }),
  颜良: look('#a83a2a', '#511309', '#e0b24a', 'helm', 'saber', { beard: BLACK }),
  文丑: look('#38604a', '#152e20', '#e0b24a', 'helm', 'spear', { beard: BLACK }),
  公孙瓒: look('#e6e2d8', '#8e8878', '#b8442f', 'plume', 'spear'),
  蔡文姬: look('#a8c8a0', '#54764c', '#fff6e0', 'pins', 'lute', { woman: true }),
  马腾: look('#9a7a4a', '#4a3618', '#f0e2c0', 'helm', 'spear', { beard: GREY }),
  华雄: look('#5c2e2a', '#2a100d', '#c8b08a', 'helm', 'axe', { beard: BLACK }),
};

/** Who follows them wears the colour of his country. */
const SOLDIERS: Record<string, Look> = {
  魏兵: look('#4a74a8', '#1c3654', '#c3ccd8', 'helm', 'spear'),
  蜀兵: look('#5c9a4f', '#234a2a', '#c3ccd8', 'helm', 'saber'),
  吴兵: look('#c0482f', '#5a180c', '#c3ccd8', 'helm', 'bow'),
  群雄兵: look('#7a5a9a', '#34214a', '#c9a26a', 'scarf', 'axe'),
};

/**
 * The length and order of these three lists, and of the trims below, are part of the result:
 * adding or moving an entry changes the looks of generals who have no row. A random number of 0.5,
 * for example, picks entry 4 of the eight robes, but entry 3 of the six weapons.
 */
const ROBES = ['#8a5a3c', '#4f7a8c', '#7c8a4a', '#8c4a5a', '#6a5a9a', '#4a7a62', '#a0753a', '#5c6678'];
const ARMS: WeaponName[] = ['spear', 'saber', 'axe', 'guandao', 'bow', 'hammer'];
/**
 * Crowns, scholars' hats, pins and bald heads are left out, so they appear only on generals with a
 * row of their own.
 */
const HATS: Hat[] = ['helm', 'scarf', 'plume', 'hood'];

/** Somebody of no name still looks the same each time he is met. */
export function anyLook(key: string): Look {
  // Each call takes the next number, in the order robe, trim, hat, weapon, beard. Reordering the
  // fields below or adding a pick between them changes every later choice for the same key.
  const next = random(seedOf(key));
  // The index stays within the list because the random number is below 1. The list must not be
  // empty, since the exclamation mark would hide the undefined result from the type checker.
  const pick = <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)]!;
  // Picked ahead of the object because the dark shade is derived from the same robe. There are 8 ×
  // 3 × 4 × 6 × 2 = 1152 combinations, so two names can end up looking alike.
  const robe = pick(ROBES);
  return {
    robe,
    dark: shade(robe, 0.45),
    trim: pick(['#d8b25a', '#c8c2b4', '#b8442f']),
    hat: pick(HATS),
    weapon: pick(ARMS),
    ...(next() > 0.4 && { beard: BLACK }),
  };
}

/**
 * Named generals come first, then soldiers, then an invented look, so a name always gets a result.
 * Rows are returned as the shared objects of the tables: changing one would change it for every
 * later caller, whereas an invented look is a new object each time.
 */
export const lookOf = (name: string): Look => LOOKS[name] ?? SOLDIERS[name] ?? anyLook(name);
