import { byId, settings, texts } from './_rows';

/** Kinds of line-ups that the server keeps: the number, its text, and the system that opens it; -1 is always open. */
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

/** What a challenge brings besides, by how well the general fits: the chances of himself and of his fragments, and how many. */
export const herochallenge_reward = byId([
  { id: 1, type: 1, probability: '0:0', num: '0:0' },
  { id: 2, type: 2, probability: '0:0.3', num: '0:5' },
  { id: 3, type: 3, probability: '0.05:0.6', num: '1:10' },
]);

export const herochallenge_init = settings({ fragmentNum: 5 });
