/** A part of a text in one style. Missing values are those of the label. */
export interface TextRun {
  text: string;
  size?: number;
  color?: number;
  bold?: boolean;
  italic?: boolean;
  underline?: boolean;
  /** Data of the `LINK` event that a tap on the run sends. */
  href?: string;
}

export type Color = number | string;

const HEX = /^\s*(?:#|0x)?([0-9a-f]{1,6})\s*$/i;

const parseColor = (text: string): number | undefined => {
  const digits = HEX.exec(text)?.[1];
  return digits === undefined ? undefined : Number.parseInt(digits, 16);
};

/** Converts a number, "#RRGGBB", "0xRRGGBB" or "RRGGBB" to 0xRRGGBB. Anything else becomes black. */
export const toColor = (value: Color): number => (typeof value === 'number' ? value : (parseColor(value) ?? 0));

const ENTITIES: Record<string, string> = {
  lt: '<',
  gt: '>',
  amp: '&',
  quot: '"',
  apos: "'",
  nbsp: '\u00a0',
  commat: '@',
  vert: '|',
  num: '#',
};
const ESCAPES: Record<string, string> = { '<': '&lt;', '>': '&gt;', '&': '&amp;', '"': '&quot;', "'": '&apos;' };

/** Escapes a player's text for use inside markup. */
export const escapeMarkup = (text: string): string => text.replace(/[<>&"']/g, mark => ESCAPES[mark]!);

const unescapeMarkup = (text: string): string =>
  text.replace(/&([a-z]+);/g, (entity, name) => ENTITIES[name] ?? entity);

type Style = Omit<TextRun, 'text'>;

const TAG = /<(\/?)(font|a|u|b|i|br)\b([^<>]*)>/gi;
/** Quotes may be double, single or missing. Without a closing quote the value ends with the word. */
const ATTRIBUTE = /([\w-]+)\s*=\s*(?:"([^"]*)"|'([^']*)'|["']?([^\s"']+))/g;
/** How the address of a link must begin. Other links are ignored. */
const LINK_PREFIX = 'event:';

/**
 * Parses the few tags that texts use. It never throws: surplus closing tags are ignored, a lone "<" is text, and only
 * links that begin with "event:" count.
 */
export function parseMarkup(markup: string): TextRun[] {
  const runs: TextRun[] = [];
  const open: { tag: string; style: Style }[] = [];
  const add = (text: string) => {
    if (text) runs.push({ text: unescapeMarkup(text), ...open.at(-1)?.style });
  };
  const text = String(markup ?? '');
  let at = 0;
  for (const match of text.matchAll(TAG)) {
    add(text.slice(at, match.index));
    at = match.index + match[0].length;
    const tag = match[2]!.toLowerCase();
    if (tag === 'br') add('\n');
    else if (!match[1]) open.push({ tag, style: { ...open.at(-1)?.style, ...styleOf(tag, match[3]!) } });
    else {
      const opened = open.findLastIndex(entry => entry.tag === tag);
      if (opened >= 0) open.length = opened;
    }
  }
  add(text.slice(at));
  return runs;
}

function styleOf(tag: string, attributes: string): Style {
  if (tag === 'u') return { underline: true };
  if (tag === 'b') return { bold: true };
  if (tag === 'i') return { italic: true };
  const style: Style = {};
  for (const [, name, ...quoted] of attributes.matchAll(ATTRIBUTE)) {
    const value = quoted.find(text => text !== undefined) ?? '';
    const key = name!.toLowerCase();
    const color = key === 'color' ? parseColor(value) : undefined;
    if (color !== undefined) style.color = color;
    else if (key === 'size' && Number(value) > 0) style.size = Number(value);
    else if (key === 'href' && value.startsWith(LINK_PREFIX))
      style.href = unescapeMarkup(value.slice(LINK_PREFIX.length));
  }
  return style;
}

export const plainText = (runs: readonly TextRun[]): string => runs.map(run => run.text).join('');
