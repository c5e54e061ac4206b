import { contributions } from '../../core/contributions';
import type { EventName } from '../../core/EventMgr';
import { GameData } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';

/** Returns 1 if the system is open and its red dot is lit, otherwise 0. */
export const systemRed = (system: number): number =>
  Number(GameUtils.systemCanOpen(system, false) && contributions.isRed(system));

const anyRed = (systems: readonly number[]): number => Number(systems.some(systemRed));

/** The war of legions, whose red dot is in the legion. */
const LEGION_WAR = 37;

/** Returns the systems whose red dots appear in a hall: the given ones, and all others with an entry there. */
const withEntries = (given: readonly number[], hall: 'open_hall' | 'open_treasure' | 'open_time'): number[] => {
  const entries = Object.values(GameData.config[hall] ?? {}).map(({ systemid }) => systemid);
  return [...new Set([...given, ...entries.filter(system => system !== LEGION_WAR)])];
};
const without = (systems: readonly number[], excluded: readonly number[]) =>
  systems.filter(each => !excluded.includes(each));

const HALL = 24;
/** Systems whose red dots appear only in the expedition hall, not on its building. */
const ONLY_IN_HALL = [71, 19];
const inHall = () => withEntries([15, 23, 38, 25, 66, 70, 74, 76, ...ONLY_IN_HALL], 'open_hall');

export class ExpeditionUtil {
  /** Scroll position of the hall's list, for the return from a mode. */
  static ExpeditionHallSv = 0;

  /** Returns 1 if a mode, or the hall itself, has a red dot, otherwise 0. */
  static getHallSysRed(system: number): number {
    if (system === HALL) return GameUtils.systemCanOpen(HALL, false) ? anyRed(without(inHall(), ONLY_IN_HALL)) : 0;
    return inHall().includes(system) ? systemRed(system) : 0;
  }

  static getSysIdByViewId(view: number): number | undefined {
    return view === 40002 ? HALL : undefined;
  }
}

const ONLY_IN_TREASURY = [52, 68];
const inTreasury = () => withEntries([36, 26, 46, 49, 62, ...ONLY_IN_TREASURY], 'open_treasure');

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
  /** Scroll position of the hall's list, for the return from a mode. */
  static CityTreasureSv = 0;

  static getCityTreasureSysRed(system: number): number {
    return inTreasury().includes(system) ? systemRed(system) : 0;
  }

  static getSysIdByViewId(view: number): number | undefined {
    return SYSTEM_OF_VIEW[view];
  }

  /** Returns 1 if the treasury's building has a red dot, otherwise 0. */
  static getRedPoint(): number {
    return anyRed(without(inTreasury(), ONLY_IN_TREASURY));
  }
}

/** Returns the systems of timed modes. */
export const limited = () => withEntries([9, 19, 41, 43, 50, 64], 'open_time');

/** Returns the events after which a red dot of a hall may have changed. */
export const hallEvents = (): EventName[] => contributions.redEvents([...inHall(), ...inTreasury(), ...limited()]);
