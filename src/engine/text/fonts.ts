/** The font for reading, and the brush font for titles, names and results. Both are resources of the game. */
export const TEXT_FONT = 'text';
const BRUSH_FONT = 'brush';

/**
 * The first font of each list has only the characters of the game's own texts. The others load later as separate
 * families. The brush font lacks some characters that players use, so the text font follows.
 */
const TEXT = `${TEXT_FONT}, text_all, sans-serif`;
const BRUSH = `${BRUSH_FONT}, brush_all, ${TEXT}`;
/** Characters in generals' names and the game's own texts that the brush font lacks. */
const MISSING_IN_BRUSH = /[惇彧郃辎]/;

/** Returns the font for a text. If the brush font lacks one of its characters, the whole text uses the text font. */
export const familyFor = (family: string, text: string): string =>
  family === BRUSH_FONT && MISSING_IN_BRUSH.test(text) ? TEXT_FONT : family;

/** Returns a font for CSS. System fonts are replaced by the text font, so that Chinese works everywhere. */
export function cssFont(family: string, size: number, bold = false, italic = false): string {
  return `${italic ? 'italic ' : ''}${bold ? 'bold ' : ''}${size}px ${family === BRUSH_FONT ? BRUSH : TEXT}`;
}
