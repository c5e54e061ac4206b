import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { type Label, parseMarkup } from '../../engine';
import { StringUtils } from '../../ui';
import type { Hero } from '../Hero';
import { HeroConfig, type HeroRow } from '../HeroConfig';

/** A line for each talent of a list, and how the one that comes next is marked. */
export interface TalentLook {
  /** Slots: number, words, colour, mark. */
  line: number;
  next: number;
  /** Words and number of what is unlocked, and of what is not. */
  open: readonly [words: string, number: string];
  locked: readonly [words: string, number: string];
  /** A table of ranks is read in their order, whatever its own. */
  byNeed?: boolean;
  /** What the numbers count from. */
  from?: number;
}

/** Talents that are shared with others: up to what, and how the first of them is marked. */
export interface SharedTalents {
  reached: number;
  mark: number;
}

/** The talents of a general at a rank or star, unlocked and locked. */
export function talentText(
  list: string | undefined,
  reached: number,
  look: TalentLook,
  shared?: SharedTalents,
): string {
  const { line, next, open, locked, byNeed, from = 0 } = look;
  const talents = pairs(list);
  if (byNeed) talents.sort((a, b) => a.k - b.k);
  const top = Math.max(reached, shared?.reached ?? 0);
  const nextOpen = talents.find(({ k }) => k > top);
  const firstShared = shared && talents.find(({ k }) => k > reached);
  return talents
    .map(talent => {
      const { k, v } = talent;
      const row = HeroConfig.hero_talent[v];
      const [words, colour] = k <= top ? open : locked;
      const number = StringUtils.NumberToChinese(k - from);
      const mark = talent === nextOpen ? App.tr(next, number) : talent === firstShared ? App.tr(shared!.mark) : '';
      const says = (k <= top ? row?.desc2 : row?.desc) ?? '';
      return App.tr(line, number, StringUtils.toHtmlStr(says, words), colour, mark);
    })
    .join('\n');
}

/** What a talent that came with a rank, star or degree does; nothing where none came. */
export function talentAt(list: string | undefined, need: number, words: 'desc' | 'desc2' = 'desc'): string | undefined {
  const talent = pairs(list).find(({ k }) => k === need);
  return talent && HeroConfig.hero_talent[talent.v]?.[words];
}

/** What the ranks and the stars of a general bring, each in a label of its own. */
export function showTalents(
  [ranks, stars]: readonly [Label, Label],
  row: HeroRow | undefined,
  { sg, sr }: Pick<Hero, 'sg' | 'sr'>,
  colours: Pick<TalentLook, 'open' | 'locked'>,
): void {
  const awake = sr >= HeroConfig.wakeStar;
  const ofRanks = { line: 1543, next: 7938, byNeed: true, ...colours };
  const ofStars = { line: 2350, next: 7939, ...colours };
  write(ranks, talentText((awake && row?.awakenrank) || row?.ranktalent, sg, ofRanks), 7942);
  write(stars, talentText((awake && row?.awakenstar) || row?.startalent, sr, ofStars), 7943);
}

/** Lines are read from the left; that there are none stands in the middle. */
function write(label: Label, lines: string, none: number): void {
  label.textFlow = lines ? parseMarkup(lines) : App.tr2(none);
  label.textAlign = lines ? 'left' : 'center';
}
