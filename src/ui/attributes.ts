import { App } from '../core/App';
import { GameData } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';
import { type KV, pairs } from '../core/kv';
import { exact } from '../core/values';

/** A share as text, cut to two decimals. */
export const shareText = (share: number): string => `${Math.floor(exact(share * 10_000)) / 100}%`;

/** How attribute values are written where the tables' own form is not wanted. */
const ROUNDING = {
  stored: (value: number) => value,
  whole: (value: number) => Math.floor(exact(value)),
  /** Cut to three decimals. */
  cut: GameUtils.clearDecimal,
  /** Rounded to five. */
  fine: (value: number) => Number(value.toFixed(5)),
};

export interface AttributeRow {
  name: string;
  /** 1 is a number; 2 a share, written in per cent. */
  type: number | string;
}

export interface AttributeForm {
  rounding?: keyof typeof ROUNDING;
  /** Decimals of a percentage. */
  percentLength?: number;
  /** Other names than the game's. */
  names?: Record<string, AttributeRow>;
}

export interface AttributeLine {
  id: number;
  name: string;
  value: number;
  percent: boolean;
  /** The value as it is read. */
  text: string;
}

const SHARE = 2;

/** Attributes as names and values, in their order; an id without a name stands for itself. */
export function attributes(
  list: readonly KV[] | string | undefined,
  { rounding = 'stored', percentLength = 1, names }: AttributeForm = {},
): AttributeLine[] {
  const given = typeof list === 'string' ? pairs(list) : (list ?? []);
  return given.map(({ k, v }) => {
    const row: AttributeRow | undefined = names?.[k] ?? GameData.config['fight_attribute']?.[k];
    const type = Number(row?.type ?? 1);
    const value = type === SHARE ? App.MathUtils.toFixed(ROUNDING.fine(v * 100), percentLength) : ROUNDING[rounding](v);
    const percent = type !== 1;
    return { id: k, name: row?.name ?? String(k), value, percent, text: `${value}${percent ? '%' : ''}` };
  });
}

/** The same as one text; {0} is the name, {1} the value, what follows comes from `args`. */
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
