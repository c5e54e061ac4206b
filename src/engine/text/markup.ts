/** A stretch of text in one style; what is left out is the label's own. */
export interface TextRun {
  text: string;
  size?: number;
  color?: number;
  bold?: boolean;
  italic?: boolean;
  underline?: boolean;
  /** What a tap on it reports. */
  href?: string;
}

export type Color = number | string;

/** 0xRRGGBB from a number, "#RRGGBB", "0xRRGGBB" or "RRGGBB". */
export function toColor(value: Color): number {
  if (typeof value === 'number') return value;
  const parsed = Number.parseInt(value.trim().replace(/^(#|0x)/i, ''), 16);
  return Number.isNaN(parsed) ? 0 : parsed;
}

const ENTITIES: Record<string, string> = { lt: '<', gt: '>', amp: '&', quot: '"', apos: "'", nbsp: '\u00a0' };
const ESCAPES: Record<string, string> = { '<': '&lt;', '>': '&gt;', '&': '&amp;', '"': '&quot;', "'": '&apos;' };

/** Players' words, made safe to stand inside markup. */
export const escapeMarkup = (text: string): string => text.replace(/[<>&"']/g, mark => ESCAPES[mark]!);

const unescapeMarkup = (text: string): string =>
  text.replace(/&(lt|gt|amp|quot|apos|nbsp);/g, (_, name) => ENTITIES[name]!);

type Style = Omit<TextRun, 'text'>;

const TAG = /<(\/?)(font|a|u|b|i|br)\b((?:"[^"]*"|'[^']*'|[^<>"'])*)>/gi;
const ATTRIBUTE = /([\w-]+)\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'/]+))/g;
const LINK = 'event:';

/**
 * Reads markup of the few tags that texts use. It never throws: surplus closing tags are dropped, a stray "<" is text,
 * and only links that begin with "event:" count.
 */
export function parseMarkup(markup: string): TextRun[] {
  const runs: TextRun[] = [];
  const open: { tag: string; style: Style }[] = [];
  const add = (text: string) => {
    if (text) runs.push({ text: unescapeMarkup(text), ...open.at(-1)?.style });
  };
  let at = 0;
  for (const match of markup.matchAll(TAG)) {
    add(markup.slice(at, match.index));
    at = match.index + match[0].length;
    const tag = match[2]!.toLowerCase();
    if (tag === 'br') add('\n');
    else if (!match[1]) open.push({ tag, style: { ...open.at(-1)?.style, ...styleOf(tag, match[3]!) } });
    else {
      const opened = open.findLastIndex(entry => entry.tag === tag);
      if (opened >= 0) open.length = opened;
    }
  }
  add(markup.slice(at));
  return runs;
}

function styleOf(tag: string, attributes: string): Style {
  if (tag === 'u') return { underline: true };
  if (tag === 'b') return { bold: true };
  if (tag === 'i') return { italic: true };
  const style: Style = {};
  for (const [, key, ...quoted] of attributes.matchAll(ATTRIBUTE)) {
    const value = quoted.find(text => text !== undefined) ?? '';
    if (key === 'color') style.color = toColor(value);
    else if (key === 'size' && Number(value) > 0) style.size = Number(value);
    else if (key === 'href' && value.startsWith(LINK)) style.href = unescapeMarkup(value.slice(LINK.length));
  }
  return style;
}

export const plainText = (runs: readonly TextRun[]): string => runs.map(run => run.text).join('');
