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
/** Product with this price in yuan. */
const PAYS_30 = 'r102';
const [PRESENT, COMPANY, WORLD_LEVEL] = [20128, 20122, 52600];
// `updateRed()` returns 1 if the activity has a red dot, otherwise -1.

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
  paid!(player, PAYS_30, 'present');
  await settle();
  expect(gifyToday.model.updateRed()).toBe(1);
  await tap(view(PRESENT).goBtn);
  expect([App.ViewMgr.isOpen(PRESENT), isOver(gifyToday)]).toEqual([false, true]);
});

test('the last target and all three together are rewarded, and then the activity ends', async () => {
  heroesActivity.open();
  // `t` are the reached targets.
  await command('activity change 10017 t=[1,2]');
  advance(200);
  expect([view(COMPANY).goBtn2.label, heroesActivity.model.updateRed()]).toEqual(['前往', -1]);
  await tap(view(COMPANY).getBtn);
  expect(toasts.at(-1)).toBe('尚有目标未达成');
  await command('activity change 10017 t=[1,2,3]');
  advance(200);
  await tap(view(COMPANY).getBtn);
  expect([view(COMPANY).getBtn.label, heroesActivity.model.updateRed()]).toEqual(['已领取', 1]);
  await tap(view(COMPANY).goBtn2);
  expect(isOver(heroesActivity)).toBe(true);
});

test('players below the world level get experience, and those above it gold', async () => {
  const kinds = () => missionsOf(act10126.data).map(({ present }) => present!.k);
  act10126.open();
  // `lv` is the world level. Players get gold from five levels above it.
  const { level } = App.UserData.avatar;
  await command(`activity change 10126 lv=${level - 4}`);
  // Item 3 is experience, and item 1 gold.
  expect(kinds()).toEqual([3, 3, 3]);
  await command(`activity change 10126 lv=${level - 5}`);
  expect(kinds()).toEqual([1, 1, 1]);
  await command(`activity change 10126 lv=${level + 8}`);
  // `getNum()` returns the share of additional experience.
  expect(act10126.model.getNum()).toBe(0.04);
  expect(Act10126Config.getWouldDate(999)).toBe(Act10126Config.bands.at(-1));

  await tap(view(WORLD_LEVEL).item0.btnClick);
  // The first gift has been claimed (3), and the others cannot be claimed yet (2).
  expect(missionsOf(act10126.data).map(({ state }) => state)).toEqual([3, 2, 2]);
  // Without activity points, the claimed gift stays claimed.
  take(player, pairs('20:45'));
  await settle();
  expect([view(WORLD_LEVEL).item0.imgGet.visible, view(WORLD_LEVEL).bar.value]).toEqual([true, 0]);
});
