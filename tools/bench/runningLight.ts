import { act10120 } from '../../src/activity/lights/roulette/activity';
import '../../src/activity/lights/roulette/sandbox';
import screens from '../../src/activity/lights/roulette/views';
import { playing } from './_luck';

export const name = 'a frame of a light that runs over a ring of prizes';
/**
 * Highest ratio between the time of the game and that of its copy, the same screen in plain PixiJS. The copy only moves
 * the light. The game also checks for other changes, which takes a third more over a whole run.
 */
export const limit = 2;
export const drawnLimit = 1.2;
export const calls = 120;

export const prepare = () =>
  playing({
    activity: act10120,
    screens,
    view: 51700,
    button: 'btnOne',
    frames: calls,
    request: 'act10120TurnReq',
    reply: { tg: 5 },
  });
