/** A general's country, as a sign beside his name; who has none stands with the last. */
export const BADGES = [
  'com_font_qun_png',
  'com_font_wei_png',
  'com_font_shu_png',
  'com_font_wu_png',
  'com_font_qun_png',
];
