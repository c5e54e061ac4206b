/*
 * Draws the looping effects of a battle: states shown on a fighter's body, the circle under a
 * general casting a skill, and missiles. Small helpers for light, ground rings, rising and
 * circling things are combined into draw functions of a context and the progress t. The table at
 * the end wraps these with an area, a frame count and a speed. Body effects have their origin at
 * ground level with the figure above it, and missiles have their head near the origin with the
 * trail to the left. Several functions leave the canvas state changed, which relies on each frame
 * having its own canvas.
 */
import { type Context, icon, linear, radial, random, TURN } from '../brush';
import { rgba, type Tone } from './blows';
import type { Scene } from './scene';

const WHITE: Tone = [255, 252, 236];
const GOLD: Tone = [255, 208, 96];
const FIRE: Tone = [255, 122, 40];
const BLOOD: Tone = [214, 38, 30];
const LEAF: Tone = [128, 224, 96];
const SKY: Tone = [110, 190, 255];
const ROSE: Tone = [255, 120, 176];
const VIOLET: Tone = [196, 128, 255];

/** Colours of Wei, Shu, Wu and the warlords. */
const COUNTRIES: Tone[] = [SKY, LEAF, [255, 104, 72], VIOLET];

/** Draws a soft light. */
function light(c: Context, x: number, y: number, r: number, tone: Tone, a = 1): void {
  // A whitish core turns into the tone at 35% of the radius and fades out at the rim, so the
  // filled square has no visible edge.
  c.fillStyle = radial(c, x, y, r, [0, rgba(WHITE, a)], [0.35, rgba(tone, a * 0.75)], [1, rgba(tone, 0)]);
  c.fillRect(x - r, y - r, r * 2, r * 2);
}

/** Draws something flat on the ground, in the perspective of the field. */
function onGround(c: Context, draw: () => void): void {
  c.save();
  // Flattens everything inside, line widths included. Drawing functions can rotate as if seen from
  // above, and the result still lies on the ground: a light of radius 58 becomes about 24 high.
  c.scale(1, 0.42);
  draw();
  c.restore();
}

function ring(c: Context, r: number, width: number, tone: Tone, a: number): void {
  c.lineWidth = width;
  c.strokeStyle = rgba(tone, a);
  c.beginPath();
  c.arc(0, 0, r, 0, TURN);
  c.stroke();
}

/** Draws things that rise along a body, each at its own time. */
function rising(count: number, seed: number, t: number, draw: (x: number, y: number, life: number) => void): void {
  const next = random(seed);
  for (let i = 0; i < count; i++) {
    // The even spacing by i / count keeps a steady stream, and the small random part breaks up its
    // regularity. Height runs from -6 at life 0 to -118 at life 1, so callers fade or shrink
    // things at the ends to hide the jump.
    const life = (t + i / count + next() * 0.1) % 1;
    draw((next() - 0.5) * 84, -6 - life * 112, life);
  }
}

/** Draws signs that circle over a head. Distant ones are smaller and paler. */
function circling(c: Context, t: number, count: number, draw: (size: number) => void): void {
  // The signs move on by one place per loop. As they look alike, the repeat can't be seen.
  const spots = Array.from({ length: count }, (_, i) => (t / count + i / count) * TURN);
  // Draws the distant signs first so that nearer ones cover them. The nearest is at y = -108 with
  // size 24, the farthest at -128 with size 16 and alpha 0.6.
  for (const angle of spots.sort((a, b) => Math.sin(a) - Math.sin(b))) {
    const near = 0.5 + Math.sin(angle) / 2;
    c.save();
    c.translate(Math.cos(angle) * 38, -118 + Math.sin(angle) * 10);
    c.globalAlpha = 0.6 + near * 0.4;
    draw(16 + near * 8);
    c.restore();
  }
}

/**
 * Fixes the icon and its colours and leaves the size open, in the form that circling expects.
 */
