import { type Context, canvas, lacquer, lettering, linear, withShadow } from './brush';
import { inscribe, type LetterStyle } from './fonts';
import { stamp, tab } from './frames';
import type { Painter, Painters } from './painters';
import { LACQUERS, style } from './style';

/** Stamps with words. Each line has the name of the picture and its text. */
const STAMPS = `
  com_font_ylq 已领取
  com_font_yjh 已激活
  com_font_wdc 未达成
  yjdq_fonts_ygm 已购买
  hd_font_shouqing 已售罄
  bs_fonts_ybcd 已穿戴
  com_font_bgtu2 探索中
  com_font_bgtu3 往出口
  com_font_bgtu4 最后一阵
  com_font_bgtu5 已结束
  tyjy_fonts_qdcg2 已完成
  tyjy_fonts_qdcg3 已结束
  com_img_sy 适用
  lm_font_ybm 已报名
  lm_font_yjs 已击杀
  com_fonts_cgjs 成功击杀
  bwc_img_jgcg 进攻成功
  bwc_img_fscg 防守成功`;

/** Grey stamps for failures and missed chances. */
const GREY_STAMPS = `
  com_img_bsy 不适用
  com_fonts_cgtp 成功逃脱
  bwc_img_jgsb 进攻失败
  bwc_img_fssb 防守失败`;

/** Golden titles for important moments. */
const TITLES = `
  com_fonts_gxhd 恭喜获得
  com_fonts_gxhdcj 恭喜获得
  com_fonts_gxhdwj 名将来投
  gq_fonts_gxhd 恭喜获得
  gq_font_sxcg 升星成功
  sj_fonts_jscg 晋升成功
  hgfj_fonts_jhcg 激活成功
  com_fonts_zlzyts 拖动地图，进军各城
  com_fonts_gaiz 历练
  com_fonts_qiangh 强化
  lm_fonts_sl 胜利
  lm_font_vs VS
  jzcbp_fonts_slzy 胜利
  dltx_fonts_gxgg 恭喜过关
  dltx_fonts_xyc 下一层
  dltx_fonts_dqcs 当前层
  txhw_fonts_guanj 冠军
  txhw_fonts_yaj 亚军
  txhw_fonts_jij 季军
  txhw_fonts_guanjs 冠军赛
  txhw_fonts_xiaozs 小组赛
  txhw_fonts_xuwyd 虚位以待
  rcfb_font_wjfb 武将副本
  rcfb_font_whfb 将魂副本
  rcfb_font_ttfb 图腾副本
  rcfb_font_tbfb 铜币副本
  rcfb_font_sqfb 战功副本
  rcfb_font_lbfb 练兵副本
  mrfb_img_mrfb 日常副本
  zd_fonts_sshtj 胜方统计
  zd_fonts_bshtj 败方统计`;

/** Plain names for rows of a list. */
const NAMES = `
  txhw_fonts_siq 四强
  txhw_fonts_baq 八强
  txhw_fonts_slq 十六强
  txhw_fonts_sslq 三十二强
  txhw_fonts_canyj 参与奖`;

/** Titles of defeats, in grey. */
const DEFEATS = `
  lm_fonts_sb 失败
  jzcbp_fonts_sbzy 失败`;

/** Small lacquered signs for corners and rows: name, colour, text. */
const SIGNS = `
  com_img_syz green 使用中
  tyjy_img_tuanzhang red 团长
  wj_fonts_pg blue 普攻
  wj_fonts_nq red 怒气
  bwc_s red 胜
  bwc_bai grey 败
  txhw_img_sheng red 胜
  txhw_img_bai grey 败
  txhw_img_wo green 我
  zysl_img_gail yellow 概率
  xl_img_dajiang red 路途大奖
  xl_img_tongguan green 已通关
  zysl_img_shous red 首胜
  sdn_img_st red 首通
  zlzy_icon_wei blue 魏
  zlzy_icon_shu green 蜀
  zlzy_icon_wu red 吴
  zlzy_icon_qun purple 群
  zlzy_fonts_wu grey 无
  zlzy_fonts_gh1 green 聚义
  zlzy_fonts_gh2 blue 同心
  zlzy_fonts_gh3 purple 虎贲
  zlzy_fonts_gh4 yellow 无双
  com_fonts_kong grey 空
  lzzb_fonts_xl red 血量
  lzzb_fonts_xl2 green 血量
  ttyl_img_ntqp_js blue 浇水
  ttyl_img_ntqp_lgbq green 除虫
  hgfj_fonts_gxsq red 神器
  hgfj_fonts_gxzb blue 装备
  xy_img_xy1 red 心法
  xy_img_xy2 blue 技法
  xy_img_xy3 purple 破阵
  xy_img_xy4 green 体魄
  xy_img_xy5 yellow 奇书`;

/** Signs that are shown very small, so their text fills them. */
const TAGS = `
  com_font_sbei2 red 双倍
  dltx_img_hd red 活动
  gj_img_huodong red 活动
  sdhd_img_xsjc red 活动
  gj_fonts_yitg02 green 已通关`;

