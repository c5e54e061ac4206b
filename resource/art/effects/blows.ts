import { type Context, type linear, radial, random, TURN } from '../brush';

export type Tone = [red: number, green: number, blue: number];
/** Draws one frame of an effect within the radius `r`. `t` is the progress from 0 to 1. */
export type DrawFrame = (c: Context, t: number, r: number, colour: Tone, seed: number) => void;

export const WHITE: Tone = [255, 252, 232];
export const rgba = ([r, g, b]: Tone, a: number) => `rgba(${r},${g},${b},${Math.min(1, Math.max(0, a))})`;
export const fillCircle = (c: Context, x: number, y: number, r: number, fill: string | ReturnType<typeof linear>) => {
  c.beginPath();
  c.arc(x, y, Math.max(0.1, r), 0, TURN);
  c.fillStyle = fill;
  c.fill();
};

/**
 * Hit effects of weapons and skills. They have a file of their own, so that a change of any other effect does not
 * redraw the hits of all generals.
 */
export const HIT_EFFECTS = {
  slash(c, t, r, colour) {
    const reach = Math.min(1, t * 2.4);
    c.save();
    c.rotate(-0.7);
    c.shadowColor = rgba(colour, 1);
    c.shadowBlur = r * 0.22;
    for (const [high, low, tone] of [
      [0.56, 0.16, colour],
      [0.5, 0.28, WHITE],
    ] as const) {
      c.beginPath();
      c.moveTo(-r * 0.9, 0);
      c.quadraticCurveTo(-r * 0.9 + r * reach, -r * high, -r * 0.9 + r * 1.8 * reach, 0);
      c.quadraticCurveTo(-r * 0.9 + r * reach, -r * low, -r * 0.9, 0);
      c.fillStyle = rgba(tone, 1.1 - t);
      c.fill();
    }
    c.restore();
    sparks(c, t, r, colour, 10);
  },
  /** A thrust: a long flash and a star. */
  pierce(c, t, r, colour) {
    const length = r * (0.3 + Math.min(1, t * 2.5) * 0.65);
    c.shadowColor = rgba(colour, 1);
    c.shadowBlur = r * 0.18;
    for (const [angle, size] of [
      [-0.5, 1],
      [1.07, 0.5],
      [0.3, 0.34],
      [1.86, 0.34],
    ] as const) {
      c.save();
      c.rotate(angle);
      c.beginPath();
      c.ellipse(0, 0, length * size, r * 0.055 * (1.2 - t), 0, 0, TURN);
      c.fillStyle = rgba(WHITE, 1.15 - t);
      c.fill();
      c.restore();
    }
    c.shadowBlur = 0;
    sparks(c, t, r, colour, 9);
  },
  /** A rotating circle of signs. */
  spell(c, t, r, colour) {
    const strength = Math.sin(Math.min(1, t * 1.1 + 0.12) * Math.PI);
    c.save();
    c.rotate(t * 1.4);
    c.strokeStyle = rgba(colour, strength);
    c.shadowColor = rgba(colour, 1);
    c.shadowBlur = r * 0.12;
    for (const [share, width] of [
      [0.82, 0.04],
      [0.66, 0.02],
    ] as const) {
      c.lineWidth = r * width;
      c.beginPath();
      c.arc(0, 0, r * share, 0, TURN);
      c.stroke();
    }
    // The eight trigrams have three strokes each. A stroke is broken where the number has a zero bit.
    for (let sign = 0; sign < 8; sign++) {
      c.save();
      c.rotate((sign / 8) * Math.PI * 2);
      c.fillStyle = rgba(WHITE, strength);
      for (let line = 0; line < 3; line++) {
        const y = -r * (0.6 - line * 0.07);
        if ((sign >> line) & 1) c.fillRect(-r * 0.11, y, r * 0.22, r * 0.035);
        else for (const x of [-0.11, 0.03]) c.fillRect(r * x, y, r * 0.08, r * 0.035);
      }
      c.restore();
    }
    c.restore();
    c.fillStyle = radial(c, 0, 0, r * 0.4, [0, rgba(WHITE, strength * 0.8)], [1, rgba(colour, 0)]);
    c.fillRect(-r, -r, r * 2, r * 2);
  },
  /** Three cuts, then a flash. */
  storm(c, t, r, colour) {
    for (const [index, angle] of [-0.5, 0.9, 2.3].entries()) {
      const at = (t - index * 0.16) * 2;
      if (at <= 0 || at >= 1) continue;
      c.save();
      c.rotate(angle);
      HIT_EFFECTS.slash(c, at, r * 0.95, colour);
      c.restore();
    }
    if (t > 0.45) HIT_EFFECTS.burst(c, (t - 0.45) / 0.55, r, colour);
  },
  burst(c, t, r, colour) {
    const size = r * (0.3 + t * 0.7);
    c.fillStyle = radial(
      c,
      0,
      0,
      size,
      [0, rgba(WHITE, 1 - t)],
      [0.4, rgba(colour, 0.8 * (1 - t))],
      [1, rgba(colour, 0)],
    );
    c.fillRect(-r, -r, r * 2, r * 2);
    for (let i = 0; i < 12; i++) {
      c.save();
      c.rotate((i / 12) * Math.PI * 2 + 0.1);
      c.beginPath();
      c.moveTo(r * 0.2 * t, -r * 0.03);
      c.lineTo(r * (0.35 + 0.6 * t ** 0.5), 0);
      c.lineTo(r * 0.2 * t, r * 0.03);
      c.fillStyle = rgba(i % 2 ? colour : WHITE, 0.9 * (1 - t));
      c.fill();
      c.restore();
    }
    sparks(c, t, r, colour, 16);
  },
} satisfies Record<string, DrawFrame>;

/** Draws sparks that fly outwards from the middle. */
export function sparks(c: Context, t: number, r: number, colour: Tone, count: number): void {
  const next = random(count);
  for (let i = 0; i < count; i++) {
    const angle = (i / count) * Math.PI * 2 + next();
    const from = r * 0.3 + r * 0.6 * t ** 0.6;
    const to = from + r * 0.18 * (1 - t);
    c.strokeStyle = rgba(i % 2 ? colour : WHITE, 1 - t);
    c.lineWidth = 2.5 * (1 - t) + 0.5;
    c.beginPath();
    c.moveTo(Math.cos(angle) * from, Math.sin(angle) * from);
    c.lineTo(Math.cos(angle) * to, Math.sin(angle) * to);
    c.stroke();
  }
}
