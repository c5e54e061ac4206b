import { type Context, icon, linear, radial, random, roundRect, shade, TURN } from './brush';
import { roundSign } from './frames';
import { numbered, type Painter, type Painters } from './painters';
import { title } from './words';

const NUMERALS = '一二三四五六七八九十';

/** Beams that rotate behind a figure. */
const beams: Painter = {
  size: [800, 800],
  draw(c, w) {
    const r = w / 2;
    c.translate(r, r);
    for (let i = 0; i < 24; i++) {
      const half = i % 2 ? 0.045 : 0.085;
      c.beginPath();
      c.moveTo(0, 0);
      c.arc(0, 0, r, -half, half);
      c.closePath();
      c.fillStyle = radial(
        c,
        0,
        0,
        r,
        [0, 'rgba(255,232,160,.5)'],
        [0.5, 'rgba(255,206,104,.2)'],
        [1, 'rgba(255,190,80,0)'],
      );
      c.fill();
      c.rotate(Math.PI / 12);
    }
  },
};

/** A round stone pedestal for a figure. */
const pedestal: Painter = {
  size: [260, 80],
  draw(c, w, h) {
    const disc = (y: number, colours: [string, string], rim?: string) => {
      c.beginPath();
      c.ellipse(w / 2, y, w * 0.48, h * 0.34, 0, 0, TURN);
      c.fillStyle = linear(c, 0, y - h * 0.34, 0, y + h * 0.34, [0, colours[0]], [1, colours[1]]);
      c.fill();
      if (!rim) return;
      c.strokeStyle = rim;
      c.lineWidth = 3;
      c.stroke();
    };
    disc(h * 0.6, ['#6b5138', '#4a3524']);
    disc(h * 0.4, ['#e6cf9c', '#b9955c'], '#8f6228');
    c.beginPath();
    c.ellipse(w / 2, h * 0.4, w * 0.36, h * 0.23, 0, 0, TURN);
    c.strokeStyle = 'rgba(143,98,40,.55)';
    c.lineWidth = 2;
    c.stroke();
  },
};

const ringOfLight: Painter = {
  size: [260, 80],
  draw(c, w, h) {
    for (const [width, alpha] of [
      [14, 0.25],
      [7, 0.6],
      [2.5, 1],
    ] as const) {
      c.beginPath();
      c.ellipse(w / 2, h / 2, w * 0.44, h * 0.36, 0, 0, TURN);
      c.lineWidth = width;
      c.strokeStyle = `rgba(255,226,140,${alpha})`;
      c.stroke();
    }
  },
};

const columnOfLight: Painter = {
  size: [300, 260],
  draw(c, w, h) {
    c.fillStyle = linear(
      c,
      0,
      0,
      w,
      0,
      [0, 'rgba(255,220,130,0)'],
      [0.5, 'rgba(255,240,190,1)'],
      [1, 'rgba(255,220,130,0)'],
    );
    c.fillRect(0, 0, w, h);
  },
};

/** Paints a dark hall, in front of which glowing objects are easy to see. */
function hall(light: string, dark: string, drawInside: (c: Context, w: number, h: number) => void): Painter {
  return {
    size: [640, 480],
    draw(c, w, h) {
      roundRect(c, 0, 0, w, h, 18);
      c.clip();
      c.fillStyle = linear(c, 0, 0, 0, h, [0, dark], [1, shade(light, 0.7)]);
      c.fillRect(0, 0, w, h);
      c.fillStyle = radial(c, w / 2, h * 0.5, w * 0.55, [0, `${light}cc`], [1, `${light}00`]);
      c.fillRect(0, 0, w, h);
      drawInside(c, w, h);
      roundRect(c, 2, 2, w - 4, h - 4, 17);
      c.lineWidth = 4;
      c.strokeStyle = '#b98a42';
      c.stroke();
    },
  };
}

function stars(c: Context, w: number, h: number): void {
  const next = random(11);
  for (let i = 0; i < 130; i++) {
    c.beginPath();
    c.arc(next() * w, next() * h, 0.6 + next() * 1.6, 0, TURN);
    c.fillStyle = `rgba(255,246,214,${0.25 + next() * 0.6})`;
    c.fill();
  }
}

/** Draws rings on the floor of the drill ground. */
function rings(c: Context, w: number, h: number): void {
  c.strokeStyle = 'rgba(255,220,150,.18)';
  for (const r of [0.2, 0.32, 0.46]) {
    c.beginPath();
    c.ellipse(w / 2, h * 0.62, w * r, w * r * 0.9, 0, 0, TURN);
    c.lineWidth = 3;
    c.stroke();
  }
}

