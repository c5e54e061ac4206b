import { byId, texts } from '../../../resource/config/_rows';
import { open_base } from '../../../resource/config/unlock';

/** Kinds of saved line-ups: id, text, and the system that unlocks and names the kind, or -1 for the main line-up. */
const KINDS: [defendid: number, text: number, system: number][] = [
  [1, 1427, -1],
  [2, 1428, 14],
  [3, 1429, 19],
  [4, 1430, 37],
  [5, 1431, 52],
];

export const fight_defend = byId(KINDS.map(([id, text, system]) => ({ id, defendid: id, sort: id, text, system })));

const names = KINDS.map(([, text, system]) => `${text} ${open_base[system]?.name ?? '主力'}`);

export const i18n_local = texts(...names, '1432 暂无可上阵的武将');
