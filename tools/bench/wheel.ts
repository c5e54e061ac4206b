import { act10095 } from '../../src/activity/lights/wheel/activity';
import '../../src/activity/lights/wheel/sandbox';
import screens from '../../src/activity/lights/wheel/views';
import { calls, playing } from './_luck';

export const name = 'a frame of a turning wheel';
export const limit = 1.2;
export const standing = 1.2;
export { calls };

export const prepare = () =>
  playing({
    ...{ activity: act10095, screens, view: 49300, button: 'cjBtn', frames: 80 },
    ...{ request: 'choujiangReq', reply: { ps: 7 } },
  });
