import {
  type Context,
  fibres,
  hills,
  icon,
  lacquer,
  lettering,
  linear,
  parchment,
  pine,
  radial,
  random,
  roundRect,
  TURN,
  withShadow,
} from './brush';
import { general } from './figures/figures';
import { LOOKS } from './figures/looks';
import { bar, button, cross, dot, inset, ribbon, roundSign, row, tab, window } from './frames';
import { pagoda } from './landscape';
import type { Painter, Painters } from './painters';
import { style } from './style';

/** The first picture that players see: hills in the mist under a red sun. */
const landscape: Painter = {
  size: [1280, 1560],
  draw(c, w, h) {
    c.fillStyle = linear(c, 0, 0, 0, h, [0, '#efe2c0'], [0.35, '#d9c197'], [0.7, '#9b7c58'], [1, '#3a281b']);
    c.fillRect(0, 0, w, h);
    fibres(c, 0, 0, w, h, 0.06);
    const sun = { x: w * 0.62, y: h * 0.27, r: 92 };
    c.fillStyle = radial(c, sun.x, sun.y, 320, [0, 'rgba(255,196,130,.55)'], [1, 'rgba(255,196,130,0)']);
    c.fillRect(0, 0, w, h);
    c.fillStyle = linear(c, 0, sun.y - sun.r, 0, sun.y + sun.r, [0, '#d5452c'], [1, '#b5321f']);
    c.beginPath();
    c.arc(sun.x, sun.y, sun.r, 0, TURN);
    c.fill();
    cranes(w, h);
    hills(c, w, h, h * 0.3, 7, 21, [120, 104, 84]);
    pagoda(c, w * 0.735, h * 0.322, 84, 'rgba(44,30,21,.86)');
    const next = random(5);
    for (let i = 0; i < 16; i++)
      pine(c, next() * w, h * (0.74 + next() * 0.2), 60 + next() * 90, `rgba(30,21,14,${0.55 + next() * 0.4})`);
    c.fillStyle = linear(c, 0, h * 0.62, 0, h, [0, 'rgba(30,19,12,0)'], [1, 'rgba(30,19,12,.82)']);
    c.fillRect(0, 0, w, h);

    function cranes(width: number, height: number): void {
      for (const [x, y, size] of [
        [0.3, 0.2, 34],
        [0.36, 0.175, 26],
        [0.42, 0.21, 22],
      ] as const) {
        c.strokeStyle = 'rgba(40,26,18,.75)';
        c.lineWidth = size / 9;
        c.beginPath();
        c.moveTo(width * x - size, height * y - size * 0.2);
        c.quadraticCurveTo(width * x - size * 0.4, height * y - size * 0.5, width * x, height * y);
        c.quadraticCurveTo(width * x + size * 0.4, height * y - size * 0.5, width * x + size, height * y - size * 0.2);
        c.stroke();
      }
    }
  },
};

/** Three brothers on their rock. They are separate from the hills, to keep their place in a window of any width. */
const brothers: Painter = {
  size: [720, 740],
  draw(c, w) {
    const scale = 0.82;
    const middle = w / 2 / scale;
    c.scale(scale, scale);
    cliff(c, middle, 570);
    for (const [name, x, size] of [
      ['张飞', -190, 1.62],
      ['关羽', 185, 1.7],
      ['刘备', 0, 1.8],
    ] as const)
      standing(c, name, middle + x, 566 + Math.abs(x) * 0.05, size);
  },
};

