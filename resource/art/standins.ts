import { fade, fibres, hills, icon, lettering, parchment, pine, random, round, seedOf } from './brush';
import { bar, button, check, cross, dot, frames, inset, ribbon, roundSign, row, sign, tab } from './frames';
import { headPainter, ITEMS, itemPainter, qualityFrame } from './items';
import type { Painter } from './painters';
import { LACQUERS } from './style';

/** Words in pictures' names, mostly pinyin, and the signs that they stand for. */
const SIGNS: [RegExp, string][] = [
  [/suo/, 'padlock'],
  [/jiantou|arrow|jt\d*/, 'plain-arrow'],
  [/jia(?!ng|n|o)/, 'health-normal'],
  [/jian(?!g|tou)/, 'broadsword'],
  [/wenh|help|bangzhu/, 'help'],
  [/xing(xing)?|star/, 'round-star'],
  [/zdl|zhanli|power/, 'mailed-fist'],
  [/wujiang|hero|wj/, 'overlord-helm'],
  [/zhuangbei|equip|zb/, 'chest-armor'],
  [/beibao|bag|bb/, 'swap-bag'],
  [/youjian|mail|yj/, 'love-letter'],
  [/haoyou|friend|hy/, 'shaking-hands'],
  [/liaotian|chat|lt/, 'talk'],
  [/shezhi|set|sz/, 'gears'],
  [/paihang|rank|phb/, 'trophy'],
  [/shangdian|shangcheng|shop|sd/, 'shop'],
  [/renwu|task|rw/, 'scroll-unfurled'],
  [/huodong|act|hd/, 'party-popper'],
  [/chongzhi|recharge|cz/, 'coins-pile'],
  [/shouchong|sc/, 'open-treasure-chest'],
  [/qiandao|sign|qd/, 'calendar'],
  [/gonghui|juntuan|unio|legion|jt/, 'vertical-banner'],
  [/zhaomu|jiuguan|recruit|zm/, 'beer-stein'],
  [/chuzheng|zhengzhan|pve|cz/, 'crossed-swords'],
  [/zhucheng|city|zc/, 'castle'],
  [/guaji|idle|gj/, 'hourglass'],
  [/vip|guizu/, 'queen-crown'],
  [/shu(?!o)|book/, 'spell-book'],
  [/ma(?!i)|horse/, 'horse-head'],
  [/hua|flower/, 'lotus'],
  [/huo|fire/, 'flame'],
  [/shi(?!j)|time|clock/, 'hourglass'],
  [/lib(ao)?|gift/, 'present'],
  [/baoxiang|box|bx/, 'locked-chest'],
  [/gou|check/, 'check-mark'],
  [/fanhui|back/, 'return-arrow'],
  [/sousuo|search/, 'magnifying-glass'],
  [/bianji|edit|gaiming/, 'quill-ink'],
  [/shuaxin|refresh/, 'cycle'],
  [/laba|horn/, 'hunting-horn'],
  [/yinyue|music|sound/, 'musical-notes'],
];

const BACKDROP: Painter = {
  size: [720, 1280],
  draw(c, w, h) {
    c.fillStyle = fade(c, 0, 0, 0, h, [0, '#e6d6b0'], [0.45, '#b79a70'], [1, '#4a3424']);
    c.fillRect(0, 0, w, h);
    fibres(c, 0, 0, w, h, 0.05);
    hills(c, w, h, h * 0.22, 6, 11, [110, 94, 74]);
    const next = random(w + h);
    for (let i = 0; i < 7; i++) pine(c, next() * w, h * (0.72 + next() * 0.22), 50 + next() * 70, 'rgba(34,24,16,.8)');
  },
};

interface Kind {
  test: RegExp;
  make: (name: string, w?: number, h?: number) => Painter;
}

const colourOf = (name: string): string =>
  Object.keys(LACQUERS).find(color => name.includes(color)) ??
  (/hong/.test(name) ? 'red' : /lv/.test(name) ? 'green' : /lan/.test(name) ? 'blue' : 'yellow');

