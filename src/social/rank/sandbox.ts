import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { everyDay } from '../../../sandbox/life';
import { grant, pairs } from '../../../sandbox/player';
import { rank_rank } from './tables';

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

function openAgain(player: Player): void {
  player.state['worshipped'] = [];
  player.push(5325, { mbs: [] });
}

everyDay(openAgain);

export const commands: Commands = {
  worship: {
    help: 'opens all leaderboards to worship again',
    run: openAgain,
  },
};
