/*
 * Describes how each general, soldier and rebel looks, and invents a look for names that have
 * none. The tables are built once when the module loads: `look` and `lady` fill in defaults, then
 * `ofCountry` adds a crest and the `casts` flag, which it takes from the hero configuration. The
 * results merge into `KNOWN`, which `lookOf` searches before it falls back to `randomLook`. Since
 * the tables are evaluated at load, the colour constants, the two builders and `casters` must stay
 * above the code that uses them. `attackTypeOf` turns a finished look into a way of attacking.
 */
import { heroes } from '../../config/heroes';
import { random, seedOf, shade } from '../brush';
import type { HeldName, WornName } from './belongings';
import type { Beard, FaceMark } from './faces';
import type { HatName } from './hats';
import { type AttackType, WEAPONS, type WeaponName } from './weapons';

/** The appearance of a general. */
export interface Look {
  /** Colours of the clothes, of their dark parts, and of ornaments. */
  robe: string;
  /**
   * Derived from `robe` by `look` unless the entry names its own, as several entries with a pale
   * robe do.
   */
  dark: string;
  /**
   * Must be written as `#rrggbb`, because the choice of the hit effect's colour cuts it into three
   * pairs of hex digits. For example, `#c23a24` becomes 194, 58, 36, which is about 20 away from
   * the light `red` and further from the others. A short form such as `#abc` would yield NaN, no
   * comparison would succeed, and the first light, `gold`, would win.
   */
  trim: string;
  /**
   * Affects more than the head: it also settles whether the clothes are silk when `silk` is left
   * out.
   */
  hat: HatName;
  /**
   * Decides the attack type through `WEAPONS`, and with it the hit effect, unless `casts` is true.
   * Changing a weapon can therefore change more than the drawing.
   */
  weapon: WeaponName;
  skin?: string;
  /** Colour of hair and beard. */
  hair?: string;
  iris?: string;
  /**
   * Left out for a bare chin; `randomLook` omits the key in the same way.
   */
  beard?: Beard;
  /**
   * Holds a single value, so a face can't combine two marks, such as a scar and a patch.
   */
  mark?: FaceMark;
  /**
   * `lady` presets `slim`, which an entry can still override; `look` leaves it unset.
   */
  build?: 'broad' | 'slim';
  /**
   * Comes in addition to `weapon` and doesn't influence the attack type.
   */
  holds?: HeldName;
  wears?: WornName;
  /**
   * Set by `lady` and by nothing else here, so random looks never have it.
   */
  woman?: boolean;
  /** Whether the brows have the colour of the hair, too. */
  old?: boolean;
  /** Whether the general wears silk instead of armour. By default, the hat decides. */
  silk?: boolean;
  /** The icon on the back of the cape. */
  crest?: string;
  /** Whether the general fights with spells, whatever the weapon is. */
  casts?: boolean;
}

/** Returns the way in which a general attacks. */
export const attackTypeOf = ({ weapon, casts }: Look): AttackType => (casts ? 'magic' : WEAPONS[weapon].attack);

/**
 * Grey hair doesn't colour the brows by itself: most entries with this colour leave `old` unset,
 * while 程昱 sets it and gets grey brows, too.
 */
const GREY = '#8b8178';
/**
 * Every entry that uses this for the hair also sets `old`, so that the brows turn white with it.
 */
const WHITE = '#e8e2d6';
const FAIR = '#fbdcc0';
const TANNED = '#d79a70';

/**
 * Builds a look from the four required choices. `more` is spread last, so it wins over everything
 * before it: 赵云 passes `dark: '#8798aa'` and thereby replaces the shade computed from the robe.
 * Optional keys that aren't passed stay absent, which lets `ofCountry` supply a crest later.
 */
const look = (robe: string, trim: string, hat: HatName, weapon: WeaponName, more: Partial<Look> = {}): Look => ({
  robe,
  dark: shade(robe, 0.45),
  trim,
  hat,
  weapon,
  ...more,
});

/**
 * Puts its two presets in front of `more`, so an entry can still replace them: 关银屏 passes `build:
 * 'broad'` and ends up broad, while 小乔 passes nothing and stays slim.
 */
