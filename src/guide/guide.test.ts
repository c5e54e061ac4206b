import { beforeEach, describe, expect, it, vi } from 'vitest';
import { TaskSystemConfig } from '../account/task/TaskSystemConfig';
import { App } from '../core/App';
import { GuideConfig } from './GuideConfig';
import type { GuideModel } from './GuideModel';
import { GuideUtil } from './GuideUtil';
import guide from './module';

const FORCED = 31001;
const ADVICE_ONLY = 31030;
const MAIN_TASK = 40000;

let avatar: { isTutorialOn: boolean };
let fired: [string, unknown][];

const step = (id: number, missionid: number, nextstep = 0, fingerid = 5) => ({
  step: id,
  missionid,
  nextstep,
  fingerid,
});

beforeEach(() => {
  avatar = { isTutorialOn: true };
  Object.assign(App.UserData, { avatar });
  App.UserData.define([['guide', guide.models!['guide']!]]);
  fired = [];
  vi.spyOn(App.EventMgr, 'event').mockImplementation((name, data) => void fired.push([name, data]));
  TaskSystemConfig.initConfig({
    mission_init: { guideArea: { value: '31001,31028' }, fingerArea: { value: '31028,31040' } },
  });
  GuideConfig.initConfig({
    guide_step: {
      1: step(1, FORCED, 2),
      2: step(2, FORCED),
      4: step(4, ADVICE_ONLY, 5),
      5: step(5, ADVICE_ONLY, 4),
      7: step(7, 31031, 8),
      8: step(8, 31031, 0, 1),
    } as never,
  });
  GuideUtil.GUIDE_HAND = undefined;
});

describe('modes', () => {
  it.each([
    [undefined, true, false],
    [{ id: FORCED }, false, false],
    [{ id: 31028 }, false, true],
    [{ id: 31028, f: 1 }, false, false],
    [{ id: 31040 }, true, true],
    [{ id: 31041 }, true, false],
  ])('mission %j', (gm, hasRedDots, adviceOnly) => {
    App.UserData.guide.gm = gm;
    expect([GuideUtil.finishRedPointMission(), GuideUtil.checkNoForceGuide()]).toEqual([hasRedDots, adviceOnly]);
  });
});

describe('a push', () => {
  it.each([
    ['without a mission ends the tutorial', [], [['GUIDE_MAIN_TASK_PUSH', undefined]]],
    ['continues with the next step', [{ id: FORCED }], [['GUIDE_PUSH', undefined]]],
    ['of a mission without guidance does nothing', [{ id: 31028 }], []],
    ['waits for a screen, even if the steps form a circle', [{ id: ADVICE_ONLY }], []],
    ['of a later mission updates only the panel', [{ id: MAIN_TASK }], [['GUIDE_MAIN_TASK_PUSH', undefined]]],
  ])('%s', (_, u, events) => {
    App.UserData.guide.guidePush({ u });
    expect(fired).toEqual(events);
  });

  it('of a completed mission leads to the text that closes its reward view', () => {
    GuideUtil.GUIDE_HAND = { visible: false } as never;
    App.UserData.guide.guidePush({ u: [{ id: 31031, f: 1 }] });
    expect(fired).toEqual([['GUIDE_DO_NEXT_STEP', 8]]);
  });
});

it.each([
  [
    'starts a mission that waits for this',
    { id: FORCED },
    undefined,
    [9, 1],
    [['GUIDE_HAND_SHOW_BY_CLIENT', { step: 1 }]],
  ],
  ['starts no other mission', { id: FORCED }, undefined, [9], []],
  ['continues a step that waits for this', { id: FORCED }, 5, [], [['GUIDE_HAND_SHOW_BY_CLIENT', undefined]]],
  ['skips the waiting step of a completed mission', { id: ADVICE_ONLY, f: 1 }, 4, [], [['GUIDE_DO_NEXT_STEP', 4]]],
  ['does not change a mission that is not completed', { id: ADVICE_ONLY }, 4, [], []],
])('a closed screen %s', (_, gm, held, steps, events) => {
  App.UserData.guide.gm = gm;
  if (held) GuideUtil.GUIDE_HAND = { visible: true, stepconf: GuideConfig.step[held] } as never;
  GuideUtil.checkSendClientGuide(steps);
  expect(fired).toEqual(events);
});

it('an award continues the tutorial, or only shows its gains if the tutorial is off', () => {
  const model = App.UserData.guide as GuideModel;
  model.gm = { id: FORCED, f: 1 };
  model.getAwardRes({ ob: [{ k: 1, v: 5 }], gm: { id: MAIN_TASK } });
  expect(fired).toEqual([['GUIDE_GET_AWARD_RES', { ob: [{ k: 1, v: 5 }], endStep: GuideConfig.step[2] }]]);
  avatar.isTutorialOn = false;
  model.gm = { id: FORCED };
  model.getAwardRes({ ob: [] });
  expect([fired.at(-1)![0], model.gm]).toEqual(['GUIDE_MAIN_TASK_PUSH', undefined]);
});
