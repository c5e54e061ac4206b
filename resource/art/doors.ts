/*
 * Paints a round tower floor, cut into eight tiles, and a handful of small pictures such as an
 * arrow, a storey and stairs. Everything leaves through one table that maps a picture's name to
 * its painter, a size with a draw function. Each tile repaints the whole floor, moved so that its
 * own part falls on the canvas. The floor is built from back to front, and its round shapes share
 * the centre from HALL, so they stay aligned when that changes.
 */
import { type Context, icon, lettering, linear, radial, random, TURN, withShadow } from './brush';
import { roof, terrace } from './buildings';
import type { Painter, Painters } from './painters';
import { HALL } from './places/tower';

const MAP = { width: 1464, height: 1000 };
/**
 * A quarter of MAP's width and half its height: 4 × 366 = 1464 and 2 × 500 = 1000. Change both
 * together, or the tiles no longer cover the floor exactly.
 */
const BLOCK: [number, number] = [366, 500];

function oval(c: Context, margin: number): void {
  c.beginPath();
  // The margin grows less in height than in width, to match the slanted view: 40 at the sides is
  // 28 at the top.
  c.ellipse(HALL.x, HALL.y, HALL.wide + margin, HALL.high + margin * 0.7, 0, 0, TURN);
}

/** Draws a floor of the tower, high above the clouds. */
function towerFloor(c: Context): void {
  const { width, height } = MAP;
  c.fillStyle = linear(c, 0, 0, 0, height, [0, '#181436'], [0.6, '#3a2b66'], [1, '#5c4184']);
  c.fillRect(0, 0, width, height);
  // The fixed seed gives every tile the same stars and clouds, so one that crosses a seam
  // continues in the next tile.
  const next = random(29);
  for (let i = 0; i < 160; i++) {
    c.fillStyle = `rgba(255,246,214,${0.3 + next() * 0.6})`;
    c.fillRect(next() * width, next() * height, 2 + next() * 2, 2 + next() * 2);
  }
  for (let i = 0; i < 46; i++) {
    const [x, y, r] = [next() * width, next() * height, 60 + next() * 110];
    c.fillStyle = radial(c, x, y, r, [0, 'rgba(214,196,255,.16)'], [1, 'rgba(214,196,255,0)']);
    c.fillRect(x - r, y - r, 2 * r, 2 * r);
  }
  // Widest first, since each oval covers the middle of the one before. What stays visible are
  // bands 6, 18 and 8 wide at the sides, around the floor itself.
  for (const [margin, fill] of [
    [46, '#2b1d14'],
    [40, linear(c, 0, 100, 0, 940, [0, '#f0cd86'], [1, '#7d5522'])],
    [22, '#4a2c1c'],
    [14, radial(c, HALL.x, HALL.y, HALL.wide, [0, '#d9c9ae'], [0.65, '#b39c7c'], [1, '#8a7258'])],
  ] as const) {
    oval(c, margin);
    c.fillStyle = fill;
    c.fill();
  }
  c.save();
  oval(c, 12);
  c.clip();
  slabs(c);
  c.restore();
  emblem(c);
}

/** Draws stone slabs in rings. */
function slabs(c: Context): void {
  c.strokeStyle = 'rgba(70,48,30,.4)';
  c.lineWidth = 2.5;
  for (let ring = 1; ring <= 6; ring++) {
    const [inner, outer] = [(ring - 1) / 6, ring / 6];
    c.beginPath();
    c.ellipse(HALL.x, HALL.y, HALL.wide * outer, HALL.high * outer, 0, 0, TURN);
    c.stroke();
    const count = ring * 8;
    for (let slab = 0; slab < count; slab++) {
      // Odd rings are turned by half a slab, so that joints don't all line up. Ring 1 has 8 joints
      // starting at 22.5°, ring 2 has 16 starting at 0°.
      const angle = ((slab + (ring % 2) / 2) / count) * 2 * Math.PI;
      const [x, y] = [HALL.wide * Math.cos(angle), HALL.high * Math.sin(angle)];
      c.beginPath();
      c.moveTo(HALL.x + x * inner, HALL.y + y * inner);
      c.lineTo(HALL.x + x * outer, HALL.y + y * outer);
      c.stroke();
    }
  }
}

