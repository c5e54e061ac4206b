import { lettering, linear, radial, random, roundRect, TURN, withShadow } from './brush';
import { drawAt, highRes } from './cityHalls';
import { roundSign } from './frames';
import type { Painter, Painters } from './painters';
import { style } from './style';

/** Names on the plates of the city's halls. */
const PLATES: Record<string, string> = {
  zjm_font_yzdt_png: '远征大厅',
  zjm_font_bwc_png: '比武场',
  zjm_font_tjp_png: '铁匠铺',
  zjm_font_xshd_png: '限时大厅',
  zjm_font_xs_png: '集市',
  zjm_font_jxg_png: '聚贤阁',
  zjm_font_czmb_png: '藏珍秘宝',
  zjm_font_gqg_png: '国器阁',
};

const plateWords = (text: string): Painter => ({
  size: [text.length * 25 + 14, 32],
  draw: (c, w, h) => lettering(c, text, w / 2, h / 2, 25, '#fff3d2', '#5a1a0c', 2.4),
});

/** Paints a name plate in lacquer and gold, or in grey for a locked hall. */
const plate = ([top, middle, low]: string[], [shine, metal]: string[]): Painter => ({
  size: [150, 44],
  edge: [34, 14, 34, 14],
  draw(c, w, h) {
    withShadow(c, 6, 3, () => {
      roundRect(c, 5, 4, w - 10, h - 11, 10);
      c.fillStyle = '#3d1a10';
      c.fill();
    });
    roundRect(c, 7, 6, w - 14, h - 15, 8);
    c.fillStyle = linear(c, 0, 0, 0, h, [0, top!], [0.5, middle!], [1, low!]);
    c.fill();
    c.strokeStyle = linear(c, 0, 0, 0, h, [0, shine!], [1, metal!]);
    c.lineWidth = 2.2;
    c.stroke();
    for (const x of [9, w - 9]) {
      c.beginPath();
      c.arc(x, h / 2 - 2, 5.5, 0, TURN);
      c.fillStyle = radial(c, x - 1, h / 2 - 4, 8, [0, shine!], [1, metal!]);
      c.fill();
      c.strokeStyle = '#3d1a10';
      c.lineWidth = 1.6;
      c.stroke();
    }
  },
});

/** Paints a bank of cloud with a flat foot, lit from above. */
const cloud = (w: number, h: number): Painter => ({
  size: [w, h],
  draw(c) {
    const next = random(w);
    const foot = h * 0.82;
    const puffs = Array.from({ length: 13 }, (_, index) => {
      const share = (index + 0.5) / 13;
      const r = h * (0.12 + 0.3 * Math.sin(share * Math.PI) * (0.6 + next() * 0.5));
      return [w * (0.09 + share * 0.82), foot - r * 0.72, r] as const;
    });
    for (const [grow, top, low] of [
      [5, 'rgba(255,252,240,.3)', 'rgba(255,236,205,0)'],
      [0, 'rgba(255,254,248,.95)', 'rgba(255,232,200,.12)'],
    ] as const) {
      c.beginPath();
      for (const [x, y, r] of puffs) {
        c.moveTo(x + r + grow, y);
        c.arc(x, y, r + grow, 0, Math.PI * 2);
      }
      c.fillStyle = linear(c, 0, h * 0.2, 0, foot + 6, [0, top], [1, low]);
      c.fill();
    }
  },
});

/** Paints an icon with its name below. */
const named = (sign: string, color: string, text: string): Painter => {
  const badge = roundSign(52, sign, color);
  return highRes(62, 58, c => {
    drawAt(c, 5, 0, c => badge.draw(c, 52, 52));
    lettering(c, text, 31, 48, 18, style.light, style.night, 2.4, 'Text');
  });
};

export const cityPictures: Painters = {
  ...Object.fromEntries(Object.entries(PLATES).map(([name, text]) => [name, plateWords(text)])),
  zjm_img_mingpai_png: plate(['#b84a32', '#8f2a1a', '#6a1d12'], ['#ffe9ac', '#b07a34']),
  zjm_img_mingpai2_png: plate(['#83868c', '#5d6066', '#44474c'], ['#e6e8ec', '#85898f']),
  zjm_img_xscan_png: roundSign(52, 'coins-pile', 'yellow'),
  zjm_btn_zk_png: roundSign(58, 'plain-arrow', 'yellow', Math.PI / 2),
  zjm_btn_sq_png: roundSign(58, 'plain-arrow', 'yellow', -Math.PI / 2),
  zjm_btn_zxlb_png: roundSign(76, 'present', 'red'),
  zjmtx_mc_yun_001_png: cloud(470, 130),
  zjmtx_mc_yun_002_png: cloud(520, 140),
  zjmtx_mc_yun_003_png: cloud(430, 110),
  v1_img_zhenrong1_png: named('chess-knight', 'purple', '阵容'),
  v1_img_haoyou_png: named('shaking-hands', 'green', '好友'),
  v1_img_paihangbang_png: named('trophy', 'yellow', '排行'),
  v1_img_renwu_png: named('scroll-unfurled', 'red', '任务'),
  v1_img_tuteng_png: named('totem-head', 'blue', '图腾'),
  v1_img_zhanbaoting_png: named('scroll-quill', 'purple', '战报'),
  v1_img_gonggao_png: named('hunting-horn', 'red', '公告'),
  v1_img_fenguo_png: named('flying-flag', 'green', '界限'),
  v1_img_jianghunlu_png: named('spell-book', 'blue', '将魂录'),
  v1_img_wujiangjinxiu_png: named('upgrade', 'yellow', '进修'),
  v1_img_junxian_png: named('medal', 'red', '军衔'),
};
