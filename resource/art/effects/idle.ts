import { type Context, icon, lettering, linear, radial, random, shade, TURN } from '../brush';
import { part } from '../parts';
import { type Scene, sine } from './scene';

/** Effects of the idle battlefield, drawn around the point at which they are placed. */

// ---- the carriage ----------------------------------------------------------------------------------------------------

function wheel(c: Context, x: number, turn: number): void {
  c.save();
  c.translate(x, -15);
  part(c, '#5a3820', () => c.ellipse(0, 0, 10, 19, 0, 0, TURN));
  part(c, '#a8743e', () => c.ellipse(0, 0, 6, 13.5, 0, 0, TURN), 2);
  c.strokeStyle = '#4a2c18';
  c.lineWidth = 2;
  for (let i = 0; i < 3; i++) {
    const angle = turn + (i / 3) * Math.PI;
    c.beginPath();
    c.moveTo(Math.cos(angle) * 6, Math.sin(angle) * 13.5);
    c.lineTo(-Math.cos(angle) * 6, -Math.sin(angle) * 13.5);
    c.stroke();
  }
  c.restore();
}

/** Draws the horse in front of the carriage, seen from behind. */
function horse(c: Context, t: number, walks: boolean): void {
  const step = walks ? sine(t) : 0;
  const bob = walks ? Math.abs(step) * 2.5 : sine(t) * 0.8;
  c.save();
  c.translate(0, -66 - bob);
  for (const side of [-1, 1]) {
    part(c, '#6d4428', () => c.roundRect(side * 10 - 5, 0 - side * step * 4, 10, 24, 4));
  }
  part(c, linear(c, 0, -34, 0, 10, [0, '#c08a52'], [1, '#85552f']), () => c.ellipse(0, -10, 20, 21, 0, 0, TURN));
  part(c, linear(c, 0, -60, 0, -26, [0, '#c08a52'], [1, '#9a6638']), () => c.ellipse(0, -38, 9.5, 16, 0, 0, TURN));
  for (const side of [-1, 1])
    part(c, '#9a6638', () => {
      c.moveTo(side * 3, -50);
      c.lineTo(side * 9, -62);
      c.lineTo(side * 10, -48);
    });
  part(c, '#3a2416', () => c.ellipse(0, -38, 3.6, 15, 0, 0, TURN), 1.6);
  const sway = sine(t, 0.2) * 5;
  part(c, '#3a2416', () => {
    c.moveTo(-4, -14);
    c.quadraticCurveTo(-9 + sway, 4, sway, 18);
    c.quadraticCurveTo(9 + sway, 4, 4, -14);
  });
  c.restore();
}

const coin = (c: Context, x: number, y: number, r = 6): void => {
  part(
    c,
    linear(c, 0, y - r, 0, y + r, [0, '#fff0a8'], [1, '#e0962a']),
    () => c.ellipse(x, y, r, r * 0.72, 0, 0, TURN),
    1.6,
  );
};

/** Draws the load of the carriage, which grows over time: some coins, a heap, or a heap with a chest. */
function load(c: Context, fill: number): void {
  const next = random(fill);
  const rows = [1, 3, 5][fill - 1]!;
  for (let row = 0; row < rows; row++) {
    const half = 30 - row * 5;
    for (let x = -half; x <= half; x += 9) coin(c, x + next() * 4 - 2, -50 - row * 6 + next() * 3);
  }
  if (fill < 3) return;
  part(c, linear(c, 0, -104, 0, -76, [0, '#d2552e'], [1, '#8c2a18']), () => c.roundRect(-19, -104, 38, 27, 5));
  part(c, '#ffd98a', () => c.rect(-19, -93, 38, 5), 1.6);
  part(c, '#fff0b8', () => c.arc(0, -90, 5, 0, TURN), 1.8);
}

