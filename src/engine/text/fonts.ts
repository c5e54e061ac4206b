/** What is read, and what is written with a brush: titles, names, results. Both come with the resources. */
export const TEXT_FONT = 'text';
export const BRUSH_FONT = 'brush';

/** Skins and tables name system fonts too; all but the brush are the text font, so that Chinese shows anywhere. */
export const resolveFont = (family: string): string => (family === BRUSH_FONT ? BRUSH_FONT : TEXT_FONT);

export function cssFont(family: string, size: number, bold = false, italic = false): string {
  return `${italic ? 'italic ' : ''}${bold ? 'bold ' : ''}${size}px ${resolveFont(family)}, sans-serif`;
}
