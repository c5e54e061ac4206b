import type { Scope } from '../../core/scope';

/** How long the light stays at a prize at full speed. */
const STEP_MS = 60;
/** Each of the last `SLOW_STEPS` takes longer than the one before: first by 40 ms, then by 80 ms, and so on. */
const SLOWDOWN_MS = 40;
const SLOW_STEPS = 7;
/** How long the light rests on the prize before `done` is called. */
const REST_MS = 500;

interface Step {
  /** Number of the prize that lights up, from 1. */
  slot: number;
  /** Time since the start, in ms. */
  at: number;
}

/** Returns the steps of a light on a ring of prizes: one or two full rounds, then it slows down until the target. */
export function runningLight(slots: number, target: number): { steps: Step[]; end: number } {
  if (target < 1 || target > slots) return { steps: [], end: 0 };
  const steps: Step[] = [];
  let at = 0;
  const rounds = target < SLOW_STEPS ? 2 : 1;
  for (let step = 0; step < rounds * slots; step++, at += STEP_MS) steps.push({ slot: (step % slots) + 1, at });
  let pause = STEP_MS;
  for (let slot = 1; slot <= target; slot++, at += pause) {
    steps.push({ slot, at });
    pause += SLOWDOWN_MS * Math.max(0, SLOW_STEPS - (target - slot));
  }
  return { steps, end: steps.at(-1)!.at + REST_MS };
}

interface Run {
  slots: number;
  target: number;
  /** Steps to use instead of the usual ones. */
  route?: ReturnType<typeof runningLight>;
  /** Called for each step. `stays` is true for the last one. */
  light: (slot: number, stays: boolean) => void;
  /** Called once at the end, also if the screen closes earlier, so that the prize is always shown. */
  done: () => void;
}

/** Starts the light. Returns a function that skips the rest. */
export function runLight(scope: Scope, { slots, target, route, light, done }: Run): () => void {
  const { steps, end } = route ?? runningLight(slots, target);
  const run = scope.child();
  run.onEnd(done);
  // A single tween for all steps, because each waiting tween costs time in every frame.
  const chain = run.tween({});
  let waited = 0;
  const waitUntil = (at: number) => {
    if (at > waited) chain.wait(at - waited);
    waited = at;
  };
  for (const step of steps) {
    waitUntil(step.at);
    chain.call(() => light(step.slot, step === steps.at(-1)));
  }
  waitUntil(end);
  chain.call(() => run.clear());
  return () => run.clear();
}
