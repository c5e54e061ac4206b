import { App } from '../../core/App';
import type { RowOf, TableOf, Tables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { TextRun } from '../../engine';
import { type IconData, icons } from '../../ui';
import { CityTreasureUtil, ExpeditionUtil, systemRed } from './reds';

type EntryRow = RowOf<'open_hall'>;
/** A mode as its hall lists it. */
export interface HallEntry extends Pick<EntryRow, 'sort' | 'title' | 'banner' | 'systitle' | 'sysdesc'> {
  sysid: number;
  /** Opening hours of a timed mode, and the description. */
  desc1: TextRun[];
  desc2: TextRun[];
  rewards: IconData[];
  /** 1 for a red dot, otherwise 0. */
  red: number;
  /** Whether the row has a button for the ranking of the mode. */
  showrank?: boolean;
}

const rewardsOf = ({ reward }: EntryRow): IconData[] =>
  icons(
    String(reward)
      .split(';')
      .filter(Boolean)
      .map(id => ({ k: Number(id), v: 0 })),
    { scale: 0.75, isBottom: false },
  );

/** Conditions for opening each function, and entries of the halls. */
export class ExpeditionConfig {
  static open_base: TableOf<'open_base'> = {};
  static open_hall: TableOf<'open_hall'> = {};
  static open_time: TableOf<'open_time'> = {};
  static open_treasure: TableOf<'open_treasure'> = {};
  static open_preview: TableOf<'open_preview'> = {};

  /** Scroll position of the hall's list when the player entered a mode. */
  static listV?: number;

  static initConfig({ open_base, open_hall, open_time, open_treasure, open_preview }: Tables): void {
    Object.assign(ExpeditionConfig, { open_base, open_hall, open_time, open_treasure, open_preview });
  }

  /** Returns the entries of the expedition hall. */
  static getDragonList(): HallEntry[] {
    return ExpeditionConfig.#entries(ExpeditionConfig.open_hall, ExpeditionUtil.getHallSysRed);
  }

  /** Returns the entries of the hall of timed modes. */
  static getLimitActList(): HallEntry[] {
    return ExpeditionConfig.#entries(ExpeditionConfig.open_time, systemRed, ({ obtain }) => ({
      showrank: Boolean(obtain),
    }));
  }

  /** Returns the entries of the treasury. */
  static getCityTreasureActList(): HallEntry[] {
    return ExpeditionConfig.#entries(ExpeditionConfig.open_treasure, CityTreasureUtil.getCityTreasureSysRed);
  }

  /** Returns the entries of a hall. Hidden systems are left out; locked ones are listed. */
  static #entries<Row extends EntryRow>(
    table: Record<string, Row> = {},
    redOf: (system: number) => number,
    more: (row: Row) => Partial<HallEntry> = () => ({}),
  ): HallEntry[] {
    const known = Object.values(table).filter(({ systemid }) => {
      const gate = ExpeditionConfig.open_base[systemid];
      if (!gate) console.warn(`hall: no system ${systemid}`);
      return gate && !GameUtils.systemIsHide(systemid);
    });
    return known
      .map(row => ({
        sysid: row.systemid,
        sort: row.sort,
        desc1: App.tr2(row.opentext),
        desc2: App.tr2(row.depicttext),
        title: row.title,
        banner: row.banner,
        systitle: row.systitle,
        sysdesc: row.sysdesc,
        rewards: rewardsOf(row),
        red: redOf(row.systemid),
        ...more(row),
      }))
      .sort((a, b) => a.sort - b.sort);
  }
}
