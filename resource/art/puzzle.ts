import { type Context, icon, lettering, linear, radial, random, roundRect, shade, TURN, withShadow } from './brush';
import { INK } from './buildings';
import { highRes } from './cityHalls';
import type { Painter, Painters } from './painters';
import { style } from './style';

/** Size of a board's cell. Cells have six sides, so that each touches two cells above it. */
export const HEX = { width: 164, height: 182 };
const [WIDE, HIGH, RISE] = [HEX.width, HEX.height, 14];
const MIDDLE = (HIGH - RISE) / 2;

function hexagon(c: Context, inset: number, y = 0): void {
  const [w, h] = [WIDE / 2 - inset, (HIGH - RISE) / 2 - inset];
  c.beginPath();
  for (const [dx, dy] of [
    [0, -1],
    [1, -0.5],
    [1, 0.5],
    [0, 1],
    [-1, 0.5],
    [-1, -0.5],
  ] as const)
    c.lineTo(WIDE / 2 + dx * w, MIDDLE + dy * h + y);
  c.closePath();
}

/** Draws a hewn stone that rises above the floor. */
function stone(c: Context, colour: string): void {
  hexagon(c, 3, RISE);
  c.fillStyle = shade(colour, 0.45);
  c.fill();
  hexagon(c, 3);
  c.fillStyle = linear(c, 0, 0, 0, HIGH, [0, shade(colour, 1.25)], [1, shade(colour, 0.86)]);
  c.fill();
  c.lineWidth = 3;
  c.strokeStyle = INK;
  c.stroke();
  hexagon(c, 13);
  c.lineWidth = 2;
  c.strokeStyle = shade(colour, 0.7);
  c.stroke();
  hexagon(c, 15);
  c.strokeStyle = shade(colour, 1.35);
  c.stroke();
}

const STONE = '#b7a98c';

/** Paints the event of a cell, in the colour of its type. */
const event = (sign: string, colour: string): Painter =>
  highRes(WIDE, HIGH, c => {
    stone(c, STONE);
    withShadow(c, 6, 3, () => {
      c.beginPath();
      c.arc(WIDE / 2, MIDDLE, 47, 0, TURN);
      c.fillStyle = linear(c, 0, 30, 0, 130, [0, shade(colour, 1.3)], [1, shade(colour, 0.75)]);
      c.fill();
    });
    c.lineWidth = 4;
    c.strokeStyle = style.bronzeLight;
    c.stroke();
    icon(c, sign, WIDE / 2 - 31, MIDDLE - 31, 62, { fill: '#fff6df', stroke: shade(colour, 0.4), width: 30 });
  });

const EVENTS: Record<string, [sign: string, colour: string]> = {
  zhan: ['crossed-swords', '#7d6a4c'],
  jingying: ['barbute', '#4c6f96'],
  fubing: ['sword-brandish', '#70539a'],
  tongshuai: ['horned-helm', '#b03a26'],
  shangdian: ['shop', '#c0822c'],
  zhiliao: ['health-potion', '#4b8f4a'],
  fuhuo: ['heart-wings', '#3f9a96'],
  baoxiang: ['locked-chest', '#a8702a'],
  jiangli: ['open-treasure-chest', '#c79a24'],
  shenqi: ['ancient-sword', '#5f6f80'],
};

/** The open gate at the end of a chapter. */
const gate = highRes(WIDE, HIGH, c => {
  stone(c, '#8f8fb4');
  c.fillStyle = radial(
    c,
    WIDE / 2,
    MIDDLE,
    62,
    [0, '#f4f0ff'],
    [0.4, 'rgba(160,140,255,.9)'],
    [1, 'rgba(120,90,240,0)'],
  );
  c.fillRect(0, 0, WIDE, HIGH);
  icon(c, 'magic-portal', WIDE / 2 - 46, MIDDLE - 46, 92, { fill: '#fffdf0', stroke: '#4a3a9c', width: 20 });
});

/** Light around a cell that the player can enter now, and light over the whole cell. */
const cellBorder = highRes(WIDE, HIGH, c => {
  for (const [width, alpha] of [
    [18, 0.35],
    [10, 0.6],
    [5, 1],
  ] as const) {
    hexagon(c, 9);
    c.lineWidth = width;
    c.strokeStyle = `rgba(255,226,120,${alpha})`;
    c.stroke();
  }
});
const cellGlow = highRes(WIDE, HIGH, c => {
  hexagon(c, 6);
  c.fillStyle = '#fff0b4';
  c.fill();
});