const sign =
  (c: Context, name: string, fill: string, stroke: string) =>
  (size: number): void =>
    icon(c, name, -size / 2, -size / 2, size, { fill, stroke, width: 50 });

const BODY: Scene['area'] = [-64, -142, 128, 168];

// ---- buffs -----------------------------------------------------------------------------------------------------------

const burning: Scene['draw'] = (c, t) => {
  // Adds colours up, so overlapping flames grow brighter towards the middle of the body.
  c.globalCompositeOperation = 'lighter';
  rising(15, 3, t, (x, y, life) => {
    // Starts at about 7, swells to 20 and ends at 1, so a flame is already visible at the bottom
    // and dwindles at the top. The added 1 keeps the radius positive.
    const r = 19 * Math.sin((0.1 + life * 0.9) * Math.PI) + 1;
    c.save();
    c.translate(x * (1 - life * 0.5), y * 0.72);
    c.scale(0.75, 1.5);
    c.fillStyle = radial(c, 0, 0, r, [0, 'rgba(255,228,140,.7)'], [0.5, rgba(FIRE, 0.5)], [1, rgba(FIRE, 0)]);
    c.fillRect(-r, -r, r * 2, r * 2);
    c.restore();
  });
};

const bleeding: Scene['draw'] = (c, t) => {
  const next = random(8);
  for (let i = 0; i < 7; i++) {
    const life = (t + next()) % 1;
    const [x, y] = [(next() - 0.5) * 62, -84 + life * 84];
    // A drop stays opaque for two thirds of its fall and then fades: at life 0.8 its alpha is 0.6.
    c.fillStyle = rgba(BLOOD, Math.min(1, (1 - life) * 3));
    c.beginPath();
    c.moveTo(x, y - 11);
    c.quadraticCurveTo(x + 6, y, x, y + 3);
    c.quadraticCurveTo(x - 6, y, x, y - 11);
    c.fill();
  }
};

const healing: Scene['draw'] = (c, t) => {
  onGround(c, () => light(c, 0, 0, 58, LEAF, 0.35 + 0.12 * Math.sin(t * TURN)));
  rising(7, 5, t, (x, y, life) => {
    c.globalAlpha = Math.sin(life * Math.PI);
    icon(c, 'health-normal', x - 9, y - 9, 18, { fill: '#f4ffe4', stroke: rgba([70, 160, 40], 1), width: 60 });
  });
};

const shielded: Scene['draw'] = (c, t) => {
  const [r, high] = [56, 68];
  c.save();
  c.translate(0, -58);
  // Stretches a circle of radius 56 into an oval 68 high, so gradient and arcs can be drawn as
  // plain circles.
  c.scale(1, high / r);
  const rim = 0.62 + 0.18 * Math.sin(t * TURN);
  c.fillStyle = radial(
    c,
    0,
    0,
    r,
    [0, rgba(SKY, 0)],
    [0.72, rgba(SKY, 0.1)],
    [0.94, rgba(SKY, rim)],
    [1, rgba(SKY, 0)],
  );
  c.fillRect(-r, -r, r * 2, r * 2);
  c.lineWidth = 3;
  c.strokeStyle = rgba(WHITE, 0.85);
  c.beginPath();
  c.arc(0, 0, r * 0.86, -2.6, -1.9);
  c.stroke();
  // A reflection that runs along the shield.
  c.beginPath();
  c.arc(0, 0, r * 0.92, t * TURN, t * TURN + 0.7);
  c.stroke();
  c.restore();
};

const inspired: Scene['draw'] = (c, t) => {
  onGround(c, () => {
    ring(c, 46, 6, GOLD, 0.5);
    light(c, 0, 0, 60, GOLD, 0.3);
  });
  rising(5, 4, t, (x, y, life) => {
    c.fillStyle = linear(c, 0, y, 0, y + 34, [0, rgba(GOLD, Math.sin(life * Math.PI))], [1, rgba(FIRE, 0)]);
    c.beginPath();
    c.moveTo(x, y);
    c.lineTo(x + 8, y + 12);
    c.lineTo(x + 3, y + 12);
    c.lineTo(x + 3, y + 32);
    c.lineTo(x - 3, y + 32);
    c.lineTo(x - 3, y + 12);
    c.lineTo(x - 8, y + 12);
    c.fill();
  });
};

