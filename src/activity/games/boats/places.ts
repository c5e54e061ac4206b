/** The picture of a race, and the strips of river that pass through it: when all have passed, the first comes again. */
export const COURSE = { width: 670, height: 1104 };
export const STRIP = 1038;
export const RIVER = ['lz_img_he1_jpg', 'lz_img_he2_jpg', 'lz_img_he3_jpg'] as const;
export const STRIPS = RIVER.length;
