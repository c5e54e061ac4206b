/** What is read, and what is written with a brush: titles, names, results. Both come with the resources. */
export const TEXT_FONT = 'text';
const BRUSH_FONT = 'brush';

/**
 * What the game itself writes comes first, the other letters later and as families of their own. The brush lacks some
 * letters that players use.
 */
const TEXT = `${TEXT_FONT}, text_all, sans-serif`;
const BRUSH = `${BRUSH_FONT}, brush_all, ${TEXT}`;
/** What the brush lacks of the letters in generals' names and the game's own words. */
const LACKING = /[惇彧郃辎]/;

/** No name is written in two hands: where the brush lacks a letter, the text font writes them all. */
export const handFor = (family: string, text: string): string =>
  family === BRUSH_FONT && LACKING.test(text) ? TEXT_FONT : family;

/** Skins and tables name system fonts too; all but the brush are the text font, so that Chinese shows anywhere. */
export function cssFont(family: string, size: number, bold = false, italic = false): string {
  return `${italic ? 'italic ' : ''}${bold ? 'bold ' : ''}${size}px ${family === BRUSH_FONT ? BRUSH : TEXT}`;
}
