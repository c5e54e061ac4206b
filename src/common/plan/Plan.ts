import type { Countdown } from '../../core/countdown';
import type { EventName } from '../../core/EventMgr';
import { type KV, pairs } from '../../core/kv';

/** The server's record of a plan. Each plan has a free and a paid reward track. */
export interface PlanRecord {
  exp: number;
  /** Whether the plan is active (`ef`) and open. */
  ef?: number;
  open: number;
  /** 1 if the player has bought the paid track. */
  spe: number;
  ver: number;
  /** Steps whose rewards have been claimed, on the free and on the paid track. */
  bget: number[];
  sget: number[];
}

/** A step of the plan. Its index starts at 1. */
export interface PlanStep {
  index: number;
  exp: number;
  /** Reward of the free track, and rewards of the paid track. */
  reward?: KV;
  added: KV[];
}

interface StepRow {
  exp: number | string;
  reward?: string;
  added?: string;
}

interface VersionRow {
  /** Product id of the paid track. */
  pid: string;
  /** Experience of the steps with great rewards. */
  preview: string;
  /** All rewards of the paid track, and those given immediately. */
  reward: string;
  show: string;
}

/** Parameters that differ between plans. */
interface PlanRules {
  steps: () => Record<string, StepRow> | undefined;
  versions: () => Record<number, VersionRow> | undefined;
  now: () => PlanRecord | undefined;
  left: () => Countdown;
  changed: EventName;
  /** Claims the rewards of a step, or with -1 all that are claimable. */
  claim: (step: number) => unknown;
  /** View id of the window that sells the paid track. */
  purchaseView: number;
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
    /** Labels of a step's button: more rewards on the paid track, claim, and not reached. */
    states: readonly [more: number, take: number, ahead: number];
    ask: number;
    sale: readonly [title: number, worth: number, atOnce: number];
  };
}

/** Data for the window that sells a paid track. */
export interface PaidTrack {
  readonly bought: boolean;
  readonly product?: string;
  readonly shown?: Pick<VersionRow, 'reward' | 'show'>;
  /** How long it is sold, if only for a time. */
  readonly left?: Countdown;
  /** Whether the time is over, so that a purchase would be worthless. */
  readonly isOver: boolean;
  readonly rules: Pick<PlanRules, 'changed'> & { texts: Pick<PlanRules['texts'], 'sale'> };
}

type Track = 'bget' | 'sget';

/** Rewards for reaching steps, on a free and on a paid track. */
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

  /** Whether the time is over, even if the server has not reported it yet. */
  get isOver(): boolean {
    return this.left.hasRunOut;
  }

  /** The rewards shown are always those of the first version, whichever is sold. */
  get shown(): VersionRow | undefined {
    return this.rules.versions()?.[1];
  }

  get product(): string | undefined {
    return this.rules.versions()?.[this.now.ver]?.pid;
  }

  isReached({ exp }: PlanStep): boolean {
    return this.now.exp >= exp;
  }

  isTaken({ index }: PlanStep, track: Track): boolean {
    return this.now[track].includes(index);
  }

  /** Whether a step has unclaimed rewards. Those of the paid track count only if it was bought. */
  isWaiting(step: PlanStep): boolean {
    if (!this.isReached(step)) return false;
    return !this.isTaken(step, 'bget') || (this.bought && step.added.length > 0 && !this.isTaken(step, 'sget'));
  }

  get red(): boolean {
    return this.runs && this.steps.some(step => this.isWaiting(step));
  }

  /** The next step with a great reward, or the last such step. */
  get great(): PlanStep | undefined {
    const great = String(this.shown?.preview ?? '')
      .split(';')
      .map(Number);
    const next = great.find(needed => needed > this.now.exp) ?? great.at(-1);
    return this.steps.find(({ exp }) => exp === next);
  }
}
