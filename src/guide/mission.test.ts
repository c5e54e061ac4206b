import { expect, it, vi } from 'vitest';
import { startGame } from '../../sandbox/testing/game';
import { App } from '../core/App';
import { JumpUtils } from '../ui';
import { GuideMission } from './GuideMission';

/** Through the field as far as this one asks. */
const LAST = { id: 40003, p: 6, f: 0, r: 0 };

it('leads to the main task, and takes its award once it is done', async () => {
  const { player, push, settle, tap, login, touch } = await startGame();
  player.state['way'] = { mission: { ...LAST }, before: 0, hints: [] };
  await login();
  const city = App.ViewMgr.open(20100)!;
  const panel = city.children.find(child => child instanceof GuideMission)!;
  expect(panel.desc1.text).toBe('通关征战第10关（6/10）');
  const jump = vi.spyOn(JumpUtils, 'jumpToView').mockResolvedValue();
  tap(panel.grpClick);
  expect(jump).toHaveBeenCalledWith(100);

  player.state['way'].mission.f = 1;
  push(4058, { u: [{ ...LAST, f: 1 }] });
  await settle();
  expect(panel.desc1.text).toContain('10/10');
  await touch(panel.grpClick);
  expect([App.UserData.guide.gm?.id, panel.desc1.text]).toEqual([40004, '主公等级达到12级 (12/12)']);

  push(4058, { u: [] });
  await settle();
  expect(panel.stage).toBeNull();
});
