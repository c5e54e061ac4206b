import { painterFile, pictures } from '../resource/art/index';

/** Names that resemble others, but are correct. */
const CORRECT = /^com_font_ydc_|^com_img_(wjxjh\d|xian)_|^wuj_fonts_jx\d_/;

/** Whether two names differ by one missing, added or wrong letter, or by two swapped ones. */
export function isTypo(one: string, other: string): boolean {
  if (one === other || Math.abs(one.length - other.length) > 1) return false;
  let start = 0;
  while (one[start] === other[start]) start++;
  let end = 0;
  while (end < Math.min(one.length, other.length) - start && one.at(-1 - end) === other.at(-1 - end)) end++;
  const [here, there] = [one, other].map(name => name.slice(start, name.length - end)) as [string, string];
  // Pictures of one kind differ by numbers or by the characters on them.
  if (!/^[a-z_]*$/i.test(here + there)) return false;
  return Math.max(here.length, there.length) === 1 || (here.length === 2 && there === `${here[1]}${here[0]}`);
}

/** Returns warnings about pictures without a painter whose names resemble that of a known one. */
export function misspelt(names: string[]): string[] {
  // "standins" paints all pictures that no painter knows.
  const unknown = names.filter(name => !CORRECT.test(name) && painterFile(name) === 'standins');
  return unknown.flatMap(name => {
    const suggestion = Object.keys(pictures).find(known => isTypo(name, known));
    return suggestion ? [`Warning: no painter knows ${name}. Did you mean ${suggestion}?`] : [];
  });
}
