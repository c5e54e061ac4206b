/** Emblems of the countries, by number. */
export const countryIcons = ['', 'com_font_wei_png', 'com_font_shu_png', 'com_font_wu_png', 'com_font_qun_png'];

/** Returns the frame of a general. */
export const frameByQuality = (quality: number): string => {
  if (quality >= 7 && quality <= 10) return 'com_img_jxtxk2_png';
  return `com_img_wjpzk0${quality >= 1 && quality <= 6 ? quality : 1}_png`;
};

const SOUL_FRAMES = [1, 1, 2, 2, 3, 4, 5, 5];

export const soulFrame = (quality: number): string => `com_img_wuh${SOUL_FRAMES[quality] ?? 1}_png`;

const WARE_FRAMES: Record<number, string> = { 3: 'gq_img_lgqbz_png', 4: 'gq_img_zgqbz_png', 5: 'gq_img_zgqbh_png' };

/** Returns the frame of a state treasure, or `undefined` for a quality without one. */
export const wareFrame = (quality = 0): string | undefined => WARE_FRAMES[quality];