const lady = (robe: string, trim: string, hat: HatName, weapon: WeaponName, more: Partial<Look> = {}): Look =>
  look(robe, trim, hat, weapon, { woman: true, build: 'slim', ...more });

/** Generals of this vocation (strategists) and of the next one (healers) fight with spells. */
const ADVISER = 4;
/**
 * Matches heroes to looks by name alone, so a table key has to be spelled exactly like the
 * configured name. Otherwise `casts` becomes false and the general attacks according to the
 * weapon. The comparison also takes in any vocation numbered above the healers.
 */
const casters = new Set(heroes.filter(({ vocation }) => vocation >= ADVISER).map(({ name }) => name));

/** Returns the generals of one country. Those without a crest of their own wear that of the country. */
const ofCountry = (crest: string, followers: Record<string, Look>): Record<string, Look> =>
  Object.fromEntries(
    Object.entries(followers).map(([name, his]) => [name, { crest, casts: casters.has(name), ...his }]),
  );

/**
 * These entries are still incomplete: `casts` and the default crest `dragon-head` are added when
 * `LOOKS` is built. Read a general from there or through `lookOf`, not from this table. 关羽 keeps
 * `dragon-spiral`, because an entry's own crest overrides the default.
 */
const SHU: Record<string, Look> = {
  刘备: look('#efdcaa', '#c23a24', 'crown', 'twins', { dark: '#8a5f24', beard: 'wisps', crest: 'dragon-head' }),
  关羽: look('#3f8f4c', '#e0b24a', 'scarf', 'guandao', { beard: 'long', skin: '#d0694a', crest: 'dragon-spiral' }),
  张飞: look('#4a4f5c', '#c0562b', 'band', 'serpent', { beard: 'bristles', skin: '#c08660', build: 'broad' }),
  赵云: look('#e8edf2', '#7cb8e4', 'wings', 'spear', { dark: '#8798aa', holds: 'child' }),
  马超: look('#f3e6c4', '#e2a82f', 'beast', 'spear', { dark: '#a8874a', wears: 'fur', crest: 'lion' }),
  黄忠: look('#c9863a', '#ffe08a', 'moon', 'bow', { beard: 'full', hair: WHITE, old: true, wears: 'quiver' }),
  诸葛亮: look('#eef2f4', '#4e8fb8', 'scholar', 'plumes', { dark: '#94a7b5', beard: 'wisps', wears: 'plumage' }),
  庞统: look('#7a6a9a', '#e0913a', 'straw', 'staff', { beard: 'tuft', skin: TANNED, holds: 'gourd', crest: 'feather' }),
  魏延: look('#8c2f28', '#d8a84a', 'horns', 'guandao', { beard: 'forked', skin: '#c46a4a' }),
  姜维: look('#4f9c93', '#e8d08a', 'helm', 'spear', { wears: 'flags', holds: 'book' }),
  关平: look('#5fb06a', '#f0c030', 'knot', 'guandao', { silk: false, wears: 'beads' }),
  关兴: look('#2f7a5c', '#ffb84a', 'band', 'guandao', { wears: 'flags' }),
  张苞: look('#5a5f48', '#e8703a', 'plume', 'serpent', { beard: 'tuft', skin: TANNED }),
  徐庶: look('#8fa3a8', '#c23a24', 'straw', 'sword', { beard: 'moustache', wears: 'swords' }),
  法正: look('#5c7a3c', '#f0d060', 'ridges', 'slips', { beard: 'tuft', holds: 'map' }),
  马岱: look('#b89a5c', '#9a7a5c', 'beast', 'saber', { beard: 'moustache', skin: TANNED }),
  廖化: look('#8a8a3c', '#e8c03a', 'turban', 'saber', { beard: 'full', hair: GREY, holds: 'flag' }),
  周仓: look('#3a4a3c', '#7a9a5a', 'turban', 'mace', { beard: 'curls', skin: '#a86a48', build: 'broad' }),
  王平: look('#6a8a5a', '#b8c0a8', 'brim', 'crossbow', { beard: 'moustache', holds: 'flag' }),
  严颜: look('#9a9a8a', '#c9a25a', 'spike', 'bow', { beard: 'long', hair: WHITE, old: true }),
  糜竺: look('#c8a83a', '#8a2c3c', 'gauze', 'abacus', { beard: 'full', build: 'broad', crest: 'two-coins' }),
  蒋琬: look('#a8c89a', '#3f7a5a', 'gauze', 'brush', { beard: 'wisps', holds: 'book' }),
  黄月英: lady('#e8a04a', '#3fa08a', 'kerchief', 'crossbow', { hair: '#c9742a', holds: 'ox', skin: '#eebf94' }),
  关银屏: lady('#3fa860', '#ffd45e', 'braids', 'guandao', { build: 'broad' }),
  甘夫人: lady('#f4f8f0', '#7cc8a0', 'veil', 'lantern', { dark: '#9ab8a4', skin: FAIR }),
};

