/** Size of the river's picture, and the strips that repeat in it. */
export const COURSE = { width: 670, height: 1104 };
export const STRIP = 1038;
export const RIVER = ['lz_img_he1_jpg', 'lz_img_he2_jpg', 'lz_img_he3_jpg'] as const;
export const STRIPS = RIVER.length;
