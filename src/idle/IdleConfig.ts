import { type RowOf, type SettingName, type Tables, withTables } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';
import type { KV } from '../core/kv';
import { sweepEvent } from './contributions';

export interface StageRow {
  id: number;
  chapterid: number;
  /** Level at which the player may challenge the stage. */
  openlv: number;
  /** Groups of enemies that appear on the idle battlefield, with their weights. */
  npcs: string;
  /** Id of the enemy line-up that defends the stage. */
  monsters: number;
  /** Income per minute. */
  income: string;
  reward?: string;
  /** Id in `drop_base` of the items that enemies drop on the idle battlefield. */
  drop: number;
}

export type ChapterRow = RowOf<'dragon_chapter'>;

export type StageTaskRow = RowOf<'dragon_task'>;

export type OnlineGiftRow = RowOf<'dragon_online'>;

/** Ids of enemies by place in the line-up, from 1 to 6. */
export type NpcLineUp = Record<number, number>;

const PLACES = [1, 2, 3, 4, 5, 6];
/** Value of `npc` in a group whose enemies are drawn at random from its `library`. */
const RANDOM_GROUP = '-1';

const numbers = (text: unknown, separator: string): number[] =>
  String(text ?? '')
    .split(separator)
    .map(Number);

/** Removes a random entry and returns it. */
const takeRandom = (from: number[]): number | undefined => from.splice(Math.floor(Math.random() * from.length), 1)[0];

/** Returns the price of the n-th purchase: none for 0, and the last price after the end of the list. */
const priceOf = (prices: readonly KV[], n: number, priceCount = prices.length): KV[] =>
  n > 0 ? prices.slice(Math.min(n, priceCount) - 1, Math.min(n, priceCount)) : [];

/** Tables of the campaign. */
export class IdleConfig extends withTables('dragon_init', 'npc_group') {
  static dragon_base: Record<number, StageRow> = {};
  static dragon_chapter: Record<number, ChapterRow> = {};
  static dragon_task: Record<number, StageTaskRow> = {};
  static dragon_online: Record<number, OnlineGiftRow> = {};

  /** Stages by chapter, in order. */
  static chapters: Record<number, StageRow[]> = {};
  /** How many minutes of income the carriage can hold, without the VIP bonus. */
  static toplimit = 0;
  /** How many regular sweeps per day can be paid for, and their prices in order. */
  static mopTime = 0;
  static price: KV[] = [];
  /** Shares of the capacity at which the carriage changes its look. */
  static car: number[] = [];
  /** Minimum and maximum number of seconds between two waves. */
  static wavesTime: number[] = [];
  /** How many seconds the squads take to return to their places after a wave. */
  static cameraTime = 0;
  /** Minutes of income after which the carriage glitters. */
  static effectOpen = 0;
  /** Level of the player from which there are gifts for time online. */
  static onlineLv = 0;
  static #lastStage = 0;

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    IdleConfig.dragon_base = tables['dragon_base'] ?? {};
    IdleConfig.dragon_chapter = tables['dragon_chapter'] ?? {};
    IdleConfig.dragon_task = tables['dragon_task'] ?? {};
    IdleConfig.dragon_online = tables['dragon_online'] ?? {};
    const text = (key: SettingName<'dragon_init'>) => String(IdleConfig.dragon_init[key]?.value ?? '');
    Object.assign(IdleConfig, {
      toplimit: Number(text('toplimit')),
      mopTime: Number(text('mopTime')),
      price: GameUtils.str2kv(text('price')),
      car: numbers(text('car'), ','),
      wavesTime: numbers(text('wavesTime'), ','),
      cameraTime: Number(text('cameraTime')),
      effectOpen: Number(text('effectOpen')),
      onlineLv: Number(text('onlineLv')),
    });
    IdleConfig.chapters = {};
    for (const row of Object.values(IdleConfig.dragon_base)) {
      IdleConfig.chapters[row.chapterid] ??= [];
      IdleConfig.chapters[row.chapterid]!.push(row);
      IdleConfig.#lastStage = row.id;
    }
  }

  /** Returns a stage. If the server has more stages than these tables, returns the last known one. */
  static stage(id: number): StageRow | undefined {
    return IdleConfig.dragon_base[Math.min(id, IdleConfig.#lastStage)];
  }

  /** Whether the stage is missing in these tables. */
  static isBeyond(id: number): boolean {
    return id > IdleConfig.#lastStage;
  }

  static getSweepCost(n: number): KV[] {
    return priceOf(IdleConfig.price, n, IdleConfig.mopTime);
  }

  static getActivitySweepCost(n: number): KV[] {
    return priceOf(sweepEvent()?.price ?? [], n);
  }

  /** Returns the line-up of an enemy group, which may be drawn at random. */
  static getMonster(group: number): NpcLineUp | undefined {
    const row = IdleConfig.npc_group[group];
    if (!row) return undefined;
    const lineUp: NpcLineUp = {};
    if (String(row.npc) !== RANDOM_GROUP) {
      for (const [index, id] of numbers(row.npc, ';').entries()) if (id) lineUp[index + 1] = id;
      return lineUp;
    }
    const [candidates, places] = [numbers(row.library, ';').filter(Boolean), [...PLACES]];
    for (let i = 0; i < row.number && candidates.length && places.length; i++)
      lineUp[takeRandom(places)!] = takeRandom(candidates)!;
    return lineUp;
  }

  /** Returns the next enemies on a stage's idle battlefield, drawn by weight. */
  static getNpcs(stage: number): NpcLineUp | undefined {
    const groups = GameUtils.str2kv(IdleConfig.dragon_base[stage]?.npcs, ';', ',');
    const total = groups.reduce((sum, { v }) => sum + v, 0);
    if (!(total > 0)) return undefined;
    let left = Math.ceil((1 - Math.random()) * total);
    const drawn = groups.find(({ v }) => {
      left -= v;
      return left <= 0;
    });
    return drawn && IdleConfig.getMonster(drawn.k);
  }
}