/**
 * Entries without a crest receive `eagle-head`. An explicit `silk: false`, as for 徐晃 and 邓艾,
 * overrules what the hat would imply.
 */
const WEI: Record<string, Look> = {
  曹操: look('#3d3a66', '#e6b94c', 'crown', 'sword', { beard: 'full', holds: 'cup', crest: 'eagle-head' }),
  司马懿: look('#54446e', '#b99be0', 'lotus', 'plumes', {
    beard: 'wisps',
    hair: GREY,
    wears: 'fur',
    crest: 'wolf-head',
  }),
  夏侯惇: look('#3c5a86', '#d8d2c0', 'helm', 'saber', { beard: 'full', mark: 'patch' }),
  夏侯渊: look('#4a74a8', '#f0d080', 'wings', 'bow', { beard: 'moustache', wears: 'quiver' }),
  张辽: look('#2f6f8f', '#b8dce8', 'plume', 'crescent', { beard: 'forked', wears: 'flags' }),
  许褚: look('#9a6a3a', '#d8d2c0', 'beast', 'hammer', { skin: '#dba37a', beard: 'curls', build: 'broad' }),
  典韦: look('#7a5a3c', '#c0562b', 'bald', 'pair', {
    skin: '#b97c54',
    beard: 'bristles',
    build: 'broad',
    wears: 'tiger',
  }),
  郭嘉: look('#6a8fc0', '#4ad0e8', 'knot', 'flute', { holds: 'gourd', build: 'slim' }),
  荀彧: look('#a7b9a0', '#e0d09a', 'ridges', 'lantern', { beard: 'wisps', crest: 'incense' }),
  甄姬: lady('#7fb3dc', '#5a8ae0', 'phoenix', 'flute', { skin: FAIR, wears: 'ribbons' }),
  曹仁: look('#4a5a78', '#9ab0c8', 'brim', 'spear', { beard: 'full', holds: 'shield', build: 'broad' }),
  曹丕: look('#2c2a5a', '#d8c0f0', 'crown', 'twins', { beard: 'tuft', build: 'slim', crest: 'grapes' }),
  徐晃: look('#d8dce4', '#4a6a9a', 'turban', 'axe', { dark: '#6a7a94', beard: 'moustache', silk: false }),
  张郃: look('#7a8ac8', '#f0b0d0', 'plume', 'trident', { build: 'slim' }),
  于禁: look('#5a6a5c', '#c8b890', 'spike', 'halberd', { beard: 'full', hair: GREY, holds: 'flag' }),
  乐进: look('#c0683a', '#7a9ac8', 'band', 'saber', { beard: 'tuft', build: 'slim', mark: 'scar' }),
  李典: look('#7a98a8', '#e8dcb8', 'helm', 'crossbow', { holds: 'book' }),
  庞德: look('#e8e4dc', '#8a9ab0', 'fur', 'guandao', { dark: '#7a7f8a', beard: 'bristles', wears: 'flags' }),
  曹洪: look('#a8762a', '#ffd45e', 'moon', 'saber', { beard: 'moustache', build: 'broad', wears: 'beads' }),
  邓艾: look('#6a7a4a', '#d0b070', 'hood', 'rod', {
    skin: TANNED,
    holds: 'map',
    beard: 'tuft',
    wears: 'fur',
    silk: false,
  }),
  钟会: look('#8a3a7a', '#f0d8a0', 'gauze', 'sword', { build: 'slim', holds: 'vial' }),
  程昱: look('#4a4a5a', '#d08a4a', 'ridges', 'staff', { beard: 'long', hair: GREY, old: true }),
  荀攸: look('#8a9ac0', '#e8e4d8', 'scholar', 'slips', { beard: 'full', hair: GREY }),
  曹植: look('#a8d0e8', '#d86a7a', 'knot', 'brush', { build: 'slim', holds: 'cup' }),
  王异: lady('#4a5a8c', '#e06a5a', 'helm', 'bow', { wears: 'quiver' }),
};

