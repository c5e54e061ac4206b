import { type Context, icon, lettering, linear, radial, roundRect, shade, TURN } from './brush';
import type { Painter, Painters } from './painters';
import { style } from './style';

/** Paints a bar of one colour with a gleam along its upper half. Screens squeeze it as it empties. */
const filling = (top: string, bottom: string): Painter => ({
  size: [100, 12],
  draw(c, w, h) {
    roundRect(c, 0, 0, w, h, 2);
    c.fillStyle = linear(c, 0, 0, 0, h, [0, shade(top, 1.25)], [0.4, top], [1, bottom]);
    c.fill();
    c.fillStyle = 'rgba(255,255,255,.35)';
    c.fillRect(1, 1, w - 2, h * 0.28);
  },
});

/** Paints one of the four marks of anger. */
const pip = (top: string, bottom: string): Painter => ({
  size: [25, 7],
  draw(c, w, h) {
    roundRect(c, 0, 0, w, h, 2);
    c.fillStyle = '#140c08';
    c.fill();
    roundRect(c, 1.5, 1.5, w - 3, h - 3, 1);
    c.fillStyle = linear(c, 0, 0, 0, h, [0, top], [1, bottom]);
    c.fill();
  },
});

const medal = (c: Context, w: number, light: string, dark: string): void => {
  c.beginPath();
  c.arc(w / 2, w / 2, w / 2 - 3, 0, TURN);
  c.fillStyle = linear(c, 0, 0, 0, w, [0, '#f6dc9a'], [1, style.bronzeDark]);
  c.fill();
  c.beginPath();
  c.arc(w / 2, w / 2, w / 2 - 7, 0, TURN);
  c.fillStyle = linear(c, 0, 0, 0, w, [0, light], [1, dark]);
  c.fill();
};

/** Paints the icon of a formation: a dot for each general, in the colour of the country. `generals` are per country. */
const formation = (countries: number, generals: number): Painter => ({
  size: [64, 64],
  draw(c, w) {
    medal(c, w, '#7a3a1c', '#2e130a');
    const colours = ['#8ac8ff', '#a8e07a', '#ff9a7a', '#d8a8ff'];
    const spots = countries * generals;
    for (let i = 0; i < spots; i++) {
      const angle = (i / spots) * Math.PI * 2 - Math.PI / 2;
      const [x, y] = [w / 2 + Math.cos(angle) * 15, w / 2 + Math.sin(angle) * 15];
      c.beginPath();
      c.arc(x, y, 5.4, 0, TURN);
      c.fillStyle = colours[Math.floor(i / generals)]!;
      c.fill();
      c.lineWidth = 1.5;
      c.strokeStyle = '#fff6dc';
      c.stroke();
    }
  },
});

/** Paints the background of a side's name and bar. It is dark at the stage's edge, and transparent at the other. */
const sideBackground = (top: boolean): Painter => ({
  size: [720, 96],
  draw(c, w, h) {
    const [from, to] = top ? [0, h] : [h, 0];
    c.fillStyle = linear(
      c,
      0,
      from,
      0,
      to,
      [0, 'rgba(28,16,10,.92)'],
      [0.72, 'rgba(28,16,10,.7)'],
      [1, 'rgba(28,16,10,0)'],
    );
    c.fillRect(0, 0, w, h);
  },
});

const word = (text: string): Painter => ({
  size: [190, 190],
  draw(c, w) {
    const fill = linear(c, 0, 20, 0, w - 20, [0, '#fff7d0'], [0.5, '#ffcf5a'], [1, '#d8641a']);
    c.shadowColor = 'rgba(40,8,0,.7)';
    c.shadowBlur = 10;
    lettering(c, text, w / 2, w / 2 + 6, 160, fill, '#5a120a', 8);
  },
});

