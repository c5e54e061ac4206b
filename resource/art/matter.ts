import { type Context, fade, shade } from './brush';

/** Returns a function for the gradient of a material, lit from the upper left, on a field of 100 by 100. */
const lit =
  (light: string, colour: string, dark: string) =>
  (c: Context): ReturnType<typeof fade> =>
    fade(c, 12, 8, 86, 95, [0, light], [0.42, colour], [1, dark]);

export const gold = lit('#fff8cc', '#ffc93f', '#b0640c');
export const bronze = lit('#ffe9b8', '#d0913c', '#6a3a12');
/** Old bronze with a green patina. */
export const verdigris = lit('#d8f0d0', '#6fae94', '#23584e');
export const jade = lit('#f4fff0', '#9fdcae', '#3b8a5e');
export const whiteJade = lit('#ffffff', '#f4f2e4', '#b4b89c');
export const steel = lit('#ffffff', '#b9c4d2', '#566375');
export const wood = lit('#f0cfa0', '#a8713a', '#55300f');
export const paper = lit('#fffaf0', '#f2dfb4', '#b08a50');

/** Returns the gradient of lacquer, silk or glaze of any colour. */
export const tinted = (c: Context, colour: string) => lit(shade(colour, 1.45), colour, shade(colour, 0.5))(c);

/** Returns a function for the gradient of shining metal of any colour. */
export const burnished = (colour: string) => lit(shade(colour, 1.6), shade(colour, 1.3), shade(colour, 0.75));

export const GLEAM = 'rgba(255,255,255,.8)';
