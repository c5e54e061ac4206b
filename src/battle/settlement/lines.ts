import { App } from '../../core/App';
import type { Scope } from '../../core/scope';
import type { Image, Label, TextRun } from '../../engine';
import { StringUtils } from '../../ui';
import { roll } from './numbers';

/** Points and rank after an arena fight, with their changes. Flags are 1 for up and -1 for down. */
export interface ArenaRecord {
  integral: number;
  diffInt: number;
  intFlag: number;
  rank: number;
  diffRank: number;
  rankFlag: number;
}

/** Rank and damage before and after a fight against a boss. Values from before may be 0 or missing. */
export interface BossRecord {
  startRank?: number;
  endRank?: number;
  startHarm?: number;
  endHarm: number;
}

const UP = 'com_img_lujiantou_png';
const DOWN = 'com_img_lujiantou2_png';

/** Shows a change with an arrow, or nothing if there is no change. */
export function showChange(arrow: Image, label: Label, change: number, up: boolean): void {
  arrow.visible = label.visible = change !== 0;
  arrow.source = up ? UP : DOWN;
  label.textFlow = App.tr2(up ? 3207 : 3209, change);
}

export function showArena(
  view: { ig: Label; rank: Label; scope: Scope },
  { integral, diffInt, rank }: ArenaRecord,
): void {
  roll(view.scope, integral - (diffInt || 0), integral, value => {
    view.ig.textFlow = App.tr2(3206, value);
  });
  view.rank.textFlow = App.tr2(3208, rank);
}

const short = (value: number): string => StringUtils.getResourcesStr(value);

/** Shows how much a value has grown. */
function showGain(arrow: Image, label: Label, gain: number, text = short(gain)): void {
  arrow.source = gain >= 0 ? UP : DOWN;
  label.textFlow = App.tr2(gain >= 0 ? 14122 : 14124, text);
}

/** Returns the damage done in this fight, or 0 if the damage before it is unknown. */
const damageOf = ({ startHarm = -1, endHarm }: BossRecord): number => (startHarm < 0 ? 0 : endHarm - startHarm);

/** Skin parts: the damage, the arrow, and the change. */
interface HarmLine {
  ig: Label;
  aig: Image;
  upig: Label;
  scope: Scope;
}

/** Shows `total`, the damage before or after this fight, and beside it the damage done in this fight. */
export function showHarm(view: HarmLine, record: BossRecord, total: number): void {
  const gain = damageOf(record);
  roll(view.scope, gain ? record.startHarm! : total, total, value => {
    view.ig.textFlow = App.tr2(14123, short(value));
  });
  showGain(view.aig, view.upig, gain);
}

/**
 * Shows rank and damage. A fall in rank counts as no change, unless `showsLosses` is set. `rk`, `ark` and `uprk` show
 * the rank, the arrow and the change.
 */
export function showBoss(
  view: HarmLine & { rk: Label; ark: Image; uprk: Label },
  record?: BossRecord,
  showsLosses = false,
): void {
  if (!record) return;
  const { startRank = 0, endRank = 0, endHarm } = record;
  const gained = startRank ? startRank - endRank : 0;
  view.rk.textFlow = App.tr2(14121, endRank);
  showGain(view.ark, view.uprk, gained, String(showsLosses ? gained : Math.max(0, gained)));
  showHarm(view, record, endHarm);
}

/** Shows the result text of a mode, styled or plain. */
export function setResultText(label: Label, words: string | TextRun[] = ''): void {
  if (typeof words === 'string') label.text = words;
  else label.textFlow = words;
}
