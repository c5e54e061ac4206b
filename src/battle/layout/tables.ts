import { byId, texts } from '../../../resource/config/_rows';

/** Kinds of saved line-ups: id, text, and the system that unlocks the kind, or -1 if it is always open. */
const KINDS: [defendid: number, text: number, system: number][] = [
  [1, 1427, -1],
  [2, 1428, 1],
  [3, 1429, 19],
  [4, 1430, 37],
  [5, 1431, 52],
];

export const fight_defend = byId(KINDS.map(([id, text, system]) => ({ id, defendid: id, sort: id, text, system })));

export const i18n_local = texts(`
1427 主力
1428 竞技
1429 比武
1430 争霸
1431 天梯
1432 暂无可上阵的武将
`);
