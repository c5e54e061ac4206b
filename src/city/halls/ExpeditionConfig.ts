import { App } from '../../core/App';
import type { Tables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { TextRun } from '../../engine';
import { type IconData, icons } from '../../ui';
import { CityTreasureUtil, ExpeditionUtil, systemRed } from './reds';

interface HubRow {
  systemid: number;
  sort: number;
  opentext: number;
  depicttext: number;
  title: string;
  banner: string;
  systitle: number;
  sysdesc: number;
  /** Ids of what the mode can give. */
  reward: string;
  obtain?: number;
}

/** A mode as a hall shows it. */
export interface HubEntry extends Pick<HubRow, 'sort' | 'title' | 'banner' | 'systitle' | 'sysdesc'> {
  sysid: number;
  desc1: TextRun[];
  desc2: TextRun[];
  rewards: IconData[];
  red: number;
  showrank?: boolean;
}

const rewardsOf = ({ reward }: HubRow): IconData[] =>
  icons(
    reward
      .split(';')
      .filter(Boolean)
      .map(id => ({ k: Number(id), v: 0 })),
    { scale: 0.75, isBottom: false },
  );

/** When each function opens, and what the halls list. */
export class ExpeditionConfig {
  static open_base: Tables[string] = {};
  static open_hall: Tables[string] = {};
  static open_time: Tables[string] = {};
  static open_treasure: Tables[string] = {};
  static open_preview: Tables[string] = {};

  /** Where the hall's list stood when a mode was entered. */
  static listV?: number;

  static initConfig({ open_base, open_hall, open_time, open_treasure, open_preview }: Tables): void {
    Object.assign(ExpeditionConfig, { open_base, open_hall, open_time, open_treasure, open_preview });
  }

  static getDragonList(): HubEntry[] {
    return ExpeditionConfig.#entries(ExpeditionConfig.open_hall, ExpeditionUtil.getHallSysRed);
  }

  static getLimitActList(): HubEntry[] {
    return ExpeditionConfig.#entries(ExpeditionConfig.open_time, systemRed, ({ obtain }) => ({
      showrank: Boolean(obtain),
    }));
  }

  static getCityTreasureActList(): HubEntry[] {
    return ExpeditionConfig.#entries(ExpeditionConfig.open_treasure, CityTreasureUtil.getCityTreasureSysRed);
  }

  /** Hidden systems are left out; locked ones are listed. */
  static #entries(
    table: Tables[string] = {},
    redOf: (system: number) => number,
    more: (row: HubRow) => Partial<HubEntry> = () => ({}),
  ): HubEntry[] {
    const known = (Object.values(table) as HubRow[]).filter(({ systemid }) => {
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