const lines = (text: string): string[][] =>
  text
    .trim()
    .split('\n')
    .map(line => line.trim().split(' '));

/** Creates pictures from lines, each with a name and the arguments of `make`. */
export const table = (text: string, make: (...words: string[]) => Painter): Painters =>
  Object.fromEntries(lines(text).map(([name, ...words]) => [`${name}_png`, make(...words)]));

/** Paints text in brush letters with a metal shine and a dark rim. */
export function title(words: string, size = 64, [light, middle, dark] = ['#fffbe0', '#ffd05a', '#e0861e']): Painter {
  const measure = canvas(1, 1).getContext('2d');
  measure.font = `${size}px Brush`;
  return {
    size: [Math.ceil(measure.measureText(words).width) + 28, Math.ceil(size * 1.4)],
    draw(c, w, h) {
      withShadow(
        c,
        10,
        5,
        () => lettering(c, words, w / 2, h / 2, size, light!, '#4a1608', size * 0.08),
        'rgba(0,0,0,.55)',
      );
      const metal = linear(c, 0, h * 0.15, 0, h * 0.85, [0, light!], [0.5, middle!], [1, dark!]);
      lettering(c, words, w / 2, h / 2, size, metal);
    },
  };
}

/** Paints a name in the font and colour of labels on parchment. */
export function rowName(words: string, size = 26): Painter {
  const width = Math.max(words.length * (size + 1) + 8, 64);
  return {
    size: [width, size + 14],
    draw: (c, w, h) => lettering(c, words, w / 2, h / 2, size, style.heading, '', 0, 'Text'),
  };
}

/** Paints a small lacquered sign that is as wide as its text. */
export const sign = (colour: string, words: string, size = 21, margin = 22): Painter => ({
  size: [words.length * (size + 1) + margin, 34],
  draw(c: Context, w: number, h: number) {
    lacquer(c, 1, 1, w - 2, h - 5, 9, LACQUERS[colour]!);
    lettering(c, words, w / 2, h / 2 - 2, size, '#fff6dd', 'rgba(50,20,8,.6)', 1.6);
  },
});

/** Paints a tab with a text. The selected one is lit. */
export const wordTab = (words: string, on: boolean): Painter => ({
  size: [110, 60],
  draw(c, w, h) {
    tab(on).draw(c, w, h);
    lettering(c, words, w / 2, h / 2 - 1, 28, on ? '#fffaf3' : '#d8cbb4', on ? '#875d33' : '', 1.8);
  },
});

/** Paints a word that rises over a fighter like a number. */
const floatingWord = (words: string, size: number, look: LetterStyle): Painter => ({
  size: [words.length * size + 20, 48],
  draw: (c, w, h) => inscribe(c, [[words, w / 2, h / 2]], size, { font: 'Heavy', ...look }),
});

/** Paints the text before an action's total damage or healing. It is low in the picture, below the back row's feet. */
const totalLabel = (words: string, look: LetterStyle): Painter => ({
  size: [112, 44],
  draw: (c, w) => inscribe(c, [[words, w / 2, 29]], 29, { font: 'Heavy', ...look }),
});

const FLOATING_WORDS: Painters = {
  zd_fonts_shanb_png: floatingWord('闪避', 36, { light: '#ffffff', dark: '#cdeaff', rim: '#2a74c4', edge: '#08203c' }),
  zd_fonts_qingc_png: floatingWord('清除', 31, { light: '#ffffff', dark: '#dcd2f4', edge: '#34264c' }),
  zd_fonts_csft_png: floatingWord('分担', 28, { light: '#ffffff', dark: '#d8ccb4', edge: '#34281a' }),
  zd_fonts_zsh_png: totalLabel('总伤害', { light: '#fff6b8', dark: '#ffb02a', edge: '#4a2006' }),
  zd_fonts_zjx_png: totalLabel('总治疗', { light: '#e6ffc0', dark: '#62d432', edge: '#0c3404' }),
};

/** Tabs for the kinds of equipment. */
const TABS = [
  ['wq', '武器'],
  ['xz', '鞋子'],
  ['yf', '衣服'],
  ['kz', '头盔'],
] as const;

export const wordPictures: Painters = {
  ...table(STAMPS, words => stamp(words!, '#a32a1c')),
  ...table(GREY_STAMPS, words => stamp(words!, '#6f6a62')),
  ...table(TITLES, words => title(words!)),
  ...FLOATING_WORDS,
  ...table(NAMES, words => rowName(words!, 46)),
  ...table(DEFEATS, words => title(words!, 64, ['#f4f2ee', '#b4b0aa', '#6f6a66'])),
  ...table(SIGNS, (colour, words) => sign(colour!, words!)),
  ...table(TAGS, (colour, words) => sign(colour!, words!, 28, 8)),
  ...Object.fromEntries(
    TABS.flatMap(([key, words]) => [
      [`tjp_btn_${key}a_png`, wordTab(words, false)],
      [`tjp_btn_${key}l_png`, wordTab(words, true)],
    ]),
  ),
};
