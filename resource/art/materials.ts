import { type Context, linear, shade } from './brush';

/** Returns a function for the gradient of a material, lit from the upper left, on a field of 100 by 100. */
const material =
  (light: string, colour: string, dark: string) =>
  (c: Context): ReturnType<typeof linear> =>
    linear(c, 12, 8, 86, 95, [0, light], [0.42, colour], [1, dark]);

export const gold = material('#fff8cc', '#ffc93f', '#b0640c');
export const bronze = material('#ffe9b8', '#d0913c', '#6a3a12');
/** Old bronze with a green patina. */
export const verdigris = material('#d8f0d0', '#6fae94', '#23584e');
export const jade = material('#f4fff0', '#9fdcae', '#3b8a5e');
export const whiteJade = material('#ffffff', '#f4f2e4', '#b4b89c');
export const steel = material('#ffffff', '#b9c4d2', '#566375');
export const wood = material('#f0cfa0', '#a8713a', '#55300f');
export const paper = material('#fffaf0', '#f2dfb4', '#b08a50');

/** Returns the gradient of lacquer, silk or glaze of any colour. */
export const tinted = (c: Context, colour: string) => material(shade(colour, 1.45), colour, shade(colour, 0.5))(c);

/** Returns a function for the gradient of shining metal of any colour. */
export const burnished = (colour: string) => material(shade(colour, 1.6), shade(colour, 1.3), shade(colour, 0.75));

export const GLEAM = 'rgba(255,255,255,.8)';
