import { laTombola } from '../../src/activity/boards/lottery/activity';
import '../../src/activity/boards/lottery/sandbox';
import screens from '../../src/activity/boards/lottery/views';
import { compareGame } from './_luck';

export const name = 'a frame of a ticket that is scratched';
export const drawnLimit = 1.2;
/** The copy changes only one picture, and does not check whether anything else has changed. */
export const limit = 3.5;
export const calls = 40;

export const prepare = () =>
  compareGame({
    activity: laTombola,
    screens,
    view: 47501,
    button: 'tenBtn',
    result: 47506,
    frames: calls,
    request: 'awardScratchReq',
    reply: { hit: [{ k: '36152', v: 4 }], num: 10 },
  });
