import { readdir } from 'node:fs/promises';
import { pathToFileURL } from 'node:url';
import type { startRecord } from './player';

/** One player's side of the game server, in memory. */
export interface Player {
  record: ReturnType<typeof startRecord>;
  /** The ledger: how many of each item id. */
  holdings: Map<number, number>;
  /** What a module's answers keep for themselves. */
  state: Record<string, any>;
  push(type: number, body: object, state?: number): void;
}

/** A reply's body; with a `state` it is a refusal. */
export type Answer = (body: any, player: Player) => object | undefined;

export type Answers = Record<number, Answer>;

/** Which member of the item-change push tells of which ids. */
export const kinds = [
  { from: 0, to: 999, member: 'ur' },
  { from: 30_001, to: 39_998, member: 'ui' },
  { from: 40_001, to: 44_999, member: 'ue' },
  { from: 72_001, to: 73_999, member: 'uwf' },
  { from: 77_001, to: 78_999, member: 'usf' },
];

/** Gathers the answers of every file in this folder. */
export async function loadAnswers(): Promise<Answers> {
  const all: Answers = {};
  for (const file of await readdir(import.meta.dirname)) {
    if (!file.endsWith('.ts') || file.endsWith('.test.ts')) continue;
    const module = await import(pathToFileURL(`${import.meta.dirname}/${file}`).href);
    Object.assign(all, module.answers);
  }
  return all;
}

/** Splits an answer into state and body; what nobody answers succeeds with nothing. */
export function reply(answers: Answers, type: number, body: unknown, player: Player): { state: number; body: object } {
  const { state = 200, ...rest } = (answers[type]?.(body ?? {}, player) ?? {}) as { state?: number };
  return { state, body: rest };
}
