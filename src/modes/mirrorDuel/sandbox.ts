import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { boards, rankByProgress } from '../../../sandbox/board';
import { ATTACK, attributesOf, type Hero as Fighter, LIFE } from '../../../sandbox/fight/fighter';
import { everyDay } from '../../../sandbox/life';
import { grant, isNew, pairs } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import { sellTry } from '../../../sandbox/tries';
import { fighters, fightOf, readLineUp } from '../../battle/sandbox';
import { shadow_checkpoint, shadow_init } from './tables';

const setting = (name: string): string => shadow_init[name]!.value;

/** Returns the tries used, the tries bought, and the points in the ranking. */
function recordOf(player: Player): { n: number; b: number; points: number } {
  player.state['shadow'] ??= { n: 0, b: 0, points: isNew(player) ? 0 : 260 };
  return player.state['shadow'];
}

const triesOf = (player: Player) => {
  const { n, b } = recordOf(player);
  return { n, b };
};

everyDay(player => {
  Object.assign(recordOf(player), { n: 0, b: 0 });
  player.push(6573, triesOf(player));
});

/** Ranking of the mode. Other players' points depend only on their places. */
boards[46] = player => rankByProgress(player, place => Math.max(10, 820 - place * 30), recordOf(player).points);

/** Strength of each mirror, relative to the player's line-up. */
const STRENGTH = [0.85, 1, 1.06, 1.12, 1.25];

function mirrorOf(fighter: Fighter, mirror: number): Fighter {
  const own = attributesOf(fighter);
  const attributes = Object.fromEntries([ATTACK, LIFE].map(id => [id, own[id]! * STRENGTH[mirror - 1]!]));
  return { ...fighter, attributes };
}

export const answers: Answers = {
  6571: (_, player) => triesOf(player),
  6572: ({ id, hids }, player) => {
    const record = recordOf(player);
    const checkpoint = shadow_checkpoint[id];
    if (!checkpoint || record.n >= Number(setting('freeTimes')) + record.b) return NOT_ENOUGH;
    record.n++;
    const mirror = fighters(player, readLineUp(hids)).map(fighter => mirrorOf(fighter, id));
    const fr = fightOf(player, hids, mirror, { type: 31, name: checkpoint.name });
    if (fr.w) record.points += 10 * id;
    return { ...triesOf(player), fr, ob: grant(player, pairs(fr.w ? checkpoint.winaward : checkpoint.loseaward)) };
  },
  6574: (_, player) => {
    const record = recordOf(player);
    if (!sellTry(player, setting('price'), record.b, Number(setting('purchase')))) return NOT_ENOUGH;
    record.b++;
    return { b: record.b };
  },
};

export const commands: Commands = {
  mirror: {
    help: 'USED BOUGHT   set how many tries of the mirror duel are used and bought',
    run(player, n = '0', b = '0') {
      Object.assign(recordOf(player), { n: Number(n), b: Number(b) });
      player.push(6573, triesOf(player));
    },
  },
};
