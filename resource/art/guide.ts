import { glow, round, shaded } from './brush';
import type { Painters } from './painters';

/** The finger that shows new players the way, and the ring that it taps into. */
export const guidePictures: Painters = {
  guide_img_hand_png: {
    size: [96, 110],
    draw(c) {
      c.translate(20, 4);
      c.rotate(-0.35);
      shaded(c, 8, 4, () => {
        c.beginPath();
        c.roundRect(4, 8, 20, 62, 10);
        c.roundRect(4, 44, 54, 46, 18);
        c.fillStyle = glow(c, 20, 30, 70, [0, '#fff3dc'], [1, '#eebf8e']);
        c.fill();
      });
      round(c, 8, 82, 46, 16, 5);
      c.fillStyle = '#b8382c';
      c.fill();
    },
  },
  guide_img_ring_png: {
    size: [120, 120],
    draw(c, w) {
      for (const [radius, color, line] of [
        [50, 'rgba(255,214,110,.45)', 12],
        [50, '#fff2c0', 4],
      ] as const) {
        c.beginPath();
        c.arc(w / 2, w / 2, radius, 0, 7);
        c.strokeStyle = color;
        c.lineWidth = line;
        c.stroke();
      }
    },
  },
};
