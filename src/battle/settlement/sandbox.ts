const fightOf = (type: number) =>
  `{ s: ${type}, w: 1, ow: 1, fid: 7, aas: [{ n: '逐鹿中原', us: [] }], pas: [{ n: '江东虎', us: [] }], ws: [] }`;
const GAINS = '[{ k: 1, v: 300 }, { k: 2, v: 52000 }, { k: 3, v: 800 }, { k: 30001, v: 5 }, { k: 30002, v: 12 }]';
const ARENA = '{ integral: 1280, diffInt: 32, intFlag: 1, rank: 17, diffRank: 5, rankFlag: 1 }';
const BOSS = '{ startRank: 17, endRank: 9, startHarm: 820000, endHarm: 1640000 }';
const WORDS = "'胜败乃兵家常事，请重整旗鼓！'";

/** Returns arguments in the form `full`, as in `Outcome`. */
const fullArgs = (type: number, info = 'undefined') => `${fightOf(type)}, ${GAINS}, true, ${info}`;

/** Arguments of the settlement screens, with results of imaginary fights. */
export const viewArgs = {
  10806: `${fightOf(28)}, 'noexp', ${GAINS}, undefined, undefined, undefined, undefined, undefined, [{ k: 1, v: 50 }]`,
  10807: fightOf(1),
  10808: `${fightOf(1)}, 'success', ${GAINS}, undefined, ${ARENA}`,
  20170: `${fightOf(18)}, 'success', ${GAINS}, undefined, ${BOSS}`,
  40811: `${fightOf(8)}, 'success'`,
  47013: `${fightOf(21)}, undefined, undefined, undefined, { tips: 4, en: '江东虎' }`,
  47014: `${fightOf(20)}, ${GAINS}, undefined, undefined, undefined, { tips: 1, en: '江东虎' }`,
  47203: fullArgs(3, '{ lv: 62, curExp: 900, addExp: 5000 }'),
  47204: fullArgs(1, ARENA),
  47205: fullArgs(4),
  47206: `${fightOf(2)}, App.tr2(16006)`,
  47207: fullArgs(10, '{ afp: 1200, bfp: 1000 }'),
  47208: fullArgs(9, '1280000'),
  47209: fullArgs(1, ARENA),
  47210: `${fightOf(20)}, ${WORDS}`,
  47211: fightOf(4),
  47212: fullArgs(32, BOSS),
  47213: fullArgs(23, WORDS),
  47214: fullArgs(18, BOSS),
  47215: fullArgs(24, BOSS),
  47216: fullArgs(31),
  47408: `${fightOf(22)}, 'success', { bp: 980, ap: 1012, br: 26, ar: 21 }, ${GAINS}`,
  49603: fullArgs(26, '{ sr: 2 }'),
};
