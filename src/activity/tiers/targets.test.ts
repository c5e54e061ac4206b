import { beforeEach, expect, test } from 'vitest';
import { pairs, take } from '../../../sandbox/player';
import { startGame } from '../../../testing/game';
import { paid } from '../../account/recharge/sandbox';
import { App } from '../../core/App';
import { heroesActivity } from './company/activity';
import { gifyToday } from './presents/activity';
import { Act10126Config } from './worldLevel/Act10126Config';
import { act10126, missionsOf } from './worldLevel/activity';

const { player, settle, login, view, tap, command, advance, toasts } = await startGame();
beforeEach(() => {
  App.ViewMgr.closeAll();
  delete player.state['activities'];
  return login();
});

/** Whether the activity is hidden in the city. */
function isOver({ model }: typeof gifyToday | typeof heroesActivity): boolean {
  model.updateHide();
  return model.isHide;
}

test('claiming the reward closes the window and ends the activity', async () => {
  gifyToday.open();
  expect(gifyToday.model.updateRed()).toBe(-1);
  paid!(player, 'r102', 'present');
  await settle();
  expect(gifyToday.model.updateRed()).toBe(1);
  await tap(view(20128).goBtn);
  expect([App.ViewMgr.isOpen(20128), isOver(gifyToday)]).toEqual([false, true]);
});

test('the last target and all three together are rewarded, and then the activity ends', async () => {
  heroesActivity.open();
  await command('activity change 10017 t=[1,2]');
  advance(200);
  expect([view(20122).goBtn2.label, heroesActivity.model.updateRed()]).toEqual(['前往', -1]);
  await tap(view(20122).getBtn);
  expect(toasts.at(-1)).toBe('尚有目标未达成');
  await command('activity change 10017 t=[1,2,3]');
  advance(200);
  await tap(view(20122).getBtn);
  expect([view(20122).getBtn.label, heroesActivity.model.updateRed()]).toEqual(['已领取', 1]);
  await tap(view(20122).goBtn2);
  expect(isOver(heroesActivity)).toBe(true);
});

test('players below the world level get experience, and those above it gold', async () => {
  const kinds = () => missionsOf(act10126.data).map(({ present }) => present!.k);
  act10126.open();
  const { level } = App.UserData.avatar;
  await command(`activity change 10126 lv=${level - 4}`);
  expect(kinds()).toEqual([3, 3, 3]);
  await command(`activity change 10126 lv=${level - 5}`);
  expect(kinds()).toEqual([1, 1, 1]);
  await command(`activity change 10126 lv=${level + 8}`);
  expect(act10126.model.getNum()).toBe(0.04);
  expect(Act10126Config.getWouldDate(999)).toBe(Act10126Config.bands.at(-1));

  await tap(view(52600).item0.btnClick);
  expect(missionsOf(act10126.data).map(({ state }) => state)).toEqual([3, 2, 2]);
  take(player, pairs('20:45'));
  await settle();
  expect([view(52600).item0.imgGet.visible, view(52600).bar.value]).toEqual([true, 0]);
});
