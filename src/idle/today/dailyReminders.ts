import { App } from '../../core/App';
import { contributions, safely } from '../../core/contributions';
import { GameData } from '../../core/GameData';
import { Feature, platform } from '../../start/platform';
import { idle } from '../IdleModel';
import { PlayOpenConfig } from './PlayOpenConfig';

declare module '../../core/contributions' {
  interface Contributions {
    /** Whether a task is open today, by its type. Called every second while the list is visible. */
    dailyReminders?: Record<number, () => unknown>;
    /** Modes that run at set times, by system. */
    timedModes?: Record<number, TimedMode>;
  }
}

export interface TimedMode {
  running: () => unknown;
  /** Whether the banner of today's panel announces the running mode. By default it does. */
  isAnnounced?: () => unknown;
  /** Target of the ranking button in the hall of timed modes: a view by its id, or else a list of these prizes. */
  ranking?: number;
  prizes?: () => { rank: string; ob: { id: number | string; count: number | string }[] }[];
}

const threshold = (subtype: number): number => Number(PlayOpenConfig.getBase(subtype)?.target);

/** Returns how full the carriage is, in percent. */
const carriagePercent = (): number => (100 * Math.min(idle().bot, idle().capacity)) / idle().capacity;

/** Whether the player's level is at least this many levels above that of his current mission. */
function isBehind(levels: number): boolean {
  const mission = App.UserData.find('guide')?.gm;
  const unlock = mission && GameData.config['mission_base']?.[mission.id]?.unlock;
  return unlock !== undefined && App.UserData.avatar.level >= Number(unlock) + levels;
}

const flagged = (subtype: number): boolean => Boolean(App.UserData.playOpen.ptRed[subtype]);

/** Rules by type of task: 5 a full carriage, 6 a free sweep, 7 a paid sweep, 22 the main task, 27 one about shops. */
const OWN_RULES: Record<number, () => unknown> = {
  5: () => idle().bot && carriagePercent() > threshold(5),
  6: () => idle().getSweepCount() && !idle().getSweepCost(),
  7: () => idle().getSweepCount() && idle().getSweepCost(),
  22: () => isBehind(threshold(22)),
  27: () => platform.checkFuncON(Feature.shops) && flagged(27),
};

/** Whether a task is open. Without a rule of a module, the server's flag decides. */
export function isWaiting(subtype: number): boolean {
  const rule = OWN_RULES[subtype] ?? contributions.all('dailyReminders').find(rules => rules[subtype])?.[subtype];
  return safely(`chore ${subtype}`, () => Boolean(rule ? rule() : flagged(subtype)), false);
}

export const modeOf = (system: number): TimedMode | undefined =>
  contributions.all('timedModes').find(modes => modes[system])?.[system];

export const isRunning = (system: number): boolean =>
  safely(`timed mode ${system}`, () => Boolean(modeOf(system)?.running()), false);

export const isAnnounced = (system: number): boolean =>
  safely(`timed mode ${system}`, () => Boolean(modeOf(system)?.isAnnounced?.() ?? true), false);