/**
 * Entries without a crest receive `tiger-head`; 诸葛瑾, for one, keeps `donkey`.
 */
const WU: Record<string, Look> = {
  孙权: look('#b8442f', '#f0c04e', 'crown', 'sword', {
    beard: 'forked',
    hair: '#6a3058',
    iris: '#2fae6a',
    crest: 'tiger-head',
  }),
  孙策: look('#d0562e', '#ffe08a', 'plume', 'spear', { wears: 'tiger' }),
  周瑜: look('#e2563e', '#ffe9b8', 'lotus', 'lute', { build: 'slim', crest: 'flame' }),
  陆逊: look('#f0a04a', '#e8502a', 'knot', 'sword', { build: 'slim', holds: 'book', crest: 'burning-embers' }),
  吕蒙: look('#f0ece2', '#4a7aa0', 'straw', 'saber', { dark: '#8a98a4', beard: 'full', silk: false, holds: 'book' }),
  甘宁: look('#8c3b54', '#ffcf4d', 'feathers', 'anchor', { wears: 'bells', skin: TANNED, beard: 'tuft' }),
  太史慈: look('#c0702e', '#e8e2d6', 'spike', 'bow', { beard: 'forked', wears: 'quiver' }),
  黄盖: look('#7c4a34', '#c9b28a', 'bald', 'rod', { beard: 'curls', hair: '#d8d2c6', old: true, wears: 'bandage' }),
  孙尚香: lady('#e8637d', '#ffd08a', 'tail', 'rings', { wears: 'quiver' }),
  大乔: lady('#f2a2b4', '#e0607a', 'peony', 'fan', { wears: 'ribbons' }),
  小乔: lady('#f6c27a', '#f07a4a', 'loops', 'umbrella'),
  孙坚: look('#a82a1c', '#f0a030', 'beast', 'saber', { beard: 'full', holds: 'seal' }),
  鲁肃: look('#b88a6a', '#fff0c8', 'gauze', 'slips', { beard: 'full', build: 'broad', holds: 'map' }),
  周泰: look('#5a3a44', '#b0a8a0', 'band', 'saber', { mark: 'scars', wears: 'bandage', skin: TANNED, build: 'broad' }),
  凌统: look('#d87a5a', '#5ac0c0', 'band', 'rod', { build: 'slim', hair: '#6a3a20' }),
  程普: look('#8a5a3a', '#d0c090', 'moon', 'serpent', { beard: 'long', hair: GREY }),
  韩当: look('#a0603c', '#9ab07a', 'brim', 'bow', { beard: 'full', hair: GREY }),
  丁奉: look('#e8e0d4', '#d2452a', 'fur', 'twins', { dark: '#a0887a', beard: 'forked', hair: WHITE, old: true }),
  徐盛: look('#c04a3a', '#8ab0d0', 'horns', 'sword', { beard: 'moustache', holds: 'shield' }),
  蒋钦: look('#6a8a9a', '#e87a4a', 'turban', 'trident', { beard: 'tuft', skin: TANNED, silk: false }),
  朱然: look('#d84a2a', '#ffd890', 'wings', 'lantern', { beard: 'moustache' }),
  诸葛瑾: look('#c8b08a', '#8a4a3a', 'scholar', 'staff', { beard: 'long', crest: 'donkey' }),
  陆抗: look('#e07048', '#c8e0d0', 'helm', 'plumes', { holds: 'vial', build: 'slim' }),
  步练师: lady('#c86a9a', '#ffe0b0', 'pins', 'lantern', { wears: 'plumage' }),
  张昭: look('#9a4a4a', '#e8d8a8', 'ridges', 'brush', { beard: 'long', hair: WHITE, old: true }),
};

