import { expect, it, vi } from 'vitest';
import { startGame } from '../../sandbox/testing/game';
import { TaskSystemConfig } from '../account/task/TaskSystemConfig';
import { App } from '../core/App';
import { JumpUtils } from '../ui';
import { GuideMission } from './GuideMission';

it('leads to the main task, and takes its award once it is done', async () => {
  const { push, settle, tap } = await startGame();
  TaskSystemConfig.base = { 40001: { desc: '通关', unlock: 1, type: 1, value: 3, reward: '1:50', linked: 100 } };
  App.UserData.guide.gm = { id: 40001, p: 1, f: 0, r: 0 };
  const city = App.ViewMgr.open(20100)!;
  const panel = city.children.find(child => child instanceof GuideMission)!;
  expect(panel.desc1.text).toBe('通关（1/3）');
  const jump = vi.spyOn(JumpUtils, 'jumpToView').mockResolvedValue();
  tap(panel.grpClick);
  expect(jump).toHaveBeenCalledWith(100);

  push(4058, { u: [{ id: 40001, p: 3, f: 1, r: 0 }] });
  await settle();
  expect(panel.desc1.text).toContain('3/3');
  tap(panel.grpClick);
  await settle();
  expect(App.UserData.guide.gm).toBeUndefined();
  expect(panel.visible).toBe(false);
});
