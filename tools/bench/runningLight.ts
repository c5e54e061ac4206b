import { act10120 } from '../../src/activity/lights/roulette/activity';
import '../../src/activity/lights/roulette/sandbox';
import screens from '../../src/activity/lights/roulette/views';
import { calls, playing } from './_luck';

export const name = 'a frame of a light that runs over a ring of prizes';
export const limit = 1.2;
export const standing = 1.2;
export { calls };

export const prepare = () =>
  playing({
    ...{ activity: act10120, screens, view: 51700, button: 'btnOne', frames: 120 },
    ...{ request: 'act10120TurnReq', reply: { tg: 5 } },
  });
