/*
 * Builds the scenes for the maps: flags and lights made per camp from its word and cloth colour,
 * and three single effects. Each draw function moves the origin if it needs to and then paints one
 * frame from `t` alone. Particles take their places from `random` with a fixed argument, and their
 * motion is continuous only as long as that gives the same numbers for every frame.
 */
import { type Context, icon, lettering, linear, radial, random, shade, TURN } from '../brush';
import { INK } from '../buildings';

/** Effects on the maps of the central plains. */

const CAMPS = {
  wei: ['魏', '#3f74b8'],
  shu: ['蜀', '#3f9a52'],
  wu: ['吴', '#c8402c'],
  qun: ['群', '#8a58b0'],
} as const;

/**
 * The scenes here have no type annotation, so without a cast to this tuple their `area` would
 * widen to `number[]` and no longer fit a scene.
 */
type Area = [x: number, y: number, w: number, h: number];

/** A flag in the wind on a city's left tower. The origin is the middle of the roofs. */
const waving = (word: string, cloth: string) => ({
  area: [-78, -44, 66, 84] as Area,
  frames: 10,
  fps: 10,
  draw(c: Context, t: number) {
    c.translate(-70, 34);
    c.strokeStyle = INK;
    c.lineWidth = 1.8;
    c.fillStyle = '#8a5a34';
    c.fillRect(-2, -74, 4, 74);
    c.strokeRect(-2, -74, 4, 74);
    // The factor `x / 16` holds the cloth still at the pole and lets it swing by 3 pixels at its
    // free end, x = 48. `t` enters as a whole turn, so the last frame leads back to the first.
    const wave = (x: number) => Math.sin(t * TURN - x / 9) * (x / 16);
    c.beginPath();
    c.moveTo(2, -72);
    for (let x = 0; x <= 48; x += 4) c.lineTo(2 + x, -72 + wave(x));
    // The lower edge runs backwards to close the outline, and its wave is 6 pixels ahead of the
    // upper one.
    for (let x = 48; x >= 0; x -= 4) c.lineTo(2 + x, -38 + wave(x + 6));
    c.closePath();
    c.fillStyle = linear(c, 0, 0, 50, 0, [0, shade(cloth, 1.25)], [0.6, cloth], [1, shade(cloth, 0.76)]);
    c.fill();
    c.stroke();
    lettering(c, word, 26, -55 + wave(24), 25, '#fff3d2');
  },
});

/** Light on the ground around a place where players gather. */
const gathering = (light: string) => ({
  area: [-140, -60, 280, 130] as Area,
  frames: 12,
  fps: 10,
  draw(c: Context, t: number) {
    c.save();
    c.translate(0, 20);
    c.scale(1, 0.34);
    for (const phase of [0, 0.5]) {
      const life = (t + phase) % 1;
      c.beginPath();
      c.arc(0, 0, 70 + life * 62, 0, TURN);
      c.lineWidth = 12 * (1 - life) + 1;
      // Appends the opacity as two hex digits, so `light` must have the form #rrggbb. At `life` 0
      // this gives c8. At 0.95 it gives 10, which is a single digit and needs the padding to
      // become 0a.
      c.strokeStyle =
        light +
        Math.round(200 * (1 - life))
          .toString(16)
          .padStart(2, '0');
      c.stroke();
    }
    c.restore();
    const next = random(5);
    for (let i = 0; i < 14; i++) {
      const life = (t + next()) % 1;
      // Each particle takes three numbers in a fixed order. One more call of `next` would move all
      // the particles after it.
      const [x, y] = [(next() - 0.5) * 220, 46 - next() * 30 - life * 60];
      c.fillStyle = radial(c, x, y, 6, [0, `${light}ff`], [1, `${light}00`]);
      c.globalAlpha = Math.sin(life * Math.PI);
      c.fillRect(x - 6, y - 6, 12, 12);
    }
    c.globalAlpha = 1;
  },
});