function wagon(c: Context, fill: number, t: number, act: 'move' | 'stand' | 'attack'): void {
  const moves = act === 'move';
  const hop = act === 'attack' ? Math.sin(t * Math.PI) * 9 : moves ? Math.abs(sine(t * 2)) * 2 : 0;
  c.fillStyle = 'rgba(30,20,12,.3)';
  c.beginPath();
  c.ellipse(0, 0, 56, 15, 0, 0, TURN);
  c.fill();
  horse(c, t, moves);
  c.strokeStyle = '#5a3820';
  c.lineWidth = 5;
  for (const side of [-1, 1]) {
    c.beginPath();
    c.moveTo(side * 26, -34);
    c.lineTo(side * 15, -76);
    c.stroke();
  }
  for (const side of [-1, 1]) wheel(c, side * 42, moves ? (t * Math.PI * 2) / 3 : 0);
  c.save();
  c.translate(0, -hop);
  load(c, fill);
  part(c, linear(c, 0, -52, 0, -14, [0, '#c8824a'], [1, '#7a4424']), () => {
    c.moveTo(-40, -50);
    c.lineTo(40, -50);
    c.lineTo(35, -14);
    c.lineTo(-35, -14);
  });
  c.strokeStyle = 'rgba(50,26,12,.5)';
  c.lineWidth = 2;
  for (const y of [-39, -27]) {
    c.beginPath();
    c.moveTo(-38, y);
    c.lineTo(38, y);
    c.stroke();
  }
  part(c, '#ffd98a', () => c.roundRect(-43, -54, 86, 7, 3), 2);
  part(c, '#c22d1c', () => c.arc(0, -31, 10.5, 0, TURN), 2);
  lettering(c, '财', 0, -31, 14, '#ffe9a8');
  c.restore();
}

/** Draws sparkling gold above the carriage. */
function glitter(c: Context, t: number): void {
  c.fillStyle = radial(c, 0, -64, 70, [0, `rgba(255,226,120,${0.4 + sine(t) * 0.16})`], [1, 'rgba(255,190,60,0)']);
  c.fillRect(-74, -138, 148, 148);
  const next = random(9);
  for (let i = 0; i < 8; i++) {
    const life = (t + next()) % 1;
    const [x, y] = [(next() - 0.5) * 90, -46 - next() * 56];
    const size = 15 * Math.sin(life * Math.PI);
    icon(c, 'sparkles', x - size / 2, y - size / 2, size, { fill: '#fffbe0' });
  }
}

const CARRIAGE_AREA: Scene['area'] = [-76, -142, 152, 160];

const carriage = (fill: number, act: 'move' | 'stand' | 'attack', shines = false): Scene => ({
  area: CARRIAGE_AREA,
  frames: act === 'attack' ? 6 : 8,
  fps: act === 'stand' ? 6 : 10,
  draw(c, t) {
    wagon(c, fill, t, act);
    if (shines) glitter(c, t);
  },
});

// ---- missiles and hits -----------------------------------------------------------------------------------------------

/** A missile that flies to the left. The field rotates it. */
const flying = (draw: (c: Context, t: number) => void): Scene => ({
  area: [-34, -22, 76, 44],
  frames: 4,
  fps: 12,
  draw,
});

const arrow = flying(c => {
  c.fillStyle = linear(c, -20, 0, 40, 0, [0, 'rgba(255,240,200,.6)'], [1, 'rgba(255,240,200,0)']);
  c.fillRect(-10, -2, 50, 4);
  part(c, '#8a5a34', () => c.rect(-20, -1.5, 40, 3), 1.4);
  part(
    c,
    '#e6ecef',
    () => {
      c.moveTo(-31, 0);
      c.lineTo(-19, -6);
      c.lineTo(-19, 6);
    },
    1.6,
  );
  part(
    c,
    '#d2452a',
    () => {
      c.moveTo(12, 0);
      c.lineTo(24, -6);
      c.lineTo(20, 0);
      c.lineTo(24, 6);
    },
    1.4,
  );
});

const spell = flying((c, t) => {
  c.fillStyle = linear(c, -10, 0, 40, 0, [0, 'rgba(120,220,255,.8)'], [1, 'rgba(90,140,255,0)']);
  c.beginPath();
  c.moveTo(-8, -11);
  c.quadraticCurveTo(26, -5, 40, sine(t) * 5);
  c.quadraticCurveTo(26, 5, -8, 11);
  c.fill();
  c.fillStyle = radial(c, -8, 0, 20, [0, '#ffffff'], [0.45, '#9fe6ff'], [1, 'rgba(90,140,255,0)']);
  c.fillRect(-28, -20, 40, 40);
});