const sundered: Scene['draw'] = (c, t) => {
  c.translate(40, -34 + Math.sin(t * TURN) * 2);
  c.globalAlpha = 0.85 + 0.15 * Math.sin(t * TURN);
  sign(c, 'cracked-shield', '#d8dfe8', '#5a1a12')(34);
};

const stunned: Scene['draw'] = (c, t) => circling(c, t, 4, sign(c, 'round-star', '#ffe46a', '#8a4a08'));
const charmed: Scene['draw'] = (c, t) => {
  onGround(c, () => light(c, 0, 0, 56, ROSE, 0.4));
  circling(c, t, 4, sign(c, 'hearts', '#ff8ab4', '#8a1446'));
};
const united: Scene['draw'] = (c, t) =>
  onGround(c, () => {
    ring(c, 50, 5, GOLD, 0.7);
    ring(c, 42, 2, WHITE, 0.6);
    // Turns by one sixth per loop, the distance between two of the six blocks, so the loop closes.
    c.rotate((t * TURN) / 6);
    for (let i = 0; i < 6; i++) {
      c.rotate(TURN / 6);
      c.fillStyle = rgba(GOLD, 0.9);
      c.fillRect(43, -5, 14, 10);
    }
  });

/** The circle of power under a general who is about to use a skill. */
const casting =
  (tone: Tone): Scene['draw'] =>
  (c, t) => {
    // Swells and fades once. It starts at 0.16 rather than 0, so the first frame already shows
    // something, and is back at 0 from about t = 0.9. Without the cap the sine would go negative
    // after that.
    const strength = Math.sin(Math.min(1, t * 1.05 + 0.05) * Math.PI);
    onGround(c, () => {
      light(c, 0, 0, 96, tone, strength * 0.7);
      ring(c, 74, 7, tone, strength);
      ring(c, 60, 3, WHITE, strength * 0.9);
      c.rotate(t * 1.6);
      for (let i = 0; i < 8; i++) {
        c.rotate(TURN / 8);
        c.fillStyle = rgba(WHITE, strength);
        // Pairs of strokes between the two rings, alternately long and short.
        for (const x of [62, 67]) c.fillRect(x, i % 2 ? -9 : -3, 3, i % 2 ? 18 : 6);
      }
    });
    const next = random(6);
    for (let i = 0; i < 11; i++) {
      const x = (next() - 0.5) * 130;
      // The beams grow with the strength. The tallest come close to -170, the upper edge of the
      // area used for this effect, so longer ones would be cut off.
      const top = -60 - next() * 110 * strength;
      c.fillStyle = linear(c, 0, 10, 0, top, [0, rgba(tone, 0.75 * strength)], [1, rgba(tone, 0)]);
      c.fillRect(x, top, 3 + next() * 5, 10 - top);
    }
  };

// ---- missiles, flying to the right -----------------------------------------------------------------------------------

const arrow: Scene['draw'] = c => {
  c.fillStyle = linear(c, -92, 0, 0, 0, [0, 'rgba(255,246,214,0)'], [1, 'rgba(255,246,214,.75)']);
  c.beginPath();
  c.moveTo(-92, 0);
  c.lineTo(-8, -5);
  c.lineTo(-8, 5);
  c.fill();
  c.strokeStyle = '#5a3616';
  c.lineWidth = 4;
  c.beginPath();
  c.moveTo(-46, 0);
  c.lineTo(10, 0);
  c.stroke();
  c.fillStyle = '#e8eef4';
  c.strokeStyle = '#39424c';
  c.lineWidth = 1.5;
  c.beginPath();
  c.moveTo(24, 0);
  c.lineTo(6, -7);
  c.lineTo(10, 0);
  c.lineTo(6, 7);
  c.closePath();
  c.fill();
  c.stroke();
  c.fillStyle = '#d8452c';
  for (const side of [-1, 1]) {
    c.beginPath();
    c.moveTo(-36, 0);
    c.lineTo(-52, side * 8);
    c.lineTo(-44, 0);
    c.fill();
  }
};

