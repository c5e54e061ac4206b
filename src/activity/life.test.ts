import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startGame } from '../../sandbox/testing/game';
import { App } from '../core/App';
import { ActivityUtil } from './framework/ActivityUtil';
import { activities } from './modules';

const { command, pass, login } = await startGame();

/** What the server does to an activity. */
async function server(deed: string, id: number): Promise<void> {
  await command(`activity ${deed} ${id}`);
  pass(200);
}

const failures = vi.spyOn(console, 'error').mockImplementation(() => {});
beforeEach(() => login());
afterEach(() => expect(failures.mock.calls.splice(0)).toEqual([]));

test.each(activities.map(activity => [activity.rules.field, activity] as const))(
  '%s outlives its end while it is open, and closes when it is removed',
  async (_, activity) => {
    const { id } = activity.rules;
    const { viewId } = ActivityUtil.getActivityView(id)!;
    activity.open();
    expect(App.ViewMgr.isOpen(viewId)).toBe(true);
    pass(1000);
    await server('end', id);
    expect(activity.model.actData?.actState).toBe(2);
    await server('remove', id);
    expect(App.ViewMgr.isOpen(viewId)).toBe(false);
    await server('start', id);
    activity.open();
    expect(App.ViewMgr.isOpen(viewId)).toBe(true);
  },
);
