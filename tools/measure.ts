/** Two ways to the same picture. */
export interface Sides {
  ours(): void;
  plain(): void;
  /** Runs before each measurement, outside of it. */
  before?(): void;
}

/** A figure that is taken in a page. */
export interface PageBench {
  name: string;
  /** How many times as long ours may take. */
  limit: number;
  /** How often a side runs in one round; more even out what the machine does besides. */
  calls?: number;
  prepare(): Promise<Sides>;
}

const ROUNDS = 40;
/** The first ones compile code and shaders. */
const WARM_UP = 8;
/** Lets the browser clear up between rounds. */
const REST_MS = 15;

const median = (values: number[]): number => values.sort((a, b) => a - b)[values.length >> 1]!;

/** Waits until the card has drawn all that it was given, so that no side pays for the other. */
function drain(): void {
  for (const canvas of document.querySelectorAll('canvas')) {
    const gl = canvas.getContext('webgl2');
    gl?.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
  }
}

/** Runs both sides in turn; answers how many times as long ours takes. */
export async function measure({ prepare, calls = 100 }: PageBench): Promise<number> {
  const sides = await prepare();
  const times = { ours: [] as number[], plain: [] as number[] };
  for (let round = 0; round < ROUNDS + WARM_UP; round++) {
    const order = round % 2 ? (['ours', 'plain'] as const) : (['plain', 'ours'] as const);
    for (const side of order) {
      sides.before?.();
      await new Promise(rested => setTimeout(rested, REST_MS));
      drain();
      const start = performance.now();
      for (let i = 0; i < calls; i++) sides[side]();
      if (round >= WARM_UP) times[side].push(performance.now() - start);
    }
  }
  return median(times.ours) / median(times.plain);
}
