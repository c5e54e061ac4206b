/** Two ways to the same picture. */
export interface Sides {
  ours(): void;
  plain(): void;
  /** Runs before each measurement of a side, outside of it. */
  before?(side: 'ours' | 'plain'): void;
}

/** A figure that is taken in a page. */
export interface PageBench {
  name: string;
  /** How many times as long ours may take. */
  limit: number;
  /** The same for the whole way to the finished picture, where that matters beside the game's own work. */
  standing?: number;
  /** How often a side runs in one round; more even out what the machine does besides. */
  calls?: number;
  prepare(): Promise<Sides>;
}

export const FRAME_MS = 1000 / 60;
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

/** How many times as long ours takes as the plain side, and what share of a frame that is: a ratio may stand for microseconds. */
export interface Cost {
  ratio: number;
  ofFrame: number;
}

/** Until the card has its orders, and until it has drawn. */
export interface Costs {
  ordered: Cost;
  drawn: Cost;
}

/** Runs both sides in turn. */
export async function measure({ prepare, calls = 100 }: PageBench): Promise<Costs> {
  const sides = await prepare();
  const ordered = { ours: [] as number[], plain: [] as number[] };
  const drawn = { ours: [] as number[], plain: [] as number[] };
  for (let round = 0; round < ROUNDS + WARM_UP; round++) {
    const order = round % 2 ? (['ours', 'plain'] as const) : (['plain', 'ours'] as const);
    for (const side of order) {
      sides.before?.(side);
      await new Promise(rested => setTimeout(rested, REST_MS));
      drain();
      const start = performance.now();
      for (let i = 0; i < calls; i++) sides[side]();
      const given = performance.now();
      drain();
      if (round < WARM_UP) continue;
      ordered[side].push(given - start);
      drawn[side].push(performance.now() - start);
    }
  }
  const cost = ({ ours, plain }: typeof ordered): Cost => ({
    ratio: median(ours) / median(plain),
    ofFrame: median(ours) / calls / FRAME_MS,
  });
  return { ordered: cost(ordered), drawn: cost(drawn) };
}
