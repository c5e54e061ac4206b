import { act10095 } from '../../src/activity/lights/wheel/activity';
import '../../src/activity/lights/wheel/sandbox';
import screens from '../../src/activity/lights/wheel/views';
import { compareGame } from './_luck';

export const name = 'a frame of a turning wheel';
export const drawnLimit = 1.2;
/** The copy rotates only one picture, and does not check whether anything else has changed. */
export const limit = 3.5;
export const calls = 80;

export const prepare = () =>
  compareGame({
    activity: act10095,
    screens,
    view: 49300,
    button: 'cjBtn',
    frames: calls,
    request: 'choujiangReq',
    reply: { ps: 7 },
  });
