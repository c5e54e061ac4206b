import { DOOR, SLAB, SLABS } from '../../src/modes/tomb/places';
import { type Context, icon, lettering, linear, radial, random, roundRect, shade, TURN } from './brush';
import { INK, lantern } from './buildings';
import { drawAt, highRes, SIDES } from './cityHalls';
import { drawItem, type ItemWord } from './items';
import type { Painter, Painters } from './painters';
import { SCENE } from './places/spots';
import { onStage, PICTURE_AREA } from './scenes/lands';
import { inTiles } from './tiles';

/** A burial chamber by lantern light: blocks of stone, clay soldiers along the walls, and a door at the back. */

const [STONE, FLOOR] = ['#6d6253', '#51483e'];
/** Height at which the floor begins. */
const HORIZON = 470;
const MIDDLE = SCENE.width / 2;
/** Height of the lanterns. */
const LAMPS = 240;

/** Draws rows of hewn blocks, each a little different. */
function blocks(c: Context, [x, y, w, h]: readonly [number, number, number, number], height: number): void {
  const next = random(17);
  for (let [top, course] = [y, 0]; top < y + h; top += height, course++) {
    for (let left = x - (course % 2) * height; left < x + w; left += height * 2) {
      roundRect(c, left + 2, top + 2, height * 2 - 4, height - 4, 5);
      c.fillStyle = shade(STONE, 0.82 + next() * 0.3);
      c.fill();
    }
  }
}

function floor(c: Context): void {
  const [left, top, w, h] = PICTURE_AREA;
  c.fillStyle = linear(
    c,
    0,
    HORIZON,
    0,
    top + h,
    [0, shade(FLOOR, 0.8)],
    [0.4, shade(FLOOR, 1.25)],
    [1, shade(FLOOR, 0.6)],
  );
  c.fillRect(left, HORIZON, w, top + h - HORIZON);
  c.strokeStyle = 'rgba(20,14,10,.45)';
  c.lineWidth = 2;
  c.beginPath();
  for (let line = -9; line <= 9; line++) {
    c.moveTo(MIDDLE + line * 54, HORIZON);
    c.lineTo(MIDDLE + line * 150, top + h);
  }
  for (let [y, gap] = [HORIZON + 22, 30]; y < top + h; y += gap, gap *= 1.24) {
    c.moveTo(left, y);
    c.lineTo(left + w, y);
  }
  c.stroke();
}

/** Draws a soldier of fired clay. */
function soldier(c: Context): void {
  c.fillStyle = 'rgba(10,6,4,.5)';
  c.beginPath();
  c.ellipse(0, 0, 40, 9, 0, 0, TURN);
  c.fill();
  c.strokeStyle = INK;
  c.lineWidth = 2.4;
  const part = (light: number, draw: () => void) => {
    c.fillStyle = linear(c, -30, 0, 30, 0, [0, shade('#a07a58', light * 1.15)], [1, shade('#6a4a34', light)]);
    draw();
    c.fill();
    c.stroke();
  };
  for (const side of SIDES) part(0.8, () => roundRect(c, side * 13 - 10, -48, 20, 48, 6));
  part(1, () => {
    c.beginPath();
    c.moveTo(-26, -118);
    c.quadraticCurveTo(0, -130, 26, -118);
    c.lineTo(34, -40);
    c.quadraticCurveTo(0, -30, -34, -40);
    c.closePath();
  });
  for (let row = 0; row < 4; row++) {
    c.beginPath();
    c.moveTo(-26 - row * 1.6, -100 + row * 15);
    c.quadraticCurveTo(0, -92 + row * 15, 26 + row * 1.6, -100 + row * 15);
    c.lineWidth = 1.6;
    c.stroke();
  }
  c.lineWidth = 2.4;
  for (const side of SIDES) part(0.9, () => roundRect(c, side * 31 - 9, -116, 18, 56, 9));
  part(1.1, () => {
    c.beginPath();
    c.ellipse(0, -140, 17, 20, 0, 0, TURN);
  });
  part(0.85, () => roundRect(c, -9, -172, 18, 16, 6));
}

