import { App } from '../core/App';
import { GameData } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';
import { type KV, pairs } from '../core/kv';
import { exact } from '../core/values';

/** Formats a share as a percentage with up to two decimals, rounded down. */
export const shareText = (share: number): string => `${Math.floor(exact(share * 10_000)) / 100}%`;

/** Ways to round attribute values. `stored` leaves them as they are in the tables. */
const ROUNDING = {
  stored: (value: number) => value,
  whole: (value: number) => Math.floor(exact(value)),
  /** Rounds down to three decimals. */
  cut: GameUtils.clearDecimal,
  /** Rounds to five decimals. */
  fine: (value: number) => Number(value.toFixed(5)),
};

export interface AttributeRow {
  name: string;
  /** 1 for a number, 2 for a share that is shown as a percentage. */
  type: number | string;
}

export interface AttributeForm {
  /** Rounding of plain numbers. Percentages ignore it. */
  rounding?: keyof typeof ROUNDING;
  /** Decimals of a percentage. */
  percentLength?: number;
  /** Names to use instead of those in the game's table. */
  names?: Record<string, AttributeRow>;
}

export interface AttributeLine {
  id: number;
  name: string;
  value: number;
  percent: boolean;
  /** The value as shown. */
  text: string;
}

const SHARE = 2;

/** Returns attributes with names and formatted values, in their order. If an attribute has no name, its id is used. */
export function attributes(
  list: readonly KV[] | string | undefined,
  { rounding = 'stored', percentLength = 1, names }: AttributeForm = {},
): AttributeLine[] {
  const values = typeof list === 'string' ? pairs(list) : (list ?? []);
  return values.map(({ k, v }) => {
    const row: AttributeRow | undefined = names?.[k] ?? GameData.config['fight_attribute']?.[k];
    const type = Number(row?.type ?? 1);
    const value = type === SHARE ? App.MathUtils.toFixed(ROUNDING.fine(v * 100), percentLength) : ROUNDING[rounding](v);
    const percent = type !== 1;
    return { id: k, name: row?.name ?? String(k), value, percent, text: `${value}${percent ? '%' : ''}` };
  });
}

/** Returns attributes as one text. In the templates, {0} is the name, {1} the value, and {2} and on are `args`. */
export function attributeText(
  list: readonly KV[] | string | undefined,
  separator = '\n',
  {
    template = '{0}:{1}',
    percentTemplate = '{0}:{1}%',
    args = [],
    ...form
  }: AttributeForm & { template?: string; percentTemplate?: string; args?: unknown[] } = {},
): string {
  return attributes(list, form)
    .map(({ name, value, percent }) => App.tr1(percent ? percentTemplate : template, name, value, ...args))
    .join(separator);
}
