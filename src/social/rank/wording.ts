import type { RankRow } from '../../common/boards/RankConfig';
import { escapeText, type Place, StringUtils } from '../../ui';

type Entry = Record<string, any>;

/** Returns a value of a nested record by its path, such as "as:n". */
const valueAt = (entry: Entry, path: string): unknown =>
  path.split(':').reduce<any>((inner, key) => inner?.[key], entry);

const isAmount = (value: unknown): boolean => typeof value === 'number' && value >= 0;

/** Shortens amounts. All other values may be texts from players, so they are escaped. */
const format = (value: unknown): string => (isAmount(value) ? StringUtils.getResourcesStr(value) : escapeText(value));

/** Returns the values that a board's table selects from an entry: the first one as it is, the others as texts. */
function valuesOf(entry: Entry, keys = ''): { first: unknown; values: string[] } {
  const [first, ...values] = keys.split(',').map(key => valueAt(entry, key));
  return { first, values: values.map(format) };
}

const [FIRST, ROW, OWN] = [0, 1, 2];

export const firstOf = ({ newsort = '' }: RankRow, place: Place) => valuesOf(place, newsort.split('|')[FIRST]);
export const rowOf = ({ newsort = '' }: RankRow, place: Place) => valuesOf(place, newsort.split('|')[ROW]);
export const ownOf = ({ newsort = '' }: RankRow, me: Entry) => valuesOf(me, newsort.split('|')[OWN]);
