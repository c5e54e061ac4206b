import type { EventName } from '../../core/EventMgr';
import { GameUtils } from '../../core/GameUtils';
import { handIns } from '../../core/handin';

/** Modes hand in their own dots by system; a closed one shows none. */
export const systemRed = (system: number): number =>
  Number(GameUtils.systemCanOpen(system, false) && handIns.isRed(system));

const firstRed = (systems: readonly number[]): number => Number(systems.some(systemRed));

const HALL = 24;
/** Modes whose dots show in the expedition hall; those on its building come first. */
const ON_HALL = [15, 23, 38, 25, 66, 70, 74, 76];
const IN_HALL = [...ON_HALL, 71, 19];

export class ExpeditionUtil {
  /** Where the hall's list stands, for the way back from a mode. */
  static ExpeditionHallSv = 0;

  static getHallSysRed(system: number): number {
    if (system === HALL) return GameUtils.systemCanOpen(HALL, false) ? firstRed(ON_HALL) : 0;
    return IN_HALL.includes(system) ? systemRed(system) : 0;
  }

  static getSysIdByViewId(view: number): number | undefined {
    return view === 40002 ? HALL : undefined;
  }
}

const ON_TREASURY = [36, 26, 46, 49, 62];
const IN_TREASURY = [...ON_TREASURY, 52, 68];

const SYSTEM_OF_VIEW: Record<number, number> = {
  44002: 13,
  43200: 36,
  45900: 46,
  46301: 49,
  46302: 49,
  47400: 52,
  48500: 62,
};

export class CityTreasureUtil {
  static CityTreasureSv = 0;

  static getCityTreasureSysRed(system: number): number {
    return IN_TREASURY.includes(system) ? systemRed(system) : 0;
  }

  static getSysIdByViewId(view: number): number | undefined {
    return SYSTEM_OF_VIEW[view];
  }

  static getRedPoint(): number {
    return firstRed(ON_TREASURY);
  }
}

/** Timed modes, in the order in which they call. */
export const LIMITED = [9, 19, 41, 43, 50, 64];

/** Events after which a hall's dots may have changed. */
export const hallEvents = (): EventName[] => handIns.redEvents([...IN_HALL, ...IN_TREASURY, ...LIMITED]);
