import { laTombola } from '../../src/activity/boards/lottery/activity';
import '../../src/activity/boards/lottery/sandbox';
import screens from '../../src/activity/boards/lottery/views';
import { calls, playing } from './_luck';

export const name = 'a frame of a ticket that is scratched';
export const standing = 1.2;
/** The copy changes one picture, and does not ask whether anything else has changed. */
export const limit = 3.5;
export { calls };

export const prepare = () =>
  playing({
    ...{ activity: laTombola, screens, view: 47501, button: 'tenBtn', result: 47506, frames: 40 },
    ...{ request: 'awardScratchReq', reply: { hit: [{ k: '36152', v: 4 }], num: 10 } },
  });
