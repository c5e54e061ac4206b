/** Ground and ink of the first three, wherever prizes name who holds them. */
export const MEDALLISTS = [
  { ground: 'com_img_klss1a_png', ink: '#8B5807' },
  { ground: 'com_img_klss2b_png', ink: '#3955B2' },
  { ground: 'com_img_klss3c_png', ink: '#A94F3A' },
] as const;
