/** The game's work (`ours`), and what it is compared with: the same picture in plain PixiJS, or a smaller screen. */
export interface Sides {
  ours(): void;
  plain(): void;
  /** Runs before each measurement of a side, and is not measured. */
  before?(side: 'ours' | 'plain'): void;
}

/** A measurement that runs in a page. */
export interface PageBench {
  name: string;
  /** Maximum ratio between the time of the game and that of the plain side. */
  limit: number;
  /** Maximum ratio for the time until the picture is complete, if that matters too. */
  drawnLimit?: number;
  /** How often a side runs in one round. More calls average out the machine's other work. */
  calls?: number;
  /** How many rounds are not counted, because they compile and optimise code and shaders. */
  warmUp?: number;
  prepare(): Promise<Sides>;
}

export const FRAME_MS = 1000 / 60;
const ROUNDS = 40;
/** Pause between rounds, in which the browser can collect garbage. */
const PAUSE_MS = 15;

/** Returns the lower quartile, because other work of the machine only adds time. */
const typical = (values: number[]): number => values.sort((a, b) => a - b)[values.length >> 2]!;

/** Waits until the graphics card has finished, so that its work is not counted for the other side. */
function waitForGraphicsCard(): void {
  for (const canvas of document.querySelectorAll('canvas')) {
    const gl = canvas.getContext('webgl2');
    gl?.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
  }
}

/** Ratio of the game's time to that of the plain side, and the game's time as a share of a frame. */
export interface Cost {
  ratio: number;
  ofFrame: number;
}

/** Cost until the graphics card has its commands, and until it has drawn. */
export interface Costs {
  submitted: Cost;
  drawn: Cost;
}

/** Runs both sides in turn, and returns their typical cost. */
export async function measure({ prepare, calls = 100, warmUp = 8 }: PageBench): Promise<Costs> {
  const sides = await prepare();
  const submitted = { ours: [] as number[], plain: [] as number[] };
  const drawn = { ours: [] as number[], plain: [] as number[] };
  for (let round = 0; round < ROUNDS + warmUp; round++) {
    const order = round % 2 ? (['ours', 'plain'] as const) : (['plain', 'ours'] as const);
    for (const side of order) {
      sides.before?.(side);
      await new Promise(rested => setTimeout(rested, PAUSE_MS));
      waitForGraphicsCard();
      const start = performance.now();
      for (let i = 0; i < calls; i++) sides[side]();
      const submittedAt = performance.now();
      waitForGraphicsCard();
      if (round < warmUp) continue;
      submitted[side].push(submittedAt - start);
      drawn[side].push(performance.now() - start);
    }
  }
  const cost = ({ ours, plain }: typeof submitted): Cost => ({
    ratio: typical(ours) / typical(plain),
    ofFrame: typical(ours) / calls / FRAME_MS,
  });
  return { submitted: cost(submitted), drawn: cost(drawn) };
}