const hit = (light: string, colour: string): Scene => ({
  area: [-46, -46, 92, 92],
  frames: 6,
  fps: 18,
  draw(c, t) {
    const r = 14 + t * 28;
    c.globalAlpha = 1 - t;
    c.fillStyle = radial(c, 0, 0, r, [0, light], [0.5, colour], [1, `${colour}00`]);
    c.fillRect(-46, -46, 92, 92);
    c.strokeStyle = light;
    c.lineWidth = 4 * (1 - t) + 1;
    for (let i = 0; i < 7; i++) {
      const angle = (i / 7) * TURN + 0.4;
      c.beginPath();
      c.moveTo(Math.cos(angle) * r * 0.5, Math.sin(angle) * r * 0.5);
      c.lineTo(Math.cos(angle) * r, Math.sin(angle) * r);
      c.stroke();
    }
  },
});

/** The exclamation mark that appears over the first enemy squad. */
const alarm: Scene = {
  area: [-34, -70, 68, 84],
  frames: 16,
  fps: 14,
  draw(c, t) {
    const appearing = Math.min(1, t * 5);
    c.globalAlpha = t > 0.82 ? (1 - t) / 0.18 : 1;
    c.save();
    c.translate(0, -24 - Math.abs(Math.sin(t * 9)) * 8 * (1 - t));
    c.scale(appearing, appearing);
    part(c, linear(c, 0, -38, 0, 20, [0, '#ff8a4a'], [1, '#c2281a']), () => {
      c.moveTo(-9, -38);
      c.quadraticCurveTo(0, -43, 9, -38);
      c.lineTo(5, 4);
      c.quadraticCurveTo(0, 7, -5, 4);
    });
    part(c, linear(c, 0, 8, 0, 22, [0, '#ff8a4a'], [1, '#c2281a']), () => c.arc(0, 15, 6.5, 0, TURN));
    c.restore();
  },
};

// ---- stages and chapters ---------------------------------------------------------------------------------------------

/** Crossed swords over a fort that can be challenged. */
const challenge: Scene = {
  area: [-50, -60, 100, 110],
  frames: 12,
  fps: 12,
  draw(c, t) {
    const pulse = 0.5 + sine(t) * 0.5;
    c.strokeStyle = `rgba(255,210,110,${0.9 - pulse * 0.5})`;
    c.lineWidth = 4;
    c.beginPath();
    c.ellipse(0, 22, 34 + pulse * 10, 11 + pulse * 4, 0, 0, TURN);
    c.stroke();
    c.fillStyle = radial(c, 0, 0, 44, [0, `rgba(255,200,90,${0.34 * pulse})`], [1, 'rgba(255,160,40,0)']);
    c.fillRect(-48, -44, 96, 88);
    const size = 40 + pulse * 4;
    icon(c, 'crossed-swords', -size / 2, -58 + pulse * 3, size, { fill: '#fff3cf', stroke: '#a8281a', width: 44 });
  },
};

/** A fort that is conquered in smoke, with a new flag. */
const conquest: Scene = {
  area: [-80, -90, 160, 150],
  frames: 18,
  fps: 14,
  draw(c, t) {
    const next = random(6);
    for (let i = 0; i < 12; i++) {
      const angle = next() * TURN;
      const distance = (18 + next() * 42) * Math.min(1, t * 1.7);
      const r = 10 + t * 20;
      const [x, y] = [Math.cos(angle) * distance, Math.sin(angle) * distance * 0.6];
      c.fillStyle = radial(c, x, y, r, [0, `rgba(246,232,206,${0.75 * (1 - t)})`], [1, 'rgba(220,190,150,0)']);
      c.fillRect(x - r, y - r, r * 2, r * 2);
    }
    c.globalAlpha = Math.min(1, t * 3) * Math.min(1, (1 - t) * 4);
    const size = 54 + Math.max(0, 0.25 - t) * 200;
    icon(c, 'flying-flag', -size / 2, -52 - size / 2 + 20, size, { fill: '#5fc27a', stroke: '#1f4a2c', width: 34 });
  },
};