/**
 * Entries without a crest receive `horse-head`. This table is merged last into `LOOKS`, so a name
 * that also stood in another country's table would take its look from here.
 */
const WARLORDS: Record<string, Look> = {
  吕布: look('#7d2f5c', '#ffcf4d', 'plume', 'halberd', { wears: 'beads', crest: 'horse-head' }),
  貂蝉: lady('#d86aa8', '#ff9ac8', 'moonlit', 'fan', { wears: 'ribbons', skin: FAIR }),
  董卓: look('#4c3a2c', '#c0862e', 'fur', 'saber', {
    beard: 'bristles',
    skin: '#d9a07a',
    build: 'broad',
    holds: 'cup',
  }),
  袁绍: look('#d8a83a', '#fff1c8', 'crown', 'banner', { beard: 'moustache', wears: 'plumage' }),
  张角: look('#e0b53a', '#f8d858', 'turban', 'staff', {
    beard: 'long',
    hair: '#d8d2c6',
    mark: 'paint',
    wears: 'flags',
  }),
  华佗: look('#8fae8a', '#f4ecd6', 'knot', 'gourd', { beard: 'long', hair: WHITE, old: true, holds: 'vial' }),
  贾诩: look('#5a5f6e', '#8ad0a0', 'hood', 'scythe', { beard: 'wisps', hair: GREY, iris: '#3a9a6a' }),
  颜良: look('#a83a2a', '#e0b24a', 'spike', 'guandao', { beard: 'curls' }),
  文丑: look('#38604a', '#b0c850', 'horns', 'spear', { beard: 'bristles', skin: '#b0825a', mark: 'scar' }),
  公孙瓒: look('#f0f0ec', '#b8c8dc', 'plume', 'banner', { dark: '#8e8f98', beard: 'moustache', crest: 'horse-head' }),
  蔡文姬: lady('#a8c8a0', '#e0a0b0', 'fur', 'lute', { silk: true }),
  马腾: look('#9a7a4a', '#f0e2c0', 'fur', 'banner', { beard: 'full', hair: GREY, wears: 'fur' }),
  华雄: look('#5c2e2a', '#c8b08a', 'horns', 'axe', { beard: 'full', build: 'broad' }),
  袁术: look('#f0c83a', '#a83a8a', 'crown', 'staff', { beard: 'tuft', build: 'broad', holds: 'seal' }),
  陈宫: look('#7a8a94', '#d8a060', 'scholar', 'scythe', { beard: 'moustache' }),
  高顺: look('#3a3a44', '#a8b0bc', 'helm', 'halberd', { mark: 'mask', holds: 'shield' }),
  左慈: look('#8a7ac0', '#f0d060', 'lotus', 'whisk', {
    beard: 'long',
    hair: WHITE,
    old: true,
    mark: 'patch',
    holds: 'carp',
  }),
  于吉: look('#e8e0f0', '#7a5ab0', 'hood', 'whisk', {
    dark: '#6a5a8a',
    beard: 'forked',
    hair: WHITE,
    old: true,
    holds: 'peach',
  }),
  孟获: look('#b0582c', '#e8a83a', 'feathers', 'mace', {
    beard: 'curls',
    skin: '#b0703f',
    mark: 'paint',
    build: 'broad',
    wears: 'fur',
  }),
  祝融: lady('#e0482a', '#ffc23a', 'feathers', 'knives', {
    hair: '#b83a1c',
    skin: '#d99a68',
    mark: 'paint',
    wears: 'beads',
  }),
  田丰: look('#6a5a4a', '#c8d0b0', 'ridges', 'rod', { beard: 'full', hair: GREY, holds: 'book' }),
  张任: look('#5a7a8a', '#e8c88a', 'moon', 'bow', { beard: 'tuft', wears: 'quiver' }),
  潘凤: look('#c88a2a', '#e05a3a', 'brim', 'axe', { beard: 'forked', build: 'broad' }),
  李儒: look('#3c4a3a', '#a0d850', 'gauze', 'needles', {
    beard: 'wisps',
    holds: 'vial',
    skin: '#e6d2b0',
    build: 'slim',
  }),
  刘表: look('#a88ac0', '#f4e4b0', 'ridges', 'sword', { beard: 'long', hair: GREY, wears: 'fur' }),
};

