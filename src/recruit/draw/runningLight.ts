import type { Scope } from '../../core/scope';

/** Milliseconds at a prize at full speed, and by how much longer each of the last ones takes, the nearer the more. */
const FULL_SPEED = 60;
const SLOWER = 40;
const LAST = 7;
/** The light rests on the prize before it is handed over. */
const REST = 500;

interface Step {
  /** The prize that lights up, from 1 on, and when. */
  slot: number;
  at: number;
}

/** The way of a light over a ring of prizes: whole rounds first, then it slows down and stops. */
export function runningLight(slots: number, target: number): { steps: Step[]; end: number } {
  if (target < 1 || target > slots) return { steps: [], end: 0 };
  const steps: Step[] = [];
  let at = 0;
  const rounds = target < LAST ? 2 : 1;
  for (let step = 0; step < rounds * slots; step++, at += FULL_SPEED) steps.push({ slot: (step % slots) + 1, at });
  let pause = FULL_SPEED;
  for (let slot = 1; slot <= target; slot++, at += pause) {
    steps.push({ slot, at });
    pause += SLOWER * Math.max(0, LAST - (target - slot));
  }
  return { steps, end: steps.at(-1)!.at + REST };
}

interface Run {
  slots: number;
  target: number;
  /** Another way of the light than the usual one. */
  way?: ReturnType<typeof runningLight>;
  /** Hears also whether it is there to stay. */
  light: (slot: number, stays: boolean) => void;
  /** Called once, also when the screen closes before the light has stopped: prizes are never lost. */
  done: () => void;
}

/** Lets the light run; answers how to skip the rest. */
export function runLight(scope: Scope, { slots, target, way, light, done }: Run): () => void {
  const { steps, end } = way ?? runningLight(slots, target);
  const run = scope.child();
  run.add(done);
  // One chain for the whole way: what only waits costs time in every frame.
  const chain = run.tween({});
  let passed = 0;
  const until = (at: number) => {
    if (at > passed) chain.wait(at - passed);
    passed = at;
  };
  for (const step of steps) {
    until(step.at);
    chain.call(() => light(step.slot, step === steps.at(-1)));
  }
  until(end);
  chain.call(() => run.clear());
  return () => run.clear();
}