const orb =
  (tone: Tone, size = 22): Scene['draw'] =>
  (c, t) => {
    c.globalCompositeOperation = 'lighter';
    // Draws the tail from its thin, pale end towards the head. The sway grows with distance, up to
    // 6.3 at the end, and is zero at the head, which flies straight.
    for (let i = 9; i >= 0; i--) {
      const wave = Math.sin((t + i / 9) * TURN) * i * 0.7;
      light(c, -i * 9, wave, size * (1.25 - i * 0.11), tone, 0.7 - i * 0.06);
    }
    light(c, 0, 0, size * 1.3, tone);
  };

const flame: Scene['draw'] = (c, t) => {
  // Moves only the tips; the three nested flames stay fixed on a common base at y = 8.
  const lean = Math.sin(t * TURN) * 1.6;
  for (const [size, colour] of [
    [1, '#d8301a'],
    [0.72, '#ff9a2a'],
    [0.42, '#fff0a8'],
  ] as const) {
    c.fillStyle = colour;
    c.beginPath();
    c.moveTo(lean, 8 - 17 * size);
    c.bezierCurveTo(7 * size + lean, 8 - 8 * size, 7 * size, 8, 0, 8);
    c.bezierCurveTo(-7 * size, 8, -7 * size + lean, 8 - 8 * size, lean, 8 - 17 * size);
    c.fill();
  }
};

/**
 * Reaches 110 behind the origin but only 40 ahead, as the trail needs the room.
 */
const FLYING: Scene['area'] = [-110, -40, 150, 80];

const onBody = (draw: Scene['draw'], frames = 10): Scene => ({ area: BODY, frames, fps: 10, draw });
const missile = (draw: Scene['draw'], frames = 6): Scene => ({ area: FLYING, frames, fps: 18, draw });

/**
 * The numbered names follow the order of COUNTRIES, counted from 1, so reordering that list would
 * swap the colours. The arrow ignores t and therefore needs just one frame.
 */
export const battleScenes: Record<string, Scene> = {
  zd_mc_zhuoshao: onBody(burning, 12),
  zd_mc_liuxie: onBody(bleeding),
  zd_mc_huichun: onBody(healing, 12),
  zd_mc_hudun: onBody(shielded, 12),
  zd_mc_jiang: onBody(inspired),
  zd_mc_pojia: onBody(sundered, 8),
  zd_mc_xuanyun: onBody(stunned, 8),
  zd_mc_meihuo: onBody(charmed, 8),
  zd_mc_tongxin: onBody(united, 8),
  ...Object.fromEntries(
    COUNTRIES.flatMap((tone, index) => [
      [`zd_mc_shifa${index + 1}`, { area: [-100, -170, 200, 214], frames: 12, fps: 16, draw: casting(tone) }],
      [`zd_mc_fashu${index + 1}`, missile(orb(tone))],
    ]),
  ),
  zd_mc_jianshi: missile(arrow, 1),
  zd_mc_liaoyu: missile(orb(LEAF, 17)),
  nuqi: { area: [-8, -11, 16, 20], frames: 6, fps: 12, draw: flame },
  ...Object.fromEntries(
    Object.entries({ bai: WHITE, zi: VIOLET, jin: GOLD }).map(([name, tone]) => [
      `guoqi_quality_${name}`,
      { area: [-100, -170, 200, 214], frames: 10, fps: 20, draw: casting(tone) },
    ]),
  ),
  guoqi_fly_bai: missile(orb(WHITE, 28)),
  guoqi_fly_zi: missile(orb(VIOLET, 28)),
  guoqi_fly_jin: missile(orb(GOLD, 28)),
};
