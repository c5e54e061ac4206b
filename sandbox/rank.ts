import { rank_rank } from '../resource/config/rank';
import type { Answers, Commands, Player } from './answers';
import { grant, pairs } from './player';

const worshipped = (player: Player): number[] => {
  player.state['worshipped'] ??= [];
  return player.state['worshipped'];
};

const open = Object.values(rank_rank).map(({ id }) => id);

export const answers: Answers = {
  5322: (_, player) => ({ mbs: worshipped(player), rs: open }),
  5323: ({ rid }, player) => {
    if (!open.includes(rid) || worshipped(player).includes(rid)) return { state: 404 };
    worshipped(player).push(rid);
    return { mbs: worshipped(player), ob: grant(player, pairs('2:20000')) };
  },
};

export const commands: Commands = {
  worship: {
    help: 'opens all leaderboards to worship again',
    run: player => {
      player.state['worshipped'] = [];
      player.push(5325, { mbs: [] });
    },
  },
};
