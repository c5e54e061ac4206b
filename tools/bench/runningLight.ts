import { act10120 } from '../../src/activity/lights/roulette/activity';
import '../../src/activity/lights/roulette/sandbox';
import screens from '../../src/activity/lights/roulette/views';
import { compareGame } from './_luck';

export const name = 'a frame of a light that runs over a ring of prizes';
/**
 * The copy only moves the light. The game also checks whether anything else has changed, which takes a third more time
 * on average.
 */
export const limit = 2;
export const drawnLimit = 1.2;
export const calls = 120;

export const prepare = () =>
  compareGame({
    activity: act10120,
    screens,
    view: 51700,
    button: 'btnOne',
    frames: calls,
    request: 'act10120TurnReq',
    reply: { tg: 5 },
  });
