/** Visible size of the river. */
export const RIVER_SIZE = { width: 670, height: 1104 };
/** Height and pictures of the strips that repeat along the river. */
export const STRIP_HEIGHT = 1038;
export const RIVER = ['lz_img_he1_jpg', 'lz_img_he2_jpg', 'lz_img_he3_jpg'] as const;
export const STRIP_COUNT = RIVER.length;
