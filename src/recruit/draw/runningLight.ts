import type { Scope } from '../../core/scope';

/** Time at each prize at full speed, and by how much each of the last `SLOW_STEPS` takes longer, in ms. */
const FULL_SPEED = 60;
const SLOWDOWN = 40;
const SLOW_STEPS = 7;
/** How long the light rests on the prize before `done` is called. */
const REST = 500;

interface Step {
  /** Number of the prize that lights up, starting at 1, and the time in ms. */
  slot: number;
  at: number;
}

/** Returns the steps of a light on a ring of prizes: one or two full rounds, then it slows down until the target. */
export function runningLight(slots: number, target: number): { steps: Step[]; end: number } {
  if (target < 1 || target > slots) return { steps: [], end: 0 };
  const steps: Step[] = [];
  let at = 0;
  const rounds = target < SLOW_STEPS ? 2 : 1;
  for (let step = 0; step < rounds * slots; step++, at += FULL_SPEED) steps.push({ slot: (step % slots) + 1, at });
  let pause = FULL_SPEED;
  for (let slot = 1; slot <= target; slot++, at += pause) {
    steps.push({ slot, at });
    pause += SLOWDOWN * Math.max(0, SLOW_STEPS - (target - slot));
  }
  return { steps, end: steps.at(-1)!.at + REST };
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
  run.add(done);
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
