import { item_base } from '../resource/config/item';
import type { Answers, Player } from './answers';
import { grant, take } from './player';

const bagItems = (player: Player) =>
  [...player.holdings].filter(([i, c]) => i > 30_000 && i < 39_999 && c > 0).map(([i, c]) => ({ i, c }));

const pairs = (text: string) =>
  text
    .split(';')
    .filter(Boolean)
    .map(pair => {
      const [k = 0, v = 1] = pair.split(':').map(Number);
      return { k, v };
    });

export const answers: Answers = {
  2401: (_, player) => ({ il: bagItems(player) }),
  2402: ({ useId, useNum = 1, exchId }, player) => {
    const row = item_base[useId];
    if (!row || !take(player, [{ k: useId, v: useNum }])) return { state: 1102 };
    const gives = pairs(row.gives ?? '2:1000');
    const chosen = exchId === undefined ? gives : [gives[exchId]!];
    return {
      ob: grant(
        player,
        chosen.map(({ k, v }) => ({ k, v: v * useNum })),
      ),
    };
  },
  2604: () => ({ state: 404 }),
};
