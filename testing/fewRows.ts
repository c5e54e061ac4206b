import { GameData, type RowOf, type Tables } from '../src/core/GameData';

type FewRows = { [Name in keyof Tables]?: Record<PropertyKey, Partial<RowOf<Name>>> };

/** Declares tables with only the rows and columns that a test needs. */
export const fewRows = (tables: FewRows): Tables => tables as Tables;

/** Replaces tables of the game. */
export const overrideRows = (tables: FewRows): void => void Object.assign(GameData.config, tables);
