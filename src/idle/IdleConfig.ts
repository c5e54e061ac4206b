import { type RowOf, type SettingName, type Tables, withTables } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';
import type { KV } from '../core/kv';
import { sweepEvent } from './contributions';

export interface StageRow {
  id: number;
  chapterid: number;
  /** Level at which the player may challenge it. */
  openlv: number;
  /** Who comes along the road: groups with their weights. */
  npcs: string;
  /** Who holds the stage. */
  monsters: number;
  /** What a minute brings. */
  income: string;
  reward?: string;
  drop: number;
}

export type ChapterRow = RowOf<'dragon_chapter'>;

export type StageTaskRow = RowOf<'dragon_task'>;

export type OnlineGiftRow = RowOf<'dragon_online'>;

/** Who stands where. */
export type NpcLineUp = Record<number, number>;

const PLACES = [1, 2, 3, 4, 5, 6];
const RANDOM = '-1';

const numbers = (text: unknown, separator: string): number[] =>
  String(text ?? '')
    .split(separator)
    .map(Number);

/** Takes one of them out, by chance. */
const draw = (from: number[]): number | undefined => from.splice(Math.floor(Math.random() * from.length), 1)[0];

/** What the n-th costs; nothing before the first, and from the end of the list on the last price. */
const priceOf = (prices: readonly KV[], n: number, last = prices.length): KV[] =>
  n > 0 ? prices.slice(Math.min(n, last) - 1, Math.min(n, last)) : [];

/** The campaign's tables. */
export class IdleConfig extends withTables('dragon_init', 'npc_group') {
  static dragon_base: Record<number, StageRow> = {};
  static dragon_chapter: Record<number, ChapterRow> = {};
  static dragon_task: Record<number, StageTaskRow> = {};
  static dragon_online: Record<number, OnlineGiftRow> = {};

  /** Stages by chapter, in their order. */
  static chapters: Record<number, StageRow[]> = {};
  /** Minutes that the carriage holds, without what a rank adds. */
  static toplimit = 0;
  static mopTime = 0;
  static price: KV[] = [];
  /** How full the carriage is when it changes its looks. */
  static car: number[] = [];
  /** Seconds from one wave to the next, at least and at most. */
  static wavesTime: number[] = [];
  static cameraTime = 0;
  /** Minutes after which the carriage overflows. */
  static effectOpen = 0;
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

  /** A stage; a server that is ahead of these tables has the player stand at the last one known. */
  static stage(id: number): StageRow | undefined {
    return IdleConfig.dragon_base[Math.min(id, IdleConfig.#lastStage)];
  }

  /** Whether there is no such stage yet. */
  static isBeyond(id: number): boolean {
    return id > IdleConfig.#lastStage;
  }

  static getSweepCost(n: number): KV[] {
    return priceOf(IdleConfig.price, n, IdleConfig.mopTime);
  }

  static getActivitySweepCost(n: number): KV[] {
    return priceOf(sweepEvent()?.price ?? [], n);
  }

  /** The line-up of a group of the tables. */
  static getMonster(group: number): NpcLineUp | undefined {
    const row = IdleConfig.npc_group[group];
    if (!row) return undefined;
    const lineUp: NpcLineUp = {};
    if (String(row.npc) !== RANDOM) {
      for (const [index, id] of numbers(row.npc, ';').entries()) if (id) lineUp[index + 1] = id;
      return lineUp;
    }
    const [candidates, places] = [numbers(row.library, ';'), [...PLACES]];
    for (let i = 0; i < row.number && candidates.length && places.length; i++)
      lineUp[draw(places)!] = draw(candidates)!;
    return lineUp;
  }

  /** Who comes along a stage's road next. */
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