const chamber: Painter = onStage(c => {
  const [left, top, w, h] = PICTURE_AREA;
  c.fillStyle = '#2a221c';
  c.fillRect(left, top, w, h);
  blocks(c, [left, top, w, HORIZON - top], 54);
  floor(c);
  for (const [x, y] of SLABS) slab(c, x, y);
  for (const side of SIDES) {
    drawAt(c, MIDDLE + side * 190, HORIZON + 30, soldier, 1.05);
    drawAt(c, MIDDLE + side * 300, HORIZON + 62, soldier, 1.3);
    drawAt(c, MIDDLE + side * 420, HORIZON + 120, soldier, 1.7);
  }
  c.fillStyle = linear(
    c,
    0,
    top,
    0,
    top + h,
    [0, 'rgba(12,8,14,.72)'],
    [0.32, 'rgba(12,8,14,.12)'],
    [1, 'rgba(12,8,14,.5)'],
  );
  c.fillRect(left, top, w, h);
  for (const side of SIDES) {
    const x = MIDDLE + side * 160;
    for (const [far, light] of [
      [0, 250],
      [190, 320],
    ] as const) {
      const middle = x + side * far;
      const colours: [number, string][] = [
        [0, 'rgba(255,190,96,.55)'],
        [0.4, 'rgba(255,160,70,.2)'],
        [1, 'rgba(255,150,60,0)'],
      ];
      c.fillStyle = radial(c, middle, LAMPS, light, ...colours);
      c.fillRect(middle - light, LAMPS - light, light * 2, light * 2);
    }
    lantern(c, x, LAMPS, 28);
  }
  c.fillStyle = radial(c, MIDDLE, 690, 420, [0, 'rgba(255,196,110,.26)'], [1, 'rgba(255,196,110,0)']);
  c.fillRect(left, top, w, h);
});

/** Size of the tomb's battlefield. All battlefields have this size, because fighters have the same places on each. */
const FIELD = { width: 900, height: 1600 };

/** Draws the battlefield of the tomb: slabs between two rows of clay soldiers, by lantern light. */
function crypt(c: Context, w: number, h: number): void {
  const next = random(23);
  c.fillStyle = '#3c342c';
  c.fillRect(0, 0, w, h);
  for (let [y, row] = [0, 0]; y < h; y += 92, row++) {
    for (let x = -(row % 2) * 70; x < w; x += 140) {
      roundRect(c, x + 2, y + 2, 136, 88, 6);
      c.fillStyle = shade('#8a7a66', 0.84 + next() * 0.26);
      c.fill();
    }
  }
  const [middle, half] = [w / 2, (FIELD.width * h) / FIELD.height / 2];
  const size = h / FIELD.height;
  c.fillStyle = radial(c, middle, h * 0.48, half * 1.5, [0, 'rgba(255,214,150,.4)'], [1, 'rgba(255,190,110,0)']);
  c.fillRect(0, 0, w, h);
  for (const side of SIDES) {
    for (let [row, y] = [0, 150]; y < FIELD.height + 100; row++, y += 170) {
      for (let [column, x] = [0, half * 0.87]; x < middle + 60; column++, x += half * 0.27)
        drawAt(c, middle + side * x, (y + (column % 2) * 60) * size, soldier, 0.92 * size);
      if (row % 2) continue;
      const [x, lamp] = [middle + side * half * 0.71, (y - 70) * size];
      c.fillStyle = radial(c, x, lamp, 190 * size, [0, 'rgba(255,190,96,.5)'], [1, 'rgba(255,150,60,0)']);
      c.fillRect(x - 200, lamp - 200, 400, 400);
      lantern(c, x, lamp, 15 * size);
    }
  }
  c.fillStyle = linear(
    c,
    0,
    0,
    0,
    h,
    [0, 'rgba(12,8,14,.6)'],
    [0.25, 'rgba(12,8,14,0)'],
    [0.78, 'rgba(12,8,14,0)'],
    [1, 'rgba(12,8,14,.6)'],
  );
  c.fillRect(0, 0, w, h);
}

/** Draws a slab of the floor, under which something may be hidden. */
function slab(c: Context, x: number, y: number): void {
  roundRect(c, x, y, SLAB, SLAB, 10);
  c.fillStyle = linear(c, 0, y, 0, y + SLAB, [0, '#3a322a'], [1, '#4a4036']);
  c.fill();
  c.strokeStyle = 'rgba(224,181,104,.35)';
  c.lineWidth = 2;
  c.stroke();
}

