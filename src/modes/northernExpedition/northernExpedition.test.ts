import { beforeEach, expect, test } from 'vitest';
import { startGame } from '../../../testing/game';
import { QUESTION } from '../../common/ask';
import { App } from '../../core/App';
import { contributions } from '../../core/contributions';
import { BATTLE, LINE_UP } from '../../core/views/screens';
import { wuheng } from './mode';

const WINDOW = 41710;
const STAGE_LOCKED = 5214;
const SYSTEM = 25;

const { player, settle, open, view, tap, confirm, toasts, advance, login, command } = await startGame();

beforeEach(async () => {
  App.ViewMgr.closeAll();
  delete player.state['wuheng'];
  await login();
});

const stage = (index: number) =>
  [...view(WINDOW).map1.children.slice(1), ...view(WINDOW).map2.children.slice(1)][index];

/** Attacks the first stage, and returns from the fight. */
async function fight(how: string): Promise<void> {
  await tap(stage(0));
  await command(`next ${how}`);
  await tap(view(LINE_UP).saveBattle);
  view(BATTLE).playEnd();
  await settle();
  advance(2000);
  App.ViewMgr.getOpenView(BATTLE)?.closeSelf();
  advance(500);
}

test('after two defeats, the player is told about the bonuses for generals', async () => {
  open(WINDOW);
  for (const _ of [1, 2]) {
    // All generals are in full health again.
    player.state['wuheng'].am = {};
    wuheng.data.am = {};
    // A narrow defeat would leave enemies who cannot win again.
    await fight('lose at-once');
  }
  await settle();
  expect([view(WINDOW).biyouBtn.visible, wuheng.data.st[0], App.ViewMgr.isOpen(QUESTION)]).toEqual([true, 0.2, true]);
});

test('wounds of both sides last, and only a victory opens the next stage', async () => {
  open(WINDOW);
  await tap(stage(1));
  expect(toasts).toEqual([App.tr(STAGE_LOCKED)]);
  for (const how of ['lose', 'win']) {
    await fight(how);
    const hurt = Object.values(wuheng.data.am).some(left => left < 1);
    expect([how, wuheng.data.ms, hurt, Boolean(wuheng.data.dm[1]?.phm), view(WINDOW)?.visible]).toEqual([
      how,
      Number(how === 'win'),
      true,
      true,
      true,
    ]);
    // Fallen generals cannot fight again until `lowBtn` lowers the difficulty.
    if (how === 'lose') {
      await tap(view(WINDOW).lowBtn);
      await confirm();
      expect([wuheng.data.rd, wuheng.data.am, view(WINDOW).lowBtn.visible]).toEqual([1, {}, false]);
    }
  }
});

test('all chests can be claimed once, and a new day sends the others by mail and starts at the first stage', async () => {
  await command('north 10');
  open(WINDOW);
  await tap(view(WINDOW).knboxBtn);
  for (const at of [2, 4, 6, 8, 10]) await wuheng.proxy.reward(at);
  expect([wuheng.data.hw, contributions.isRed(SYSTEM), wuheng.data.st]).toEqual([[0, 2, 4, 6, 8, 10], false, []]);
  await command('reset');
  expect([wuheng.data.ms, wuheng.data.hw, contributions.isRed(SYSTEM)]).toEqual([0, [], true]);
  await command('north 2');
  await command('reset');
  expect(player.state['mails'].mails).toContainEqual(expect.objectContaining({ title: '北伐奖励' }));
});
