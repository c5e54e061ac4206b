import { type Context, linear, roundRect, TURN, withShadow } from '../brush';

/** Positions of the pips of each face, on a grid of three by three. */
const PIPS: [x: number, y: number][][] = [
  [[1, 1]],
  [
    [0, 0],
    [2, 2],
  ],
  [
    [0, 0],
    [1, 1],
    [2, 2],
  ],
  [
    [0, 0],
    [2, 0],
    [0, 2],
    [2, 2],
  ],
  [
    [0, 0],
    [2, 0],
    [1, 1],
    [0, 2],
    [2, 2],
  ],
  [
    [0, 0],
    [0, 1],
    [0, 2],
    [2, 0],
    [2, 1],
    [2, 2],
  ],
];

/** Draws an ivory die around the origin. The pips of one and four are red. */
export function die(c: Context, face: number, size: number): void {
  const half = size / 2;
  withShadow(c, 8, 4, () => {
    roundRect(c, -half, -half, size, size, size * 0.2);
    c.fillStyle = linear(c, -half, -half, half, half, [0, '#fffdf4'], [0.6, '#f3e7cb'], [1, '#c9b184']);
    c.fill();
  });
  c.lineWidth = 2;
  c.strokeStyle = '#8a6a3a';
  c.stroke();
  const r = face === 1 ? size * 0.17 : size * 0.09;
  for (const [x, y] of PIPS[face - 1]!) {
    c.beginPath();
    c.arc((x - 1) * size * 0.26, (y - 1) * size * 0.26, r, 0, TURN);
    c.fillStyle = face === 1 || face === 4 ? '#c0301e' : '#33241a';
    c.fill();
  }
}

/** A die that jumps and turns, and lies still at the end. */
const tumbling = {
  area: [-90, -100, 180, 200] as [number, number, number, number],
  frames: 14,
  fps: 20,
  draw(c: Context, t: number) {
    const height = Math.abs(Math.sin(t * Math.PI * 3)) * 62 * (1 - t);
    c.translate(34 * (1 - t) * Math.cos(t * 9), 20 - height);
    c.rotate((1 - t) ** 2 * 9);
    die(c, 1 + (Math.floor(t * 14) % 6), 84);
  },
};

export const diceScenes = { dfw_mc_szdh: tumbling };
