import { GameData, type RowOf, type Tables } from '../src/core/GameData';

type FewRows = { [Name in keyof Tables]?: Record<PropertyKey, Partial<RowOf<Name>>> };

/** Tables with no more rows and columns than a test needs. */
export const fewRows = (tables: FewRows): Tables => tables as Tables;

/** Puts such tables in the place of the game's own. */
export const overrideRows = (tables: FewRows): void => void Object.assign(GameData.config, tables);