/** A fight: a cloud of dust with crossed swords. */
const fray = {
  area: [-90, -80, 180, 130] as Area,
  frames: 16,
  fps: 12,
  draw(c: Context, t: number) {
    const next = random(3);
    // Rises from 0 to its peak at `t` 0.45 and is back at 0 from about 0.91, so the clip ends with
    // empty frames.
    const strength = Math.sin(Math.min(1, t * 1.1) * Math.PI);
    for (let i = 0; i < 16; i++) {
      const [turn, distance] = [next() * TURN, 20 + next() * 56 * (0.4 + t)];
      const [x, y, r] = [Math.cos(turn) * distance, 10 + Math.sin(turn) * distance * 0.5 - t * 20, 18 + next() * 20];
      c.fillStyle = radial(c, x, y, r, [0, `rgba(226,204,160,${0.8 * strength})`], [1, 'rgba(226,204,160,0)']);
      c.fillRect(x - r, y - r, r * 2, r * 2);
    }
    c.globalAlpha = Math.max(0, strength);
    const size = 54 + Math.sin(t * TURN * 3) * 8;
    icon(c, 'crossed-swords', -size / 2, -size / 2 - 14, size, { fill: '#fff3d2', stroke: '#8c2418' });
    c.globalAlpha = 1;
  },
};

/** The exit of the camp: a ring with rising light. */
const portal = {
  area: [0, 0, 255, 288] as Area,
  frames: 14,
  fps: 11,
  draw(c: Context, t: number) {
    c.translate(127.5, 180);
    c.save();
    c.scale(1, 0.36);
    c.fillStyle = radial(
      c,
      0,
      0,
      96,
      [0, 'rgba(130,210,255,.75)'],
      [0.7, 'rgba(90,170,255,.35)'],
      [1, 'rgba(90,170,255,0)'],
    );
    c.fillRect(-96, -96, 192, 192);
    // Six equal arcs look the same after a sixth of a turn, so this small rotation closes the
    // loop.
    c.rotate((t * TURN) / 6);
    c.strokeStyle = 'rgba(226,246,255,.9)';
    c.lineWidth = 5;
    for (let i = 0; i < 6; i++) {
      c.beginPath();
      c.arc(0, 0, 74, (i / 6) * TURN, (i / 6 + 0.11) * TURN);
      c.stroke();
    }
    c.restore();
    const next = random(11);
    for (let i = 0; i < 16; i++) {
      const [life, x] = [(t + next()) % 1, (next() - 0.5) * 130];
      const height = 20 + next() * 26;
      const y = 10 - life * 120;
      // The gradient is tied to `y` and moves with the beam, which is bright at its foot and clear
      // at its top.
      c.fillStyle = linear(
        c,
        0,
        y - height,
        0,
        y,
        [0, 'rgba(170,228,255,0)'],
        [1, `rgba(210,242,255,${0.8 * (1 - life)})`],
      );
      c.fillRect(x - 1.6, y - height, 3.2, height);
    }
  },
};

/** A finger that shows how to drag the map, and how to steer in the boat race. */
const dragHint = {
  area: [0, 0, 640, 200] as Area,
  frames: 20,
  fps: 12,
  draw(c: Context, t: number) {
    const x = 320 + Math.sin(t * TURN) * 150;
    c.fillStyle = linear(
      c,
      120,
      0,
      520,
      0,
      [0, 'rgba(255,226,150,0)'],
      [0.5, 'rgba(255,226,150,.7)'],
      [1, 'rgba(255,226,150,0)'],
    );
    c.fillRect(120, 76, 400, 10);
    for (const side of [-1, 1]) {
      c.beginPath();
      c.moveTo(320 + side * 232, 81);
      c.lineTo(320 + side * 204, 62);
      c.lineTo(320 + side * 204, 100);
      c.closePath();
      c.fillStyle = '#ffe39a';
      c.fill();
    }
    c.beginPath();
    c.arc(x, 82, 20, 0, TURN);
    c.lineWidth = 5;
    c.strokeStyle = 'rgba(255,246,214,.9)';
    c.stroke();
    // The origin moves to the touch ring, so that the hand is turned around the point it touches.
    c.translate(x, 82);
    c.rotate(Math.PI * 1.1);
    icon(c, 'pointing', -84, -82, 92, { fill: '#fff3dc', stroke: INK });
  },
};

/**
 * Each camp yields two entries: `wei` gives `zlzy_mc_qz_wei` with the plain cloth colour and
 * `zlzy_caiji_wei` with a lighter shade of it.
 */
export const plainsScenes = {
  ...Object.fromEntries(
    Object.entries(CAMPS).flatMap(([name, [word, cloth]]) => [
      [`zlzy_mc_qz_${name}`, waving(word, cloth)],
      [`zlzy_caiji_${name}`, gathering(shade(cloth, 1.4))],
    ]),
  ),
  zlzy_mc_hjyw: fray,
  hczb_mc_csz: portal,
  zyhd_mc_ydlz: dragHint,
};
