import { type Context, fade, shade } from './brush';
import type { Painter, Painters } from './painters';

const INK = '#2b1d14';
const SPIKES = 15;

interface Coat {
  fur: string;
  mane: string;
  horns: number;
}

function outlined(c: Context, fill: string | ReturnType<typeof fade>, width = 5): void {
  c.fillStyle = fill;
  c.fill();
  c.lineWidth = width;
  c.strokeStyle = INK;
  c.stroke();
}

function oval(c: Context, x: number, y: number, rx: number, ry: number, fill: string, width = 5, turn = 0): void {
  c.beginPath();
  c.ellipse(x, y, rx, ry, turn, 0, 7);
  outlined(c, fill, width);
}

/** Flames all around the head. */
function mane(c: Context, x: number, y: number, r: number, colour: string): void {
  c.beginPath();
  for (let spike = 0; spike < SPIKES * 2; spike++) {
    const angle = (spike * Math.PI) / SPIKES - Math.PI / 2;
    const reach = r * (spike % 2 ? 0.78 : 1.06);
    c.lineTo(x + Math.cos(angle) * reach * 1.08, y + Math.sin(angle) * reach);
  }
  c.closePath();
  outlined(c, fade(c, x, y - r, x, y + r, [0, shade(colour, 1.35)], [1, shade(colour, 0.7)]));
}

/** It leans outwards, on either side. */
function horn(c: Context, x: number, y: number, lean: number, size: number, side = 1): void {
  c.save();
  c.translate(x, y);
  c.scale(side, 1);
  c.beginPath();
  c.moveTo(-13, 0);
  c.quadraticCurveTo(lean * 0.2 - 8, -size * 0.6, lean, -size);
  c.quadraticCurveTo(lean * 0.6 + 12, -size * 0.5, 13, 0);
  c.closePath();
  outlined(c, fade(c, 0, -size, 0, 0, [0, '#fff6d8'], [1, '#d9a441']), 4);
  c.restore();
}

/** On both sides of the middle. */
const both = (draw: (side: number) => void): void => [-1, 1].forEach(draw);

function head(c: Context, x: number, y: number, { fur, horns }: Coat): void {
  both(side => oval(c, x + side * 62, y - 46, 18, 24, fur, 5, side * 0.6));
  if (horns % 2) horn(c, x, y - 54, 0, 56);
  if (horns > 1) both(side => horn(c, x + side * 36, y - 48, 34, 54, side));
  oval(c, x, y, 70, 62, fur);
  both(side => {
    oval(c, x + side * 30, y - 14, 20, 21, '#fff8e0', 4);
    oval(c, x + side * 26, y - 10, 8, 10, INK, 1);
    c.beginPath();
    c.moveTo(x + side * 8, y - 30);
    c.lineTo(x + side * 54, y - 48);
    c.lineWidth = 9;
    c.lineCap = 'round';
    c.strokeStyle = INK;
    c.stroke();
  });
  c.beginPath();
  c.ellipse(x, y + 22, 42, 28, 0, 0, Math.PI);
  c.closePath();
  outlined(c, '#7a1410', 4);
  both(side => {
    c.beginPath();
    c.moveTo(x + side * 34, y + 23);
    c.lineTo(x + side * 20, y + 23);
    c.lineTo(x + side * 27, y + 42);
    c.closePath();
    outlined(c, '#fffdf2', 2);
  });
  oval(c, x, y + 12, 17, 11, shade(fur, 0.5), 4);
}

/** A beast of the old tales, which crouches and shows its teeth. */
const beast = (coat: Coat): Painter => ({
  size: [260, 250],
  draw(c, w, h) {
    c.scale(w / 260, h / 250);
    c.lineJoin = 'round';
    c.beginPath();
    c.ellipse(130, 230, 108, 16, 0, 0, 7);
    c.fillStyle = 'rgba(20,10,4,.35)';
    c.fill();
    oval(c, 216, 150, 18, 44, coat.mane, 5, 0.5);
    oval(c, 130, 186, 86, 46, shade(coat.fur, 0.85));
    both(side => oval(c, 130 + side * 62, 218, 30, 17, coat.fur));
    mane(c, 130, 122, 92, coat.mane);
    head(c, 130, 124, coat);
  },
});

export const beastPictures: Painters = {
  nian_img_shou1_png: beast({ fur: '#e8953c', mane: '#c8402c', horns: 1 }),
  nian_img_shou2_png: beast({ fur: '#5aa0b8', mane: '#2f5f9c', horns: 2 }),
  nian_img_shou3_png: beast({ fur: '#c23a2c', mane: '#e0a52c', horns: 3 }),
};