/** Draws the rock of the three brothers, between the game's name and the choice of a server. */
function cliff(c: Context, x: number, y: number): void {
  const next = random(12);
  c.fillStyle = radial(c, x, y - 150, 420, [0, 'rgba(255,214,150,.5)'], [1, 'rgba(255,214,150,0)']);
  c.fillRect(x - 420, y - 570, 840, 840);
  c.beginPath();
  c.moveTo(x - 430, y + 330);
  let rough = 0;
  for (let side = -430; side <= 430; side += 6) {
    rough = rough * 0.86 + (next() - 0.5) * 9;
    const beyondTop = Math.max(0, Math.abs(side) - 225);
    c.lineTo(x + side, y + 300 * (1 - Math.exp(-((beyondTop / 115) ** 2))) + rough);
  }
  c.lineTo(x + 430, y + 330);
  c.closePath();
  c.fillStyle = linear(c, 0, y, 0, y + 300, [0, '#6b5238'], [0.16, '#46321f'], [1, 'rgba(40,26,16,0)']);
  c.fill();
  // Faces of rock that catch the light.
  for (let i = 0; i < 12; i++) {
    const from = x - 252 + i * 42;
    const depth = 60 + next() * 110;
    c.beginPath();
    c.moveTo(from, y + 24 + next() * 10);
    c.lineTo(from + 22 + next() * 20, y + 22);
    c.lineTo(from + 10 + next() * 12, y + depth);
    c.closePath();
    c.fillStyle = linear(c, 0, y + 20, 0, y + depth, [0, 'rgba(150,116,76,.15)'], [1, 'rgba(150,116,76,0)']);
    c.fill();
  }
}

function standing(c: Context, name: string, x: number, y: number, scale: number): void {
  c.save();
  c.translate(x, y);
  c.scale(scale, scale);
  c.fillStyle = 'rgba(20,10,4,.4)';
  c.beginPath();
  c.ellipse(2, 2, 42, 9, 0, 0, TURN);
  c.fill();
  general(c, LOOKS[name]!, { wind: 0.8 });
  c.restore();
}

const title: Painter = {
  size: [560, 300],
  draw(c, w) {
    withShadow(
      c,
      18,
      6,
      () => lettering(c, '三国', w / 2 - 10, 120, 210, '#2a1710', '#f7ecd2', 7),
      'rgba(60,30,10,.45)',
    );
    lettering(c, '群雄逐鹿', w / 2, 256, 46, '#8c2418', '#f7ecd2', 4);
    c.save();
    c.translate(w - 74, 150);
    c.rotate(0.05);
    roundRect(c, -30, -46, 60, 92, 8);
    c.fillStyle = '#a8271a';
    c.fill();
    lettering(c, '天', 0, -22, 40, '#fbeed2');
    lettering(c, '下', 0, 22, 40, '#fbeed2');
    c.restore();
  },
};

const mist: Painter = {
  size: [1700, 220],
  draw(c, w, h) {
    const next = random(3);
    for (let i = 0; i < 42; i++) {
      const x = next() * w;
      const y = h * (0.35 + next() * 0.3);
      const r = 70 + next() * 90;
      c.save();
      c.translate(x, y);
      c.scale(2.4, 0.55);
      c.fillStyle = radial(c, 0, 0, r, [0, 'rgba(250,240,218,.24)'], [1, 'rgba(250,240,218,0)']);
      c.fillRect(-r, -r, r * 2, r * 2);
      c.restore();
    }
  },
};

const petal: Painter = {
  size: [26, 22],
  draw(c, w, h) {
    c.beginPath();
    c.moveTo(2, h / 2);
    c.quadraticCurveTo(w * 0.4, -3, w - 2, h * 0.4);
    c.quadraticCurveTo(w * 0.7, h * 0.6, w - 4, h * 0.72);
    c.quadraticCurveTo(w * 0.4, h + 3, 2, h / 2);
    c.fillStyle = linear(c, 0, 0, w, h, [0, '#ffe3e6'], [1, '#ea7f8c']);
    c.fill();
  },
};

const serverPlate = (isOpaque: boolean): Painter => ({
  size: [418, 68],
  edge: [60, 24, 60, 24],
  draw(c, w, h) {
    withShadow(c, 8, 3, () => {
      roundRect(c, 6, 4, w - 12, h - 12, (h - 12) / 2);
      c.fillStyle = style.bronzeDark;
      c.fill();
    });
    roundRect(c, 9, 7, w - 18, h - 18, (h - 18) / 2);
    c.fillStyle = isOpaque ? linear(c, 0, 0, 0, h, [0, '#4a3426'], [1, '#2a1b12']) : 'rgba(42,27,18,.78)';
    c.fill();
  },
});

/** A wide golden button for the main action of the start screen. */
const enterButton: Painter = {
  size: [260, 88],
  edge: [44, 36, 44, 36],
  draw(c, w, h) {
    lacquer(c, 6, 3, w - 12, h - 12, 24, { top: '#ffe08a', bottom: '#d3761c', rim: '#6d3c10' });
    for (const side of [-1, 1]) {
      c.save();
      c.translate(w / 2 + side * (w / 2 - 30), h / 2 - 3);
      icon(c, 'flower-emblem', -14, -14, 28, { fill: 'rgba(120,60,12,.5)' });
      c.restore();
    }
  },
};

