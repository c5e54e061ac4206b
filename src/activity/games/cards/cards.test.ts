import { beforeEach, expect, test, vi } from 'vitest';
import { startGame } from '../../../../testing/game';
import { App } from '../../../core/App';
import { pleaseWait } from '../../../core/locks';
import { ui } from '../../../core/ui';
import { getBugAllPrice, getCurPrice, getRankInfoByIndex, openRankView, quiet, TURN, unfold } from './activity';

const [TABLE_VIEW, CHOICE_VIEW, RANKING_VIEW] = [46608, 46609, 46610];
/** Id of a text. */
const NOBODY = 15726;
const ANIMATION_MS = 5000;
const { toasts, view, rows, tap, tapSync, advance, command, player, settle, holdReplies } = await startGame();
const gains = vi.spyOn(ui, 'gains').mockImplementation(() => {});
/** Returns the gained items that were shown since the board was dealt. */
const won = () => gains.mock.calls.flatMap(([ob]) => (ob ? [ob] : []));

const prize = (k: number) => [{ k, v: 1 }];
const [COMMON, RARE] = [30_201, 60_013];

/** Deals a board with a rare prize under the first card. */
async function deal(): Promise<any> {
  const hidden = Object.fromEntries([RARE, ...Array(8).fill(COMMON)].map((k, index) => [index + 1, prize(k)]));
  await command(`activity change 10079 ws={} tw={} c=0 hidden=${JSON.stringify(hidden)}`);
  gains.mockClear();
  return view(TABLE_VIEW);
}

beforeEach(() => {
  quiet.noShowTips = quiet.noShowWashTips = true;
  unfold.open();
});

test('a board needs the right number of prizes of each kind', async () => {
  const table = view(TABLE_VIEW);
  const { x } = table.reward0;
  expect(table.washBtn.enabled || table.bugAllBtn.enabled).toBe(false);
  await tap(table.reward3.selectGrp);
  const choose = async () => {
    for (const [kind, { wanted }] of rows(view(CHOICE_VIEW).itemGrp)
      .map(row => row.data)
      .entries())
      for (let index = 0; index < wanted; index++) {
        const [row] = rows(view(CHOICE_VIEW).itemGrp).slice(kind);
        await tap(rows(row.itemGrp)[index].selectImg);
      }
  };
  await tap(view(CHOICE_VIEW).selectBtn);
  await choose();
  const [first] = rows(view(CHOICE_VIEW).itemGrp);
  await tap(rows(first.itemGrp)[3].selectImg);
  expect(toasts).toEqual(['还有奖励没有选', '这一档已经选够了']);
  await tap(view(CHOICE_VIEW).selectBtn);
  expect([App.ViewMgr.isOpen(CHOICE_VIEW), unfold.data.ws, unfold.data.gy.length]).toEqual([false, {}, 9]);
  expect(table.bugAllBtn.enabled).toBe(false);
  advance(ANIMATION_MS);
  await settle();
  expect([table.bugAllBtn.enabled, table.reward0.backImg.visible, table.reward0.x]).toEqual([true, true, x]);
});

test('a prize is granted when its card has turned; a rare one is delayed, or skipped by a tap', async () => {
  const { reward0, reward1, reward2, bugAllBtn } = await deal();
  await tap(reward1.backImg);
  expect(won()).toEqual([]);
  advance(500);
  expect([won(), reward1.isUp]).toEqual([[prize(COMMON)], true]);
  await tap(reward0.backImg);
  advance(500);
  expect([won().length, reward0.lightImg.visible]).toEqual([1, true]);
  await tap(reward2.backImg);
  tapSync(reward0.backImg);
  expect([won().at(-1), reward0.upGrp.visible, unfold.data.c]).toEqual([prize(RARE), true, 3]);
  advance(500);
  await settle();
  expect([won().length, bugAllBtn.enabled]).toEqual([3, true]);
});

test('while a card is being turned, another tap on it does nothing, and one on another button asks the player to wait', async () => {
  const { reward1, bugAllBtn } = await deal();
  const releaseReplies = holdReplies(TURN);
  toasts.length = 0;
  for (const pause of [150, 700, 0]) {
    await tap(reward1.backImg);
    advance(pause);
  }
  expect(toasts).toEqual([]);
  await tap(bugAllBtn);
  expect([toasts, releaseReplies()]).toEqual([[pleaseWait()], 1]);
  await settle();
  advance(ANIMATION_MS);
  expect([won(), unfold.data.c]).toEqual([[prize(COMMON)], 1]);
});

test('closing the screen while cards turn grants the prizes, and the board works afterwards', async () => {
  await tap((await deal()).bugAllBtn);
  App.ViewMgr.closeAll();
  expect(won().map(ob => ob.length)).toEqual([9]);
  advance(ANIMATION_MS);
  unfold.open();
  const table = view(TABLE_VIEW);
  expect([table.bugAllBtn.enabled, table.washBtn.enabled, table.reward8.isUp]).toEqual([false, true, true]);
  await tap(table.washBtn);
  advance(ANIMATION_MS);
  await settle();
  expect([table.reward0.selectGrp.visible, table.skipRt.visible, won().length]).toEqual([true, false, 1]);
});

test('refusals and invalid data leave all buttons working', async () => {
  const table = await deal();
  player.state['activities'].get(10_079).hidden = {};
  await tap(table.reward0.backImg);
  expect([won(), table.reward0.isUp, table.bugAllBtn.enabled]).toEqual([[], false, true]);
  // There is no card 40.
  player.state['activities'].get(10_079).hidden = { 40: prize(COMMON) };
  await tap(table.bugAllBtn);
  advance(500);
  await settle();
  expect([won(), table.bugAllBtn.enabled]).toEqual([[prize(COMMON)], true]);
});

test('until its ranking has loaded, a new run has no first place', async () => {
  const firstPlace = () => {
    App.ViewMgr.closeAll();
    openRankView();
    return rows(view(RANKING_VIEW).itemGrp)[0].nameLb.text;
  };
  firstPlace();
  await settle();
  expect(firstPlace()).not.toBe(App.tr(NOBODY));
  await command('activity remove 10079');
  await command('activity start 10079');
  expect(firstPlace()).toBe(App.tr(NOBODY));
});

test('cards beyond the list of prices cost as much as the last price', () => {
  const vo = { ...unfold.data.vo, card: 9, price: '1:10;1:20;1:40' };
  const prices = [0, 2, 9].map(c => [getCurPrice({ vo, c }).v, getBugAllPrice({ vo, c }).v]);
  expect(prices).toEqual([
    [10, 310],
    [40, 280],
    [40, 0],
  ]);
});

test("a place that is not loaded returns the player's row if it is below the list, or else the last row", () => {
  const places = [{ r: 1 }, { r: 3 }];
  const at = (place: number, me?: { r: number }, all = places) => getRankInfoByIndex({ places: all, me }, place)?.r;
  expect([at(3), at(2), at(50, { r: 12 }), at(2, { r: 2 }, []), at(5, { r: 2 }, [])]).toEqual([3, 3, 12, 2, undefined]);
});