function emblem(c: Context): void {
  c.save();
  c.translate(HALL.x, HALL.y);
  c.scale(1, 0.62);
  for (const [r, fill] of [
    [118, '#7a4a22'],
    [108, '#a33c2a'],
    [84, '#c9983f'],
    [78, '#8c2a1e'],
  ] as const) {
    c.beginPath();
    c.arc(0, 0, r, 0, TURN);
    c.fillStyle = fill;
    c.fill();
  }
  icon(c, 'lotus', -58, -62, 116, { fill: '#ffdf8f' });
  c.restore();
}

const block = (row: number, column: number): Painter => ({
  size: BLOCK,
  draw(c, w, h) {
    // Shifts the floor left and up by whole tiles: row 1, column 2 moves it by -732 and -500.
    c.translate(-column * w, -row * h);
    towerFloor(c);
  },
});

/** An arrow that points down at the door. */
const pointer: Painter = {
  size: [30, 44],
  draw(c, w, h) {
    withShadow(c, 6, 2, () => {
      c.beginPath();
      for (const [x, y] of [
        [0, 6],
        [w / 2, h * 0.45],
        [w, 6],
        [w, h * 0.5],
        [w / 2, h - 4],
        [0, h * 0.5],
      ] as const)
        c.lineTo(x, y);
      c.closePath();
      c.fillStyle = linear(c, 0, 0, 0, h, [0, 'rgba(255,238,180,.5)'], [1, '#ffcf5a']);
      c.fill();
    });
  },
};

/** A storey from outside, with room for text on its wall. */
const storey: Painter = {
  size: [612, 216],
  draw(c, w, h) {
    c.fillStyle = linear(c, 0, 60, 0, h, [0, '#8e3324'], [1, '#5f1d14']);
    c.fillRect(76, 60, w - 152, h - 60);
    c.fillStyle = '#3c120c';
    c.fillRect(76, h - 14, w - 152, 14);
    for (const x of [76, w - 92]) {
      c.fillStyle = linear(c, x, 0, x + 16, 0, [0, '#d9a74e'], [1, '#8f6228']);
      c.fillRect(x, 60, 16, h - 60);
    }
    // Comes after the wall and pillars, which count x from the left edge, while the roof is drawn
    // around x = 0.
    c.translate(w / 2, 0);
    roof(c, 70, { eaves: 296, ridge: 226, rise: 56, color: '#3f5f8c', tails: false });
  },
};

/** Light in the windows of the storey where the player is. */
const litWindows: Painter = {
  size: [612, 130],
  draw(c, w, h) {
    c.fillStyle = radial(c, w / 2, h / 2, w * 0.36, [0, 'rgba(255,206,110,.75)'], [1, 'rgba(255,206,110,0)']);
    // Spans 92 to 520, just the wall between the storey's two pillars.
    c.fillRect(92, 0, w - 184, h);
  },
};

const stairs: Painter = {
  size: [612, 110],
  draw(c, w, h) {
    c.translate(w / 2, h - 4);
    terrace(c, 290, 62);
    for (let step = 0; step < 4; step++) {
      c.fillStyle = step % 2 ? '#d9caa2' : '#f4ead0';
      // Steps are 16 high but only 15.5 apart, so they overlap slightly and leave no gap.
      c.fillRect(-70 - step * 9, -62 + step * 15.5, 140 + step * 18, 16);
    }
  },
};

export const doorsPictures: Painters = {
  ...Object.fromEntries(
    [0, 1].flatMap(row => [0, 1, 2, 3].map(column => [`20400_${row}_${column}_jpg`, block(row, column)])),
  ),
  myzm_img_fxjt_png: pointer,
  myzm_fonts_ck_png: {
    size: [66, 40],
    draw: (c, w, h) => lettering(c, '出口', w / 2, h / 2, 32, '#fff1b0', '#4a2410', 3),
  },
  myzm_img_ceng_png: storey,
  myzm_img_deng_png: litWindows,
  myzm_img_lt_png: stairs,
};
