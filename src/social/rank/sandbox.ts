import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { boards, rankByValue } from '../../../sandbox/board';
import { everyDay } from '../../../sandbox/life';
import { grant, pairs } from '../../../sandbox/player';
import { RankType } from '../../common/boards/RankType';
import { avatar_levelup } from '../../player/tables';
import { rank_rank } from './tables';

/** Returns the total experience for a level. */
const experience = (level: number): number =>
  Object.values(avatar_levelup)
    .slice(0, level - 1)
    .reduce((sum, { exp }) => sum + exp, 0);

boards[RankType.FightingPowerRank] = player => rankByValue(player, 'p', ({ power }) => power);
boards[RankType.HeroLv] = player => rankByValue(player, 'exp', ({ level }) => experience(level));

const worshipped = (player: Player): number[] => {
  player.state['worshipped'] ??= [];
  return player.state['worshipped'];
};

const openBoards = Object.values(rank_rank).map(({ id }) => id);

export const answers: Answers = {
  5322: (_, player) => ({ mbs: worshipped(player), rs: openBoards }),
  5323: ({ rid }, player) => {
    if (!openBoards.includes(rid) || worshipped(player).includes(rid)) return { state: 404 };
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
    help: 'allow worship on all leaderboards again',
    run: openAgain,
  },
};
