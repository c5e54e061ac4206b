import type { GameCfg } from '../start/types';
import type { BuiltTables } from '../tables.gen';

/** Configuration tables by name. Each maps ids to rows. */
export interface Tables extends BuiltTables {
  /** How many targets a skill hits. Only real servers provide this table. */
  skill_target?: Record<string, { number: number }>;
}

export type TableOf<Name extends keyof Tables> = NonNullable<Tables[Name]>;
/** A row of a table, `RowOf<'hero_base'>`, or a row of any of several tables. */
export type RowOf<Name extends keyof Tables> = Name extends unknown ? TableOf<Name>[keyof TableOf<Name>] : never;

type ColumnOf<Row, Name> = Row extends unknown ? (Name extends keyof Row ? Row[Name] : never) : never;
/** A row that may come from any of several tables: all their columns are optional. */
export type AnyOf<Row> = { [Name in Row extends unknown ? keyof Row : never]?: ColumnOf<Row, Name> };

/** A table cell. Servers may send a list with a single entry as a number. */
export type Cell = string | number;

type SettingsTable = keyof Tables & `${string}_init`;
export type SettingName<Name extends SettingsTable> = keyof TableOf<Name>;

/** Global data that outlives a login. */
export class GameData {
  static gameCfg: GameCfg;
  static config: Tables = {};
  /** Whether the data of the current login is complete. */
  static readyNotify = false;
}

/** Returns a module setting, as in `setting('hero_init', 'capacity')`, or an empty string if it is missing. */
export function setting<Name extends SettingsTable>(table: Name, name: SettingName<Name>): string {
  const settings = GameData.config[table] as Record<PropertyKey, { value?: unknown }> | undefined;
  return String(settings?.[name]?.value ?? '');
}

type RenamedTables = Record<string, keyof Tables>;
/** Tables by the names of the fields that hold them. */
type TableFields<One> = { [Name in Extract<One, keyof Tables>]: TableOf<Name> } & ([Exclude<One, string>] extends [
  never,
]
  ? unknown
  : { -readonly [Field in keyof Exclude<One, string>]: TableOf<Extract<Exclude<One, string>[Field], keyof Tables>> });

/**
 * Returns a base class for a module's configuration, with a static field for each table. The field has the name of the
 * table, or its own as in `{ heroes: 'hero_base' }`.
 */
export function withTables<const All extends readonly (keyof Tables | RenamedTables)[]>(...names: All) {
  const fields = names.flatMap((name): [string, keyof Tables][] =>
    typeof name === 'string' ? [[name, name]] : Object.entries(name),
  );
  class ConfigWithTables {
    static initConfig(tables: Tables): void {
      for (const [field, name] of fields) Object.assign(this, { [field]: tables[name] ?? {} });
    }
  }
  ConfigWithTables.initConfig({});
  return ConfigWithTables as typeof ConfigWithTables & TableFields<All[number]>;
}
