/*
 * Paints the frames of four effects, each a scene that pairs a frame area and a rate with a draw
 * function. The function computes the whole picture from `t`, so nothing is carried over from one
 * frame to the next. `drawAt` moves the origin from the corner of the area to the middle of the
 * effect, and the helpers then draw around 0, 0.
 */
import { type Context, icon, lettering, radial, TURN } from '../brush';
import { drawAt } from '../cityHalls';
import { type Scene, sine } from './scene';

/** Effects in the imperial city. The game places them by the upper left corner of their frames. */

const drawIcon = (c: Context, name: string, size: number, fill: string): void =>
  icon(c, name, -size / 2, -size / 2, size, { fill, stroke: '#2a1a12', width: 36 });

/** Draws a dome of light around a player who cannot be attacked. */
function dome(c: Context, t: number): void {
  const r = 74 + sine(t) * 2;
  c.fillStyle = radial(
    c,
    0,
    0,
    r,
    [0, 'rgba(255,230,150,.05)'],
    [0.75, 'rgba(255,220,120,.18)'],
    [0.94, 'rgba(255,236,170,.75)'],
    [1, 'rgba(255,220,120,0)'],
  );
  c.fillRect(-r, -r, r * 2, r * 2);
  c.lineCap = 'round';
  for (let arc = 0; arc < 3; arc++) {
    c.strokeStyle = 'rgba(255,250,225,.85)';
    c.lineWidth = 4;
    c.beginPath();
    // The arcs start a third of a turn apart, so turning them by a third lays each one on the
    // next. The caller passes `t / 3`, which makes the rotation end where it began.
    c.arc(0, 0, r - 7, t * TURN + (arc * TURN) / 3, t * TURN + (arc * TURN) / 3 + 0.5);
    c.stroke();
  }
}

/** Draws healing light that rises from the floor. */
function spring(c: Context, t: number): void {
  drawAt(c, 0, 0, c => {
    c.scale(1, 0.4);
    for (const phase of [0, 0.5]) {
      const life = (t + phase) % 1;
      // The opacity is zero at both ends of `life`, which hides the jump of the radius from 106
      // back to 40.
      c.strokeStyle = `rgba(150,240,140,${Math.sin(life * Math.PI) * 0.85})`;
      c.lineWidth = 7;
      c.beginPath();
      c.arc(0, 0, 40 + life * 66, 0, TURN);
      c.stroke();
    }
  });
  for (let index = 0; index < 7; index++) {
    const life = (t + index / 7) % 1;
    // Steps of 2.4 radians scatter the crosses over the width without a visible row.
    const [x, y] = [Math.sin(index * 2.4) * 72, -life * 120 + Math.cos(index * 2.4) * 20];
    c.globalAlpha = Math.sin(life * Math.PI);
    c.fillStyle = '#b8f59a';
    c.fillRect(x - 7, y - 2, 14, 4);
    c.fillRect(x - 2, y - 7, 4, 14);
  }
  c.globalAlpha = 1;
}

export const kingbattleClips: Record<string, Scene> = {
  hczb_mc_wudi: {
    area: [0, 0, 220, 220],
    frames: 12,
    fps: 10,
    draw: (c, t) => drawAt(c, 110, 105, c => dome(c, t / 3)),
  },
  hczb_mc_zlz: { area: [0, 0, 300, 300], frames: 14, fps: 9, draw: (c, t) => drawAt(c, 150, 225, c => spring(c, t)) },
  hczb_mc_klqxztx: {
    area: [0, 0, 100, 120],
    frames: 10,
    fps: 12,
    draw(c, t) {
      c.fillStyle = radial(c, 50, 67, 44, [0, 'rgba(255,240,160,.95)'], [1, 'rgba(255,200,80,0)']);
      c.fillRect(0, 20, 100, 100);
      // The absolute value turns one sine period into two hops, between y 64 and 57.
      drawAt(c, 50, 64 - Math.abs(sine(t)) * 7, c => {
        c.rotate(sine(t, 0.2) * 0.12);
        drawIcon(c, 'open-treasure-chest', 46, '#ffd98a');
      });
    },
  },
  hczb_zdtzz: {
    area: [0, 0, 220, 150],
    frames: 12,
    fps: 12,
    draw(c, t) {
      drawAt(c, 110, 66, c => {
        c.rotate(sine(t) * 0.16);
        drawIcon(c, 'crossed-swords', 58 + Math.abs(sine(t)) * 6, '#ffe39a');
      });
      lettering(c, '自动战斗中', 110, 122, 28, '#ffe39a', '#4a1608');
    },
  },
};
