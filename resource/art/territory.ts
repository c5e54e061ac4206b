import { type Context, linear, roundRect, TURN } from './brush';
import { INK } from './buildings';
import { drawAt, highRes } from './cityHalls';
import type { Painter, Painters } from './painters';
import { between, OUTPOSTS, SCENE } from './places/spots';
import { map, PICTURE_SIZE } from './scenes/lands';
import type { Season } from './scenes/sky';

/** Size of the visible part of a map. */
const VISIBLE_SIZE = { width: 612, height: 760 };
/** Upper left corner of that part. */
const CORNER = { x: 54, y: 260 };

const road = (season: Season, seed: number): Painter => {
  const whole = map(
    season,
    seed,
    OUTPOSTS.map(([x, y]) => [x + CORNER.x, y + CORNER.y]),
  );
  return {
    size: [VISIBLE_SIZE.width, VISIBLE_SIZE.height],
    draw(c) {
      c.translate(-CORNER.x - (PICTURE_SIZE.width - SCENE.width) / 2, -CORNER.y);
      whole.draw(c, PICTURE_SIZE.width, SCENE.height);
    },
  };
};

/** Paints a smaller view of a land, for its card. */
const card = (land: Painter): Painter => ({
  size: [300, 410],
  draw(c) {
    c.scale(0.56, 0.56);
    c.translate(-40, -10);
    land.draw(c, VISIBLE_SIZE.width, VISIBLE_SIZE.height);
    c.resetTransform();
    c.fillStyle = linear(c, 0, 180, 0, 410, [0, 'rgba(24,14,8,0)'], [1, 'rgba(24,14,8,.72)']);
    c.fillRect(0, 0, 300, 410);
  },
});

/** Paints footsteps that lead to the next checkpoint. */
const steps = (from: number): Painter => {
  const { x, y, width, height } = between(from);
  const [[x0, y0], [x1, y1]] = [OUTPOSTS[from]!, OUTPOSTS[from + 1]!];
  return highRes(width, height, c => {
    c.translate(-x, -y);
    for (let share = 0.26; share < 0.8; share += 0.09) drawAt(c, x0 + (x1 - x0) * share, y0 + (y1 - y0) * share, step);
  });
};

function step(c: Context): void {
  c.beginPath();
  c.ellipse(0, 0, 11, 7, 0, 0, TURN);
  c.fillStyle = '#ffd35a';
  c.fill();
  c.lineWidth = 2.4;
  c.strokeStyle = INK;
  c.stroke();
}

/** Draws a golden disc behind the player's head on the map. */
function headBackground(c: Context): void {
  roundRect(c, 2, 2, 72, 72, 36);
  c.fillStyle = linear(c, 0, 0, 0, 76, [0, '#f3d68c'], [1, '#8f6228']);
  c.fill();
  c.lineWidth = 2;
  c.strokeStyle = INK;
  c.stroke();
}

const LANDS = {
  donghai: road('spring', 41),
  xiyu: road('desert', 23),
  nanjiang: road('autumn', 67),
  beimo: road('snow', 89),
};

export const territoryPictures: Painters = {
  ...Object.fromEntries(
    Object.entries(LANDS).flatMap(([name, land]) => [
      [`kjpt_bg_${name}_jpg`, land],
      [`kjpt_img_${name}_jpg`, card(land)],
    ]),
  ),
  ...Object.fromEntries(OUTPOSTS.slice(1).map((_, index) => [`kjpt_img_lxl${index + 1}_png`, steps(index)])),
  kjpt_img_hg_png: highRes(76, 76, headBackground),
};
