import { App } from './App';
import { contributions } from './contributions';
import { GameData } from './GameData';
import { ui } from './ui';

interface UnlockRow {
  openlv: number;
  openday: number;
  /** "type:value", or -1 for none. */
  condition: string | number;
  hide: number;
}

/** Ids of the texts for unmet conditions, by type: not available yet, a campaign stage, the level of the legion. */
const CONDITION_TEXTS: Record<number, number> = { 1: 2502, 2: 2503, 3: 2504 };

/** Id of the text "not available yet". */
export const NOT_OPEN_TEXT = 35;

const rowOf = (system: number): UnlockRow | undefined => GameData.config['open_base']?.[system];

/** Whether a system, such as the arena, is open to the player. If not, `showTips` shows the reasons. */
export function systemCanOpen(system: number, showTips = true, checkHide = true): boolean {
  const row = rowOf(system);
  if (!row) return false;
  if (checkHide && row.hide === 1) {
    if (showTips) ui.toast(App.tr(NOT_OPEN_TEXT));
    return false;
  }
  const reasons = unmetConditions(row);
  if (reasons.length && showTips) ui.toast(reasons.join(App.tr(9200)));
  return !reasons.length;
}

/** Returns the unmet conditions of a closed system as text; an empty string if it is open. */
export function lockedBy(system: number): string {
  const row = rowOf(system);
  return row ? unmetConditions(row).join(' ') : '';
}

export function systemIsHide(system: number): boolean {
  return rowOf(system)?.hide === 1;
}

function unmetConditions({ openlv, openday, condition }: UnlockRow): string[] {
  const { l: level = 0, od: day = 0 } = App.UserData.find('avatar')?.avatarInfo ?? {};
  const reasons: string[] = [];
  if (openlv > 1 && level < openlv) reasons.push(App.tr(2500, openlv));
  if (openday > 1 && day < openday) reasons.push(App.tr(2501, openday));
  if (Number(condition) === -1 || !condition) return reasons;
  const [type = 0, value = 0] = String(condition)
    .split(':')
    .map(part => Number.parseInt(part, 10));
  const text = CONDITION_TEXTS[type];
  if (text && value > contributions.progress(type)) reasons.push(App.tr(text, value));
  return reasons;
}
