import { type Context, linear, radial, roundRect, TURN, withShadow } from './brush';
import type { Painters } from './painters';

/** The tutorial's hand, and the ring at its fingertip. */
export const guidePictures: Painters = {
  guide_img_hand_png: {
    size: [96, 110],
    draw(c) {
      c.translate(20, 4);
      c.rotate(-0.35);
      withShadow(c, 8, 4, () => {
        c.beginPath();
        c.roundRect(4, 8, 20, 62, 10);
        c.roundRect(4, 44, 54, 46, 18);
        c.fillStyle = radial(c, 20, 30, 70, [0, '#fff3dc'], [1, '#eebf8e']);
        c.fill();
      });
      roundRect(c, 8, 82, 46, 16, 5);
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
        c.arc(w / 2, w / 2, radius, 0, TURN);
        c.strokeStyle = color;
        c.lineWidth = line;
        c.stroke();
      }
    },
  },
  /** Light that runs over the mission panel while an award can be claimed. */
  rwt_mc_jllq_10_png: {
    size: [120, 96],
    draw(c, w, h) {
      c.fillStyle = linear(
        c,
        0,
        0,
        w,
        0,
        [0, 'rgba(255,190,60,0)'],
        [0.5, 'rgba(255,190,60,.5)'],
        [1, 'rgba(255,190,60,0)'],
      );
      c.fillRect(0, 0, w, h);
    },
  },
};

/** Size of the mission panel. */
const PANEL = { w: 310, h: 104 };

export const guideScenes = {
  /** A golden frame that pulses around the mission panel, and leaves its text free. */
  rwt_mc_jllq: {
    area: [-PANEL.w / 2 - 10, -PANEL.h / 2 - 10, PANEL.w + 20, PANEL.h + 20] as [number, number, number, number],
    frames: 12,
    fps: 12,
    draw(c: Context, t: number): void {
      const beat = 0.5 + Math.sin(t * Math.PI * 2) / 2;
      for (const [line, alpha] of [
        [14, 0.25 * beat],
        [8, 0.35 + 0.2 * beat],
        [3, 0.9],
      ] as const) {
        c.beginPath();
        c.roundRect(-PANEL.w / 2 + 2, -PANEL.h / 2 + 2, PANEL.w - 4, PANEL.h - 4, 12);
        c.strokeStyle = `rgba(255,196,64,${alpha})`;
        c.lineWidth = line;
        c.stroke();
      }
    },
  },
  /** Arrow with two heads, which asks new players to swap two generals in the line-up. */
  yd_mc_jtdh: {
    area: [-100, -40, 200, 80] as [number, number, number, number],
    frames: 12,
    fps: 12,
    draw(c: Context, t: number): void {
      const reach = 66 + 8 * Math.sin(t * Math.PI * 2);
      c.beginPath();
      c.moveTo(-reach, 0);
      c.lineTo(reach, 0);
      for (const side of [-1, 1]) {
        c.moveTo(side * (reach - 20), -18);
        c.lineTo(side * reach, 0);
        c.lineTo(side * (reach - 20), 18);
      }
      c.lineCap = c.lineJoin = 'round';
      for (const [line, color] of [
        [16, '#8a4a10'],
        [9, '#ffd75e'],
      ] as const) {
        c.lineWidth = line;
        c.strokeStyle = color;
        c.stroke();
      }
    },
  },
};