/** The banner that is shown when a chapter is complete. */
const cleared: Scene = {
  area: [-330, -120, 660, 260],
  frames: 22,
  fps: 14,
  draw(c, t) {
    const fadeIn = Math.min(1, t * 4);
    const fadeOut = Math.min(1, (1 - t) * 5);
    c.globalAlpha = fadeIn * fadeOut;
    c.fillStyle = linear(
      c,
      -320,
      0,
      320,
      0,
      [0, 'rgba(120,24,14,0)'],
      [0.25, 'rgba(120,24,14,.88)'],
      [0.75, 'rgba(120,24,14,.88)'],
      [1, 'rgba(120,24,14,0)'],
    );
    c.fillRect(-320, -44, 640, 88);
    c.fillStyle = linear(c, -320, 0, 320, 0, [0, 'rgba(255,220,130,0)'], [0.5, '#ffe39a'], [1, 'rgba(255,220,130,0)']);
    c.fillRect(-320, -46, 640, 3);
    c.fillRect(-320, 43, 640, 3);
    const size = 62 * (1 + (1 - fadeIn) * 1.4);
    lettering(c, '大获全胜', 0, 2, size, '#fff0c0');
    const next = random(12);
    for (let i = 0; i < 24; i++) {
      const distance = fadeIn * (90 + next() * 220);
      const angle = next() * TURN;
      const s = 4 + next() * 6;
      c.fillStyle = shade('#ffcf5a', 0.8 + next() * 0.5);
      c.fillRect(Math.cos(angle) * distance, Math.sin(angle) * distance * 0.38 + t * 40, s, s * 0.6);
    }
  },
};

/** Clouds that part before the next chapter. */
const opening: Scene = {
  area: [-170, -120, 340, 240],
  frames: 14,
  fps: 14,
  draw(c, t) {
    const next = random(15);
    for (let i = 0; i < 22; i++) {
      const side = i % 2 ? 1 : -1;
      const [x, y] = [side * (10 + next() * 60 + t * 90), (next() - 0.5) * 130];
      const r = 30 + next() * 30;
      c.fillStyle = radial(c, x, y, r, [0, `rgba(255,250,238,${0.85 * (1 - t)})`], [1, 'rgba(255,244,220,0)']);
      c.fillRect(x - r, y - r, r * 2, r * 2);
    }
  },
};

/** A scroll that opens from the middle. */
const scroll: Scene = {
  area: [-330, -150, 660, 300],
  frames: 16,
  fps: 16,
  draw(c, t) {
    const half = 40 + Math.min(1, t * 1.25) ** 0.6 * 270;
    c.save();
    c.scale(1, 0.45);
    c.fillStyle = radial(c, 0, 0, 320, [0, `rgba(255,222,140,${0.7 * (1 - t)})`], [1, 'rgba(255,200,90,0)']);
    c.fillRect(-330, -330, 660, 660);
    c.restore();
    c.globalAlpha = Math.min(1, (1 - t) * 4);
    for (const side of [-1, 1])
      part(c, linear(c, side * half - 9, 0, side * half + 9, 0, [0, '#8c2a18'], [0.5, '#e0703e'], [1, '#7a2014']), () =>
        c.roundRect(side * half - 9, -110, 18, 220, 8),
      );
  },
};

export const idleScenes: Record<string, Scene> = {
  ...Object.fromEntries(
    [1, 2, 3].flatMap(fill => [
      [`wj_xgt_cj_mc_${fill}`, carriage(fill, 'move')],
      [`wj_xgt_cjyd_mc_${fill}`, carriage(fill, 'stand')],
      [`wj_xgt_cjzd_mc_${fill}`, carriage(fill, 'attack')],
    ]),
  ),
  wj_mc_mcyichu_1: carriage(3, 'stand', true),
  wj_mc_mcyichu_2: carriage(3, 'move', true),
  wj_mc_mcyichu_3: carriage(3, 'attack', true),
  gjjm_mc_yctxty: { area: CARRIAGE_AREA, frames: 12, fps: 12, draw: glitter },
  gj_jian_attack: arrow,
  gj_jian_hurt: hit('#fff6d8', '#ffb04a'),
  gj_fashu_attack: spell,
  gj_fashu_hurt: hit('#ffffff', '#7ac8ff'),
  body_hurt: hit('#fffbe8', '#ff7a4a'),
  com_mc_thk_gth: alarm,
  gjjm_mc_sjpztx: challenge,
  gjjm_mc_tbzh: conquest,
  gjjm_mc_tgkm: cleared,
  ggtx_mc_js: opening,
  xgktc_mc_jzzk: scroll,
};
