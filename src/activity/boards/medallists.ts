/** Background, text colour and medal for the rows of the first three places. */
export const PODIUM_STYLES = [
  { ground: 'com_img_klss1a_png', ink: '#8B5807', medal: 'phb_img_mingci1_png' },
  { ground: 'com_img_klss2b_png', ink: '#3955B2', medal: 'phb_img_mingci2_png' },
  { ground: 'com_img_klss3c_png', ink: '#A94F3A', medal: 'phb_img_mingci3_png' },
] as const;
