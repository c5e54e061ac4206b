import { GameUtils } from '../core/GameUtils';
import { type KV, pairs } from '../core/kv';
import { ROWS_PER_STAGE } from './growth/turnover/refund';
import type { Practice } from './Hero';
import { HeroConfig } from './HeroConfig';

/** Phase of a stage: six steps (`train`), then a breakthrough (`advance`). `max`: all stages are complete. */
export type Phase = 'train' | 'advance' | 'max';

interface Row {
  item: string;
  attr: string;
  /** Sum of the potentials that the stage requires, and the progress that its breakthrough requires. */
  openlimit: number;
  breaklimit: number;
}

const rows = (): [number, Row][] =>
  Object.entries(HeroConfig.hero_practice).map(([key, row]) => [Number(key), row as Row]);
const isBreakthrough = (key: number): boolean => key % ROWS_PER_STAGE === 0;

/** Returns how far a general's practice has come. */
export function practiceStateOf({ pl = 0, ps = 0 }: Practice = {}) {
  const steps = HeroConfig.hero_practice;
  const last = Object.keys(steps).length;
  const phase: Phase = last <= ROWS_PER_STAGE * ps ? 'max' : pl > 0 && isBreakthrough(pl + 1) ? 'advance' : 'train';
  const done = pl + ROWS_PER_STAGE * ps;
  return {
    phase,
    /** Number of completed rows of the table. */
    done,
    step: pl,
    stage: ps,
    /** Row with the requirements of the stage. */
    stageRow: (steps[ROWS_PER_STAGE * (phase === 'max' ? ps : ps + 1)] ?? steps[last]) as Row,
    next: steps[done + 1] as Row | undefined,
  };
}

export type PracticeState = ReturnType<typeof practiceStateOf>;

/** Returns the cost of the next step. A breakthrough has several prices to choose from. */
export const practiceCost = ({ phase, next }: PracticeState, option: number): KV[] =>
  pairs(phase === 'advance' ? next?.item.split('|')[option] : next?.item);

const sum = (found: [number, Row][]): KV[] =>
  GameUtils.mergekvs(
    [],
    found.flatMap(([, { attr }]) => pairs(attr)),
  );

/**
 * Returns the total attributes now and after the next step. Steps and breakthroughs are added up separately. When no
 * row is left, `current` has the total of all steps instead, and `after` that of all breakthroughs.
 */
export function practiceGains({ phase, done, next }: PracticeState): { current: KV[]; after: KV[] } {
  const completed = rows().filter(([key]) => key <= done);
  const steps = sum(completed.filter(([key]) => !isBreakthrough(key)));
  const breakthroughs = sum(completed.filter(([key]) => isBreakthrough(key)));
  if (phase === 'max') return { current: steps, after: breakthroughs };
  const current = phase === 'advance' ? breakthroughs : steps;
  return { current, after: GameUtils.mergekvs(current, pairs(next?.attr)) };
}
