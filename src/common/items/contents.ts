import { App } from '../../core/App';
import { type KV, pairs } from '../../core/kv';
import type { TextRun } from '../../engine';
import { DropConfig, type ItemRow } from '../../ui';

/** Effect types of boxes that list their contents in their own row. */
const CHOICE = 2;
const CHOICE_BY_COUNTRY = 5;

const ROLL_TEXTS: Record<number, number> = { 0: 3315, 1: 3316, 2: 3317, 3: 3342, 4: 3343 };

/** Returns a text about how the box gives its contents. Some texts contain a count. */
export const rollText = ({ roll = 0, param }: ItemRow): TextRun[] =>
  ROLL_TEXTS[roll] ? App.tr2(ROLL_TEXTS[roll], Number.parseInt(String(param), 10)) : [];

export const isByCountry = (row: ItemRow): boolean => row.effecttype === CHOICE_BY_COUNTRY;

/** Returns the possible contents of a box. A box by country has a list of all, then one for each country. */
export function contentsOf(row: ItemRow): KV[][] {
  if (row.effecttype === CHOICE) return [pairs(row.param)];
  if (!isByCountry(row)) return [DropConfig.getReward2(row.dropid ?? 0)];
  const lists: KV[][] = [[], [], [], [], []];
  for (const group of String(row.param).split('|')) {
    const [country = '', entries] = group.split(',');
    lists[Number(country)]?.push(...pairs(entries));
  }
  lists[0] = lists.slice(1).flat();
  return lists;
}
