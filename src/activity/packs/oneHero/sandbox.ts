import { heroNamed, shardOf } from '../../../../resource/config/heroes';
import type { Player } from '../../../../sandbox/answers';
import { pairs } from '../../../../sandbox/player';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { sells } from '../../../account/recharge/sandbox';
import { activityOf, pushChange, serveActivity } from '../../sandbox';

const ID = 10_057;
const PID = 'r961';

const hero = ['吕布', '诸葛亮', '黄忠', '华佗'].map(name => ({ k: shardOf(heroNamed(name).id), v: 50 }));
const vo = { level: 10, hero, reward: pairs('1:60;30101:10;2:100000'), pid: PID };

/**
 * Chosen items that no payment has delivered yet. They are stored outside the activity, which may have been removed when
 * a payment arrives.
 */
const choicesOf = (player: Player): number[] => (player.state['chosenGenerals'] ??= []);

sells(PID, {
  n: '一元名将',
  p: 1,
  during: ID,
  may: player => Boolean(activityOf(player, ID)?.['hid'] && !activityOf(player, ID)!['isBuy']),
  paid(player) {
    // The last choice comes first, because the payments for earlier ones may have been cancelled.
    const chosen = choicesOf(player).pop();
    pushChange(player, ID, () => ({ isBuy: 1 }));
    return [...hero.filter(({ k }) => k === chosen), ...vo.reward];
  },
});

export const answers = serveActivity(ID, () => ({ vo, isBuy: 0 }), {
  2203({ isBuy }, { hid }, player) {
    if (isBuy || !hero.some(({ k }) => k === hid)) return CONDITION_NOT_MET;
    choicesOf(player).push(hid);
    return { hid };
  },
});