const statusDot = (color: string): Painter => ({
  size: [24, 24],
  draw(c, w) {
    c.beginPath();
    c.arc(w / 2, w / 2, 7, 0, TURN);
    c.fillStyle = color;
    c.shadowColor = color;
    c.shadowBlur = 8;
    c.fill();
  },
});

/** Paints a round badge with two words, one below the other. */
const roundBadge = (text: string, top: string, bottom: string): Painter => ({
  size: [161, 161],
  draw(c, w, h) {
    c.beginPath();
    c.arc(w / 2, h / 2, 62, 0, TURN);
    c.fillStyle = radial(c, w / 2, h / 2, 66, [0, top], [1, bottom]);
    c.fill();
    c.lineWidth = 4;
    c.strokeStyle = style.bronzeLight;
    c.stroke();
    const [first = '', second = ''] = text.split(' ');
    lettering(c, first, w / 2, h / 2 - 18, 34, '#fff3d2', '#5a1a0c', 3);
    lettering(c, second, w / 2, h / 2 + 20, 34, '#fff3d2', '#5a1a0c', 3);
  },
});

const closeButton = cross(64);

const plate = (color: string): Painter => ({ ...button(color), size: [217, 73] });

/** Pictures of the error box of the start screen, which always stay loaded. */
export const startBox: Painters = {
  cxlj_img_dg_png: {
    size: [240, 240],
    edge: [60, 90, 60, 60],
    draw: (c, w, h) => parchment(c, 6, 4, w - 12, h - 14, 28),
  },
  start_com_tab_dlu_png: enterButton,
};