/** Paints a door with bronze rings. A cold light falls through the open one. */
const door = (isOpen: boolean): Painter =>
  highRes(DOOR.width, DOOR.height, c => {
    const { width: w, height: h } = DOOR;
    roundRect(c, 2, 2, w - 4, h - 4, 12);
    c.fillStyle = linear(c, 0, 0, 0, h, [0, '#9a8a70'], [1, '#5c5040']);
    c.fill();
    c.strokeStyle = INK;
    c.lineWidth = 4;
    c.stroke();
    icon(c, 'tiger-head', w / 2 - 20, 4, 40, { fill: '#e0b568', stroke: INK, width: 30 });
    roundRect(c, 24, 46, w - 48, h - 48, 6);
    c.fillStyle = radial(c, w / 2, h * 0.7, h * 0.6, [0, '#bfe6ff'], [0.4, '#3f7a9c'], [1, '#0c1620']);
    c.fill();
    c.stroke();
    const wing = isOpen ? 30 : (w - 52) / 2;
    for (const side of SIDES) {
      const x = side < 0 ? 26 : w - 26 - wing;
      c.fillStyle = linear(c, x, 0, x + wing, 0, [0, '#83745c'], [0.5, '#a3927a'], [1, '#6c5e4a']);
      c.fillRect(x, 48, wing, h - 52);
      c.strokeRect(x, 48, wing, h - 52);
      if (isOpen) continue;
      for (let row = 0; row < 4; row++)
        for (let column = 0; column < 3; column++) {
          c.beginPath();
          c.arc(x + 20 + column * 25, 72 + row * 22, 5, 0, TURN);
          c.fillStyle = '#e0b568';
          c.fill();
        }
      c.beginPath();
      c.arc(w / 2 - side * -24, h * 0.72, 13, 0, TURN);
      c.strokeStyle = '#e0b568';
      c.lineWidth = 6;
      c.stroke();
      c.strokeStyle = INK;
      c.lineWidth = 4;
    }
  });

/** Paints a find on a slab from which light falls. */
const find = (draw: (c: Context) => void): Painter =>
  highRes(SLAB, SLAB, c => {
    roundRect(c, 2, 2, SLAB - 4, SLAB - 4, 10);
    c.fillStyle = radial(c, SLAB / 2, SLAB / 2, SLAB * 0.7, [0, '#ffe2a8'], [0.5, '#b08a58'], [1, '#5a4634']);
    c.fill();
    c.strokeStyle = '#e0b568';
    c.lineWidth = 3;
    c.stroke();
    draw(c);
  });

const itemFind = (word: ItemWord): Painter => find(c => drawItem(c, word, 12, 11, SLAB - 24));
const fist = find(c => icon(c, 'fist', 13, 13, SLAB - 26, { fill: '#f6c89a', stroke: INK, width: 40 }));

/** Paints what the player shows in rock, paper, scissors. */
const hand = (sign: string): Painter =>
  highRes(120, 120, c => {
    roundRect(c, 2, 2, 116, 116, 58);
    c.fillStyle = radial(c, 60, 50, 70, [0, '#fff1c8'], [1, '#e0b568']);
    c.fill();
    c.strokeStyle = INK;
    c.lineWidth = 3;
    c.stroke();
    icon(c, sign, 24, 24, 72, { fill: '#7a4418' });
  });

/** Mark across the picture of a dead general. */
const fallen: Painter = highRes(92, 34, c => {
  c.fillStyle = linear(
    c,
    0,
    0,
    92,
    0,
    [0, 'rgba(110,20,12,.2)'],
    [0.2, '#8f1d12'],
    [0.8, '#8f1d12'],
    [1, 'rgba(110,20,12,.2)'],
  );
  c.fillRect(0, 0, 92, 34);
  lettering(c, '阵亡', 46, 18, 24, '#fff1dc');
});

export const tombPictures: Painters = {
  dltx_bg_mushi_jpg: chamber,
  zd_bg_zd06_jpg: { size: [FIELD.width, FIELD.height], draw: crypt },
  ...inTiles('90010', { width: 2276, height: 1281, draw: crypt }),
  dltx_img_men_png: door(false),
  dltx_img_menkai_png: door(true),
  icon_diling_baoxiang_png: itemFind('goldchest'),
  icon_diling_duibai_png: itemFind('clay'),
  icon_diling_dati_png: itemFind('volume_问_red'),
  icon_diling_caiquan_png: fist,
  icon_diling_zhuangpan_png: itemFind('wheel'),
  icon_diling_baoku_png: itemFind('stall'),
  icon_diling_yaoshi_png: itemFind('key'),
  dltx_font_zhenwang_png: fallen,
  dltx_img_jd_png: hand('scissors'),
  dltx_img_st_png: hand('stone-sphere'),
  dltx_img_bu_png: hand('rolled-cloth'),
  dltx_img_wh_png: hand('help'),
};