/** The well-known generals by name. */
export const LOOKS: Record<string, Look> = {
  ...ofCountry('eagle-head', WEI),
  ...ofCountry('dragon-head', SHU),
  ...ofCountry('tiger-head', WU),
  ...ofCountry('horse-head', WARLORDS),
};

/** Soldiers in the colours of their countries. */
const SOLDIERS: Record<string, Look> = {
  魏兵: look('#4a74a8', '#c3ccd8', 'brim', 'spear', { holds: 'shield', crest: 'eagle-head' }),
  蜀兵: look('#5c9a4f', '#c3ccd8', 'helm', 'saber', { holds: 'shield', crest: 'dragon-head' }),
  吴兵: look('#c0482f', '#c3ccd8', 'spike', 'bow', { wears: 'quiver', crest: 'tiger-head' }),
  群雄兵: look('#7a5a9a', '#c9a26a', 'scarf', 'axe', { beard: 'tuft' }),
};

/** Rebels, who all wear yellow turbans. */
const REBELS: Record<string, Look> = {
  黄巾力士: look('#a8703a', '#ffd83a', 'turban', 'axe', {
    beard: 'curls',
    skin: '#b97c54',
    build: 'broad',
    mark: 'paint',
  }),
  黄巾弓手: look('#8a8a4a', '#ffd83a', 'turban', 'bow', { beard: 'tuft', skin: TANNED, wears: 'quiver' }),
  黄巾术士: look('#d8b04a', '#ffd83a', 'turban', 'whisk', {
    beard: 'wisps',
    holds: 'gourd',
    wears: 'beads',
    silk: true,
  }),
};

/**
 * The length of a list matters as much as its content, since a draw is scaled by it: 0.7 selects
 * index 5 of eight robes, but would select index 6 of nine. Adding or reordering colours therefore
 * changes the robes of unknown names, though not their other features.
 */
const ROBES = ['#8a5a3c', '#4f7a8c', '#7c8a4a', '#8c4a5a', '#6a5a9a', '#4a7a62', '#a0753a', '#5c6678'];
/**
 * Also determines how unknown names attack, because their looks never set `casts`.
 */
const ARMS: WeaponName[] = ['spear', 'saber', 'axe', 'guandao', 'bow', 'hammer'];
/**
 * Random looks never set `silk`, so the hat drawn here settles that as well.
 */
const HATS: HatName[] = ['helm', 'scarf', 'brim', 'hood', 'turban', 'spike', 'band'];
const BEARDS: Beard[] = ['full', 'tuft', 'moustache', 'curls'];

/** Returns a random appearance for an unknown name. It is always the same for the same name. */
function randomLook(key: string): Look {
  // Each call of `next` advances the sequence, so the order of the draws is part of the result:
  // robe, trim, hat, weapon, whether there is a beard, and which one. Inserting or moving a draw
  // alters every later feature for all unknown names; a new feature is best drawn at the end.
  const next = random(seedOf(key));
  // Expects `next` to return at least 0 and less than 1; exactly 1 would index past the end. The
  // list must not be empty, because the `!` would hide the resulting `undefined` from the type
  // checker.
  const pick = <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)]!;
  // Drawn once and kept, because `dark` has to be derived from the same colour. Further down, a
  // draw of 0.4 or less spreads `false`, which adds no key and leaves the look beardless.
  const robe = pick(ROBES);
  return {
    robe,
    dark: shade(robe, 0.45),
    trim: pick(['#d8b25a', '#c8c2b4', '#b8442f']),
    hat: pick(HATS),
    weapon: pick(ARMS),
    ...(next() > 0.4 && { beard: pick(BEARDS) }),
  };
}

/** All appearances that are defined here. */
export const KNOWN: Record<string, Look> = { ...LOOKS, ...SOLDIERS, ...REBELS };

/**
 * Always yields a look, so callers need no check for unknown names. A known name returns the
 * shared object from the table, and changing it would affect every later caller. An unknown name
 * gets a newly built object on each call, so compare such looks by content, not by identity.
 */
export const lookOf = (name: string): Look => KNOWN[name] ?? randomLook(name);