export const startPage: Painters = {
  start_title_png: title,
  start_heroes_png: brothers,
  start_mist_png: mist,
  start_petal_png: petal,
  con_img_login_png: {
    size: [720, 74],
    draw(c, w, h) {
      c.fillStyle = linear(c, 0, 0, w, 0, [0, 'rgba(20,12,8,0)'], [0.5, 'rgba(20,12,8,.5)'], [1, 'rgba(20,12,8,0)']);
      c.fillRect(0, 0, w, h);
      const text = { font: 'Text', fill: 'rgba(255,250,243,.85)' };
      lettering(
        c,
        '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。',
        w / 2,
        24,
        18,
        text.fill,
        '',
        0,
        text.font,
      );
      lettering(
        c,
        '适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。',
        w / 2,
        50,
        18,
        text.fill,
        '',
        0,
        text.font,
      );
    },
  },
  com_img_gonggao_png: {
    size: [588, 830],
    draw(c, w, h) {
      parchment(c, 6, 290, w - 12, h - 300, 28);
      c.save();
      roundRect(c, 30, 20, w - 60, 300, 24);
      c.clip();
      c.fillStyle = linear(c, 0, 20, 0, 320, [0, '#f4dba4'], [1, '#c8643a']);
      c.fillRect(0, 0, w, 340);
      c.fillStyle = 'rgba(180,50,30,.85)';
      c.beginPath();
      c.arc(w * 0.74, 120, 60, 0, TURN);
      c.fill();
      c.restore();
      c.save();
      roundRect(c, 30, 20, w - 60, 300, 24);
      c.clip();
      c.translate(30, 20);
      hills(c, w - 60, 380, 90, 4, 8, [150, 84, 50]);
      c.translate(-30, -20);
      standing(c, '赵云', w * 0.82, 330, 1.35);
      standing(c, '诸葛亮', w * 0.59, 336, 1.35);
      c.restore();
      lettering(c, '天下', w * 0.24, 108, 88, '#fff3d2', '#6b2413', 7);
      lettering(c, '大势', w * 0.24, 206, 88, '#fff3d2', '#6b2413', 7);
      lacquer(c, 130, 330, w - 260, 60, 20, { top: '#b5533c', bottom: '#7c2116', rim: '#4a130c' });
    },
  },
  com_img_tc2_png: window,
  st_com_img_tckls_png: window,
  st_com_btn_guanbi_png: closeButton,
  jgg_img_shurukuang_png: inset(60, 60, 'rgba(255,255,255,.55)', 10),
  com_btn_red_1_png: plate('red'),
  com_btn_yellow_1_png: plate('yellow'),
  com_img_dludi_png: serverPlate(true),
  com_img_dludi2_png: serverPlate(false),
  start_com_img_rcrw1_png: statusDot('#c9c4b8'),
  start_com_img_rcrw2_png: statusDot('#5fe04e'),
  start_com_img_rcrw3_png: statusDot('#ff5a44'),
  com_img_lu_png: dot('#a8ee7a', '#3f9a1c', 22),
  com_img_hui_png: dot('#e2ddd0', '#8f8a80', 22),
  com_img_hong_png: dot('#ff9a80', '#c01f10', 22),
  start_com_img_tab2_png: window,
  start_com_img_klsh_png: inset(60, 60),
  start_com_img_klss_png: row,
  start_com_tab_xzl_png: tab(true),
  start_com_tab_ctl_png: tab(false),
  com_btn_close_start_png: closeButton,
  start_com_btn_X_png: closeButton,
  start_com_btn_yellow_png: plate('yellow'),
  com_tub_gonggao_png: roundSign(76, 'scroll-unfurled', 'red'),
  com_img_gxdx2_png: tickBox(true),
  com_img_gxddx2_png: tickBox(false),
  com_bar_green2_png: bar('#d4ef7a', '#6fa52c', '#2f4d12', 80, 24),
  start_com_bar_b1_png: bar('#4a3a2c', '#20160f', '#8f6228', 80, 28),
  com_img_scdll_png: {
    size: [240, 154],
    edge: [60, 50, 60, 50],
    draw(c, w, h) {
      roundRect(c, 8, 4, w - 16, h - 12, 22);
      c.fillStyle = 'rgba(36,22,14,.82)';
      c.fill();
      c.strokeStyle = style.bronzeDark;
      c.lineWidth = 3;
      c.stroke();
    },
  },
  dl_bar_mfvip_png: roundBadge('免费 贵族', '#e0563e', '#7c1e12'),
  dl_bar_wxwj_png: roundBadge('五星 武将', '#d8a83a', '#76430d'),
  dl_bar_yyhb_png: roundBadge('一元 红包', '#f0644a', '#a02010'),
  dengle_mc_jiazait_001_png: {
    size: [190, 190],
    draw(c, w, h) {
      c.translate(w / 2, h / 2);
      for (let i = 0; i < 24; i++) {
        c.rotate((Math.PI * 2) / 24);
        c.fillStyle = `rgba(255,214,120,${i / 24})`;
        c.beginPath();
        c.ellipse(0, -80, 4, 9, 0, 0, TURN);
        c.fill();
      }
    },
  },
  start_img_tabs3_png: ribbon(341, 40),
};

export const startBackground = landscape;

function tickBox(on: boolean): Painter {
  return {
    size: [44, 44],
    draw(c, w, h) {
      roundRect(c, 8, 8, w - 16, h - 16, 7);
      c.fillStyle = 'rgba(30,19,12,.7)';
      c.fill();
      c.strokeStyle = style.bronzeLight;
      c.lineWidth = 2.5;
      c.stroke();
      if (!on) return;
      c.strokeStyle = '#8fe04a';
      c.lineWidth = 5;
      c.lineCap = 'round';
      c.lineJoin = 'round';
      c.beginPath();
      c.moveTo(w * 0.3, h * 0.52);
      c.lineTo(w * 0.46, h * 0.68);
      c.lineTo(w * 0.74, h * 0.32);
      c.stroke();
    },
  };
}

/** The sign that tells the minimum age of players. */
export const ageSign: Painter = {
  size: [90, 116],
  draw(c, w, h) {
    c.fillStyle = '#f4f0e4';
    c.roundRect(2, 2, w - 4, h - 4, 10);
    c.fill();
    c.fillStyle = '#3f8f4c';
    c.fillRect(2, h - 34, w - 4, 24);
    c.textAlign = 'center';
    c.font = '46px Text';
    c.fillText('12+', w / 2, 58);
    c.font = '18px Text';
    c.fillStyle = '#fff';
    c.fillText('适龄提示', w / 2, h - 15);
  },
};
