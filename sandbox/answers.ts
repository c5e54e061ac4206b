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

/** What the server's console does to a player on request; words after the name are its arguments. */
export type Commands = Record<string, { help: string; run: (player: Player, ...args: string[]) => void }>;

/** What a module's file in this folder offers. */
interface StandIn {
  answers?: Answers;
  commands?: Commands;
  /** What views are opened with where they need it, by their ids: arguments as written on the page's console. */
  openings?: Record<number, string>;
}

async function standIns(): Promise<StandIn[]> {
  const files = (await readdir(import.meta.dirname)).filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'));
  return Promise.all(files.map(file => import(pathToFileURL(`${import.meta.dirname}/${file}`).href)));
}

export const loadAnswers = async (): Promise<Answers> =>
  Object.assign({}, ...(await standIns()).map(({ answers }) => answers));

export const loadCommands = async (): Promise<Commands> =>
  Object.assign({}, ...(await standIns()).map(({ commands }) => commands));

export const loadOpenings = async (): Promise<Record<number, string>> =>
  Object.assign({}, ...(await standIns()).map(({ openings }) => openings));

/**
 * Splits an answer into state and body. What nobody answers succeeds with nothing; an answer that breaks is refused, so
 * that the client goes on and the console says why.
 */
export function reply(answers: Answers, type: number, body: unknown, player: Player): { state: number; body: object } {
  try {
    const { state = 200, ...rest } = (answers[type]?.(body ?? {}, player) ?? {}) as { state?: number };
    return { state, body: rest };
  } catch (error) {
    console.error(`answer to ${type}:`, error);
    return { state: 500, body: {} };
  }
}
