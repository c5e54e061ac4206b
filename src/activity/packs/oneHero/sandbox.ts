import { heroNamed, shardOf } from '../../../../resource/config/heroes';
import { pairs } from '../../../../sandbox/player';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { sells } from '../../../account/recharge/sandbox';
import { activityOf, pushChange, serveActivity } from '../../sandbox';

const ID = 10_057;
const PID = 'r961';

const hero = ['吕布', '诸葛亮', '黄忠', '华佗'].map(name => ({ k: shardOf(heroNamed(name).id), v: 50 }));
const vo = { level: 10, hero, reward: pairs('1:60;30101:10;2:100000'), pid: PID };

sells(PID, {
  n: '一元名将',
  p: 1,
  during: ID,
  may: player => Boolean(activityOf(player, ID)?.['hid'] && !activityOf(player, ID)!['isBuy']),
  paid(player) {
    // The choice is stored outside the activity, which may have been removed when the payment arrives.
    const chosen = hero.filter(({ k }) => k === player.state['chosenGeneral']);
    pushChange(player, ID, () => ({ isBuy: 1 }));
    return [...chosen, ...vo.reward];
  },
});

export const answers = serveActivity(ID, () => ({ vo, isBuy: 0 }), {
  2203({ isBuy }, { hid }, player) {
    if (isBuy || !hero.some(({ k }) => k === hid)) return CONDITION_NOT_MET;
    player.state['chosenGeneral'] = hid;
    return { hid };
  },
});