/** The piece that shows where the player is. */
const marker = highRes(120, 150, c => {
  c.fillStyle = radial(c, 60, 126, 52, [0, 'rgba(0,0,0,.5)'], [1, 'rgba(0,0,0,0)']);
  c.save();
  c.translate(0, 84);
  c.scale(1, 0.34);
  c.fillRect(0, 60, 120, 130);
  c.restore();
  icon(c, 'chess-knight', 8, 14, 104, { fill: '#f2c14e', stroke: INK, width: 34 });
});

const SLAB = { width: 180, height: 144 };
/** Size of the floor's picture. */
const [FLOOR_WIDTH, FLOOR_HEIGHT] = [900, 1152];

/** Paints the floor of a great hall: slabs between two bronze borders. The picture repeats vertically. */
const floor = (colour: string): Painter => ({
  size: [FLOOR_WIDTH, FLOOR_HEIGHT],
  draw(c) {
    const next = random(7);
    c.fillStyle = shade(colour, 0.6);
    c.fillRect(0, 0, FLOOR_WIDTH, FLOOR_HEIGHT);
    for (let row = 0; row < FLOOR_HEIGHT / SLAB.height; row++)
      for (let column = -1; column < FLOOR_WIDTH / SLAB.width; column++) {
        const [x, y] = [column * SLAB.width + (row % 2 ? SLAB.width / 2 : 0), row * SLAB.height];
        const tone = shade(colour, 0.86 + next() * 0.2);
        roundRect(c, x + 2, y + 2, SLAB.width - 4, SLAB.height - 4, 5);
        c.fillStyle = linear(c, 0, y, 0, y + SLAB.height, [0, shade(tone, 1.1)], [1, shade(tone, 0.92)]);
        c.fill();
        c.strokeStyle = shade(colour, 1.25);
        c.lineWidth = 1.5;
        c.stroke();
        // Cracks and veins.
        c.strokeStyle = shade(colour, 0.66);
        c.lineWidth = 1.2;
        c.beginPath();
        const from = [x + 20 + next() * 130, y + 16 + next() * 50] as const;
        c.moveTo(...from);
        for (let bend = 1; bend < 4; bend++) c.lineTo(from[0] + next() * 26 * bend - 20, from[1] + bend * 14);
        if (next() > 0.45) c.stroke();
      }
    for (const x of [90, FLOOR_WIDTH - 90 - 26]) {
      c.fillStyle = linear(c, x, 0, x + 26, 0, [0, style.bronzeDark], [0.5, style.bronzeLight], [1, style.bronzeDark]);
      c.fillRect(x, 0, 26, FLOOR_HEIGHT);
      for (let y = 0; y < FLOOR_HEIGHT; y += 48) {
        c.fillStyle = 'rgba(50,28,10,.5)';
        c.fillRect(x + 7, y + 8, 12, 32);
      }
    }
    c.fillStyle = linear(
      c,
      0,
      0,
      FLOOR_WIDTH,
      0,
      [0, 'rgba(16,10,8,.6)'],
      [0.3, 'rgba(16,10,8,0)'],
      [0.7, 'rgba(16,10,8,0)'],
      [1, 'rgba(16,10,8,.6)'],
    );
    c.fillRect(0, 0, FLOOR_WIDTH, FLOOR_HEIGHT);
  },
});

/** Letters on the chess pieces of the player's six generals: vanguard, deputy, adviser, guard, reserve, last one. */
const COMPANY = '锋副谋卫援末';

/** Paints the chess piece of a general who takes part. */
const piece = (word: string): Painter =>
  highRes(56, 56, c => {
    c.beginPath();
    c.arc(28, 28, 25, 0, TURN);
    c.fillStyle = linear(c, 0, 0, 0, 56, [0, '#f6e3b8'], [1, '#d3a765']);
    c.fill();
    c.lineWidth = 3;
    c.strokeStyle = '#7a4418';
    c.stroke();
    lettering(c, word, 28, 28, 32, '#a32a1c');
  });

export const puzzlePictures: Painters = {
  hrd_img_zdgh_png: highRes(WIDE, HIGH, c => stone(c, '#94886f')),
  hrd_img_zdg1_png: gate,
  ...Object.fromEntries(Object.entries(EVENTS).map(([name, look]) => [`hrd_img_${name}_png`, event(...look)])),
  hrd_img_guang1_png: cellBorder,
  hrd_img_guang2_png: cellGlow,
  hrd_img_qizi_png: marker,
  hrd_bg_dt_jpg: floor('#6d6a62'),
  hrd_bg_dt2_jpg: floor('#7a4a40'),
  ...Object.fromEntries([...COMPANY].map((word, index) => [`hrd_icon_pai${index + 1}_png`, piece(word)])),
};
