import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { type Label, parseMarkup } from '../../engine';
import { StringUtils } from '../../ui';
import type { Hero } from '../Hero';
import { HeroConfig, type HeroRow } from '../HeroConfig';

/** How a list of talents looks: a line for each, with a mark at the next one to unlock. */
export interface TalentLook {
  /** Id of the text for a line. Its slots are number, description, colour of the number, and mark. */
  line: number;
  /** Id of the text that marks the next talent. */
  next: number;
  /** Colours of the text and the number, for unlocked and locked talents. */
  open: readonly [words: string, number: string];
  locked: readonly [words: string, number: string];
  /** Whether to sort the talents by the required rank or star. Tables of ranks are not sorted. */
  byNeed?: boolean;
  /** Subtracted from the displayed numbers. Degrees are stars, counted from the star of the awakening. */
  from?: number;
}

/** Talents that a general has only because of the shared degree. */
export interface SharedTalents {
  /** Star of the shared degree. */
  reached: number;
  /** Id of the text that marks the first of these talents. */
  mark: number;
}

/** Returns the markup for a general's talents, unlocked and locked. `reached` is his rank or star. */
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
      const description = (k <= top ? row?.desc2 : row?.desc) ?? '';
      return App.tr(line, number, StringUtils.toHtmlStr(description, words), colour, mark);
    })
    .join('\n');
}

/** Returns the description of the talent that a rank, star or degree unlocked, if there is one. */
export function talentAt(list: string | undefined, need: number, words: 'desc' | 'desc2' = 'desc'): string | undefined {
  const talent = pairs(list).find(({ k }) => k === need);
  return talent && HeroConfig.hero_talent[talent.v]?.[words];
}

/** Shows the talents of a general's ranks and stars, each group in its own label. */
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

/** Writes left-aligned lines, or a centred text if there are none. */
function write(label: Label, lines: string, emptyText: number): void {
  label.textFlow = lines ? parseMarkup(lines) : App.tr2(emptyText);
  label.textAlign = lines ? 'left' : 'center';
}
