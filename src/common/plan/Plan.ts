import type { Countdown } from '../../core/countdown';
import type { EventName } from '../../core/EventMgr';
import { type KV, pairs } from '../../core/kv';

/** What the server says of a plan. */
export interface PlanRecord {
  exp: number;
  /** It is in force, and open. */
  ef?: number;
  open: number;
  /** 1 once the second line is bought. */
  spe: number;
  ver: number;
  /** Steps taken, of each line. */
  bget: number[];
  sget: number[];
}

/** A step of the way. Steps are known by their place, from 1. */
export interface PlanStep {
  index: number;
  exp: number;
  reward?: KV;
  added: KV[];
}

interface StepRow {
  exp: number | string;
  reward?: string;
  added?: string;
}

interface VersionRow {
  /** The product that buys the second line. */
  pid: string;
  /** The great steps, by what they ask for. */
  preview: string;
  /** What the second line brings in all, and at once. */
  reward: string;
  show: string;
}

/** What sets one plan apart from all others. */
interface PlanRules {
  steps: () => Record<string, StepRow> | undefined;
  versions: () => Record<number, VersionRow> | undefined;
  now: () => PlanRecord | undefined;
  left: () => Countdown;
  changed: EventName;
  /** Takes a step's rewards, or with -1 all that wait. */
  claim: (step: number) => unknown;
  /** The window that sells the second line. */
  buys: number;
  texts: {
    title: number;
    help: readonly [title: number, text: number];
    note: number;
    exp: number;
    step: number;
    great: number;
    claimAll: number;
    buy: number;
    bought: number;
    /** On a step's button: what more there is, take, not reached. */
    states: readonly [more: number, take: number, ahead: number];
    ask: number;
    sale: readonly [title: number, worth: number, atOnce: number];
  };
}

/** What the window that sells a second line asks of it. */
export interface SecondLine {
  readonly bought: boolean;
  readonly product?: string;
  readonly shown?: Pick<VersionRow, 'reward' | 'show'>;
  /** Until when it is sold, where nobody else sees to that. */
  readonly left?: Countdown;
  readonly rules: Pick<PlanRules, 'changed'> & { texts: Pick<PlanRules['texts'], 'sale'> };
}

type Line = 'bget' | 'sget';

/** Rewards along a way, of two lines: everybody has the first, and the second is bought. */
export class Plan {
  constructor(readonly rules: PlanRules) {}

  get now(): PlanRecord {
    return this.rules.now() ?? { exp: 0, open: 0, spe: 0, ver: 1, bget: [], sget: [] };
  }

  get steps(): PlanStep[] {
    return Object.values(this.rules.steps() ?? {})
      .sort((a, b) => Number(a.exp) - Number(b.exp))
      .map(({ exp, reward, added }, index) => ({
        index: index + 1,
        exp: Number(exp),
        reward: pairs(reward)[0],
        added: pairs(added),
      }));
  }

  get runs(): boolean {
    return Boolean(this.now.ef && this.now.open !== 0);
  }

  get bought(): boolean {
    return this.now.spe === 1;
  }

  get left(): Countdown {
    return this.rules.left();
  }

  /** The first version is shown, whichever is sold. */
  get shown(): VersionRow | undefined {
    return this.rules.versions()?.[1];
  }

  get product(): string | undefined {
    return this.rules.versions()?.[this.now.ver]?.pid;
  }

  isReached({ exp }: PlanStep): boolean {
    return this.now.exp >= exp;
  }

  isTaken({ index }: PlanStep, line: Line): boolean {
    return this.now[line].includes(index);
  }

  /** Whether a step has something to take: on the second line once that is bought. */
  isWaiting(step: PlanStep): boolean {
    if (!this.isReached(step)) return false;
    return !this.isTaken(step, 'bget') || (this.bought && step.added.length > 0 && !this.isTaken(step, 'sget'));
  }

  get red(): boolean {
    return this.runs && this.steps.some(step => this.isWaiting(step));
  }

  /** The next great step; after the last, that one. */
  get great(): PlanStep | undefined {
    const great = String(this.shown?.preview ?? '')
      .split(';')
      .map(Number);
    const next = great.find(needed => needed > this.now.exp) ?? great.at(-1);
    return this.steps.find(({ exp }) => exp === next);
  }
}