/** What a picture is, by its name; the first that fits is drawn. */
const KINDS: Kind[] = [
  { test: /^item_(\w+?)_png$/, make: name => itemPainter(name.slice(5, -4) in ITEMS ? name.slice(5, -4) : 'unknown') },
  { test: /^head_/, make: name => headPainter(name.replace(/^head_|_png$/g, '')) },
  { test: /pinzhi|quality|wjpz|kuang0?\d/, make: name => qualityFrame(Number(/(\d)\D*$/.exec(name)?.[1] ?? 1)) },
  {
    test: /_(jpg)$|(^|_)(bg|beijing|bj|di_tu)(_|\d|$)/,
    make: (_, w = 720, h = 1280) => (w * h > 160_000 ? BACKDROP : plate(w, h)),
  },
  { test: /hongdian|red_?dot/, make: () => dot('#ff8a70', '#c01f10') },
  { test: /close|guanbi|btn_x/i, make: () => cross(64) },
  {
    test: /btn/,
    make: (name, w, h) =>
      w && h && w / h < 1.5
        ? roundSign(Math.min(w, h), signFor(name) || 'plain-arrow', colourOf(name))
        : button(colourOf(name)),
  },
  { test: /tab/, make: name => tab(/xz|sel|down|2_png/.test(name)) },
  {
    test: /bar|jindu|jdt/,
    make: name => (/di|bg|02/.test(name) ? frames['com_bar_tyxt02_png']! : bar('#ffe08a', '#d98a22', '#7a4a12')),
  },
  { test: /gouxuan|check/, make: name => check(!/k(uang)?_png/.test(name)) },
  { test: /font|wenzi|title|biaoti/, make: name => caption(name) },
  { test: /tiao|row|item_?bg|list/, make: () => row },
  { test: /line|xian/, make: () => frames['com_img_xiant_png']! },
  { test: /mask|zhezhao|tips|piaodai/, make: (_, w = 340, h = 44) => ribbon(w, h) },
  {
    test: /img|icon|tub|mc/,
    make: (name, w = 64, h = 64) =>
      w > 200 || h > 120 ? plate(w, h) : sign(signFor(name) || 'flower-emblem', '#ffe2a0', '#3a2412', Math.max(w, h)),
  },
];

const signFor = (name: string): string | undefined => SIGNS.find(([word]) => word.test(name))?.[1];

function plate(w: number, h: number): Painter {
  if (w < 90 || h < 60) return inset(Math.max(w, 40), Math.max(h, 40));
  return {
    size: [Math.min(w, 240), Math.min(h, 240)],
    edge: Math.floor(Math.min(w, h, 240) / 3),
    draw: (c, width, height) => parchment(c, 4, 3, width - 8, height - 9, 18),
  };
}

/** A drawn word whose text nobody gave: a seal with a sign. */
function caption(name: string): Painter {
  return {
    size: [120, 40],
    draw(c, w, h) {
      round(c, 2, 2, w - 4, h - 4, 8);
      c.fillStyle = '#8c2418';
      c.fill();
      const found = signFor(name);
      if (found) icon(c, found, w / 2 - 14, h / 2 - 14, 28, { fill: '#fff1cf' });
      else lettering(c, '三国', w / 2, h / 2, 26, '#fff1cf');
    },
  };
}

/** Never nothing: any name has a picture of its kind, in the size that is wanted. */
export function standIn(name: string, width?: number, height?: number): Painter {
  const kind = KINDS.find(({ test }) => test.test(name));
  const painter = kind?.make(name, width, height) ?? sign(signFor(name) ?? 'flower-emblem', '#ffe2a0', '#3a2412', 64);
  const [w, h] = painter.size;
  // A picture that cannot be sliced is drawn in the shape in which it will be shown.
  if (painter.edge !== undefined || !width || !height || width * height > 1_200_000) return painter;
  if (Math.abs(width / height - w / h) < 0.05 || seedOf(name) === 0) return { ...painter, size: [width, height] };
  return painter;
}