export const battlePictures: Painters = {
  zd_img_xuetiaod_png: {
    size: [40, 14],
    edge: 5,
    draw(c, w, h) {
      roundRect(c, 0, 0, w, h, 4);
      c.fillStyle = 'rgba(20,12,8,.9)';
      c.fill();
    },
  },
  // Bars of health: own side, enemies, and the trail of what a hit has removed. Then armour with its trail, and anger.
  zd_bar_xuetiao_png: filling('#86dc46', '#3c9418'),
  zd_bar_xuetiaoh_png: filling('#ff7650', '#c42414'),
  zd_bar_xuetiaob_png: filling('#fff0b4', '#ffd25a'),
  zd_bar_hujia_png: filling('#d4f0ff', '#5aa8e8'),
  zd_bar_hujiab_png: filling('#ffffff', '#c8dcec'),
  zd_img_nuqid_png: pip('#4a3a30', '#2a1e18'),
  zd_img_nuqi_png: pip('#ffc25a', '#e07a1a'),
  zd_img_nuqim_png: pip('#fff0a0', '#ff5a1e'),
  zd_img_dengji_png: {
    size: [32, 32],
    draw: (c, w) => medal(c, w, '#8a4a20', '#3a1a0a'),
  },
  /** Icon of a squad without a formation. */
  zd_img_zhenw_png: {
    size: [64, 64],
    draw(c, w) {
      medal(c, w, '#6a6258', '#2c2620');
      icon(c, 'rally-the-troops', w * 0.24, w * 0.24, w * 0.52, { fill: '#d8cdb8' });
    },
  },
  // Icons of the formations in `fight_array`.
  ...Object.fromEntries(
    [
      [3, 2],
      [2, 3],
      [4, 1],
      [1, 4],
      [1, 5],
      [1, 6],
    ].map(([countries, generals], index) => [`zd_img_zhenf${index + 1}_png`, formation(countries!, generals!)]),
  ),
  zd_img_dfxxd_png: sideBackground(true),
  zd_img_wfxxd_png: sideBackground(false),
  // The left and the right character of the announcement 开战 ("fight!").
  zd_fonts_zhan_png: word('开'),
  zd_fonts_dou_png: word('战'),
  zd_img_kaizhan_png: {
    size: [720, 200],
    draw(c, w, h) {
      const middle = [0.25, 0.75];
      c.fillStyle = linear(
        c,
        0,
        0,
        w,
        0,
        [0, 'rgba(120,20,10,0)'],
        [middle[0]!, 'rgba(120,20,10,.92)'],
        [middle[1]!, 'rgba(120,20,10,.92)'],
        [1, 'rgba(120,20,10,0)'],
      );
      c.fillRect(0, 18, w, h - 36);
      for (const y of [18, h - 22]) {
        c.fillStyle = linear(c, 0, 0, w, 0, [0, 'rgba(255,214,120,0)'], [0.5, '#ffd678'], [1, 'rgba(255,214,120,0)']);
        c.fillRect(0, y, w, 4);
      }
    },
  },
  /** Light behind the announcement, and around the winners. */
  zd_img_guangyun_png: {
    size: [420, 220],
    draw(c, w, h) {
      c.scale(1, h / w);
      c.fillStyle = radial(
        c,
        w / 2,
        w / 2,
        w / 2,
        [0, 'rgba(255,240,190,.95)'],
        [0.4, 'rgba(255,170,70,.5)'],
        [1, 'rgba(255,140,40,0)'],
      );
      c.fillRect(0, 0, w, w);
    },
  },
  // Light at the arrival of a state treasure, by its quality.
  ...Object.fromEntries(
    Object.entries({ bai: '255,250,232', zi: '200,130,255', jin: '255,206,96' }).map(([name, tone]) => [
      `gq_mc_${name}_png`,
      {
        size: [360, 200],
        draw(c, w, h) {
          c.scale(1, h / w);
          c.fillStyle = radial(
            c,
            w / 2,
            w / 2,
            w / 2,
            [0, `rgba(${tone},.9)`],
            [0.5, `rgba(${tone},.4)`],
            [1, `rgba(${tone},0)`],
          );
          c.fillRect(0, 0, w, w);
        },
      } satisfies Painter,
    ]),
  ),
};
