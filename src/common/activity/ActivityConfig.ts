import type { Tables } from '../../core/GameData';

/** A version of an activity. */
export interface ActivityRow {
  id: number;
  ver: number;
  /** 1 if the activity is open only while the channel allows payments. */
  switch: number;
  /** Minimum level of the player, and the day after the server's opening from which the activity is open. */
  unlocklv: number;
  openday: number;
  icon: string;
  name: string;
  /** Whether the icon in the city is highlighted; 0 or empty for no. */
  special: string | number;
  describe: string;
  banner: string;
  /** Further parameters, separated by semicolons. */
  otherparam: string | number;
}

/** An icon in the city, and the activities it opens. */
export interface EntranceRow {
  id: number;
  /** Part of the city that has the icon. */
  position: number;
  /** One of `EntranceType`, or the type of a special window. */
  type: number;
  /** Ids of the activities in the order of their tabs. */
  activity: string | number;
  sortid: number;
  unlocklv: number;
  openday: number;
  icon: string;
  name: string;
  /** Id of the activity whose version selects one of several icons and names. */
  influence: string | number;
}

export class ActivityConfig {
  static base: Record<string, ActivityRow> = {};
  static entrance: Record<string, EntranceRow> = {};
  /** Rows by activity and version. */
  static #versions = new Map<string, ActivityRow>();
  /** Entrances by activity. */
  static #entranceOf = new Map<string, EntranceRow>();

  static initConfig({ activity_base = {}, activity_entrance = {} }: Tables): void {
    ActivityConfig.base = activity_base;
    ActivityConfig.entrance = activity_entrance;
    // If several rows have the same version, the first one counts.
    const rows = Object.values(ActivityConfig.base).reverse();
    ActivityConfig.#versions = new Map(rows.map(row => [`${Number(row.id)} ${Number(row.ver)}`, row]));
    ActivityConfig.#entranceOf.clear();
    for (const row of Object.values(ActivityConfig.entrance)) {
      for (const id of activityIds(row))
        if (!ActivityConfig.#entranceOf.has(id)) ActivityConfig.#entranceOf.set(id, row);
    }
  }

  static getActMsg(id: number, version: number): ActivityRow | undefined {
    return ActivityConfig.#versions.get(`${id} ${Number(version)}`);
  }

  /** Returns the entrance of an activity. If several list it, the one with the smallest key counts. */
  static getEntranceMsg(id: number): EntranceRow | undefined {
    return ActivityConfig.#entranceOf.get(String(id));
  }

  static getenreanceDataMsg(entrance: number): EntranceRow | undefined {
    return ActivityConfig.entrance[entrance];
  }

  /** Returns the activities of an entrance in the order of their tabs. */
  static activitiesOf(entrance: EntranceRow | undefined): number[] {
    return entrance ? activityIds(entrance).map(Number) : [];
  }
}

/** Returns the ids in the activity column. Anything else in it is skipped. */
const activityIds = (row: EntranceRow): string[] =>
  String(row.activity)
    .split(';')
    .filter(piece => piece && String(Number(piece)) === piece);