/** Paints a dark globe in a golden ring, or only its inside in white, as a mask for the liquid in it. */
const globe = (asMask: boolean): Painter => ({
  size: [200, 200],
  draw(c, w) {
    const r = w / 2;
    c.beginPath();
    c.arc(r, r, r - 10, 0, TURN);
    c.fillStyle = asMask ? '#fff' : radial(c, r * 0.8, r * 0.7, r, [0, '#5b4a66'], [1, '#1f1626']);
    c.fill();
    if (asMask) return;
    c.lineWidth = 9;
    c.strokeStyle = linear(c, 0, 0, 0, w, [0, '#ffe2a0'], [1, '#8f6228']);
    c.stroke();
  },
});

/** The stone of a training step, before it glows. */
const stone: Painter = {
  size: [92, 92],
  draw(c, w) {
    const r = w / 2;
    for (const [size, light, dark] of [
      [0.94, '#b98a42', '#6a4a20'],
      [0.8, '#4a3426', '#2a1a12'],
    ] as const) {
      c.beginPath();
      c.arc(r, r, r * size, 0, TURN);
      c.fillStyle = linear(c, 0, 0, 0, w, [0, light], [1, dark]);
      c.fill();
    }
    icon(c, 'muscle-up', w * 0.25, w * 0.25, w * 0.5, { fill: 'rgba(255,226,160,.55)' });
  },
};

/** A wall of the treasury: lacquered posts, and light on what stands between them. */
const treasury: Painter = {
  size: [720, 720],
  draw(c, w, h) {
    c.fillStyle = linear(c, 0, 0, 0, h, [0, '#4a2618'], [0.5, '#8a5634'], [1, '#5a3020']);
    c.fillRect(0, 0, w, h);
    const bays = [-215, 0, 215];
    for (const bay of bays) {
      const x = w / 2 + bay;
      c.strokeStyle = 'rgba(40,18,10,.42)';
      c.lineWidth = 4;
      for (const y of [24, h / 2 + 12]) {
        roundRect(c, x - 82, y, 164, h / 2 - 36, 14);
        c.stroke();
      }
      for (const y of [0.26, 0.76]) {
        c.fillStyle = radial(c, x, h * y, 170, [0, 'rgba(255,214,130,.5)'], [1, 'rgba(255,190,90,0)']);
        c.fillRect(x - 170, h * y - 170, 340, 340);
      }
    }
    for (const post of [-350, -105, 105, 350]) {
      const x = w / 2 + post - 11;
      c.fillStyle = linear(c, x, 0, x + 22, 0, [0, '#7c1e12'], [0.35, '#d0503a'], [1, '#6a170e']);
      c.fillRect(x, 0, 22, h);
      c.strokeStyle = '#2b1d14';
      c.lineWidth = 3;
      c.strokeRect(x, -4, 22, h + 8);
    }
  },
};

/** Pictures of the screens where generals become stronger. */
export const growthPictures: Painters = {
  gq_img_ditu_png: treasury,
  js_img_guang_png: beams,
  wj_img_dizuo_png: pedestal,
  wj_img_guangquan_png: ringOfLight,
  wj_img_guangzhu_png: columnOfLight,
  gq_img_jjcg2_png: title('进阶成功'),
  wj_font_jxcg_png: title('觉醒成功'),
  // The badges of stars begin with the fifth star, those of degrees with the first degree.
  ...numbered(7, number => [`wuj_fonts_xx${number}_png`, title(`${starName(number + 4)}星`, 34)]),
  ...numbered(5, number => [`wuj_fonts_jx${number}_png`, title(`${NUMERALS[number - 1]}阶`, 34)]),
  wj_btn_sd_png: roundSign(64, 'padlock-open', 'green'),
  wj_btn_ysd_png: roundSign(64, 'padlock', 'red'),
  wj_btn_fenxiang_png: roundSign(64, 'conversation', 'blue'),
  wj_btn_chakan_png: roundSign(64, 'magnifying-glass', 'yellow'),
  wj_btn_tianfu_png: roundSign(64, 'skills', 'purple'),
  wj_btn_danyao_png: roundSign(64, 'round-potion', 'purple'),
  wj_img_shenqi_png: roundSign(72, 'broadsword', 'yellow'),
  qn_icon_wuqi_png: roundSign(120, 'biceps', 'red'),
  qn_icon_sheng_png: roundSign(120, 'heart-beats', 'green'),
  qn_icon_shuo_png: roundSign(120, 'brain', 'blue'),
  qn_bj_xinghe_png: hall('#3d4a86', '#141632', stars),
  xl_bj_jiaochang_png: hall('#7a4a2c', '#1f120c', rings),
  wj_bj_hecheng_png: hall('#6a3f86', '#1c1230', stars),
  xl_img_ding_png: globe(false),
  xl_img_dingzhao_png: globe(true),
  xl_img_yuandi_png: stone,
};

function starName(star: number): string {
  return star > 10 ? `十${NUMERALS[star - 11]}` : NUMERALS[star - 1]!;
}
