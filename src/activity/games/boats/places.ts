/** The picture of a race, and the strips of river that pass through it: three of them, and then the first again. */
export const COURSE = { width: 670, height: 1104 };
export const STRIP = 1038;
export const STRIPS = 3;
