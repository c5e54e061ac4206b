import { beforeEach, expect, test } from 'vitest';
import { take } from '../../../sandbox/player';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { contributions } from '../../core/contributions';
import { lineUps } from '../../hero/contributions';
import { ItemConfig } from '../../ui';
import { enterAreas, lvRed } from './mode';

/** Ids of views. */
const [WINDOW, LEVELS, STAGES, OVERVIEW] = [51600, 51601, 51602, 51603];
/** The system. */
const VOCATIONS = 72;
/** Ids of texts. */
const TEXT = {
  INFANTRY: 21504,
  ARCHERS: 21506,
  LEVEL_OF: 21508,
  REQUIRED_LEVEL: 21518,
  LEVEL_RAISED: 21523,
  STAGE_RAISED: 21524,
};
/** Items for levels, and for stages. */
const [BOOKS, ROBES] = [30_326, 30_327];
const GOLD = 1;

const { player, settle, open, view, tap, confirm, toasts, advance, login } = await startGame();

const keepOnly = (item: number, count: number) => take(player, [{ k: item, v: ItemConfig.getItemCount(item) - count }]);
/** Returns the combat power of the player, and that of the line-up. They must be equal. */
const powers = () => {
  advance(500);
  return [App.UserData.avatar.avatarInfo.s, App.UserData.hero.getLayoutPower(lineUps().shown())];
};

beforeEach(async () => {
  App.ViewMgr.closeAll();
  delete player.state['vocations'];
  await login();
  enterAreas.open();
  await settle();
});

test('training strengthens the generals of a vocation, by the same amount on every screen', async () => {
  const [before, lineUpBefore] = powers();
  await tap(view(WINDOW).h2);
  await tap(view(LEVELS).upBtn);
  view(WINDOW).openTab(STAGES);
  await tap(view(STAGES).upBtn);
  await tap(view(WINDOW).h3);
  await tap(view(STAGES).upBtn);
  expect([enterAreas.data.l[2], enterAreas.data.j]).toEqual([10, { 1: 2, 2: 2 }]);
  expect(toasts).toEqual([App.tr(TEXT.LEVEL_RAISED), App.tr(TEXT.STAGE_RAISED), App.tr(TEXT.REQUIRED_LEVEL, 5)]);
  const [after, lineUpAfter] = powers();
  expect([before === lineUpBefore, after! > before!, after === lineUpAfter]).toEqual([true, true, true]);
});

test("the exact cost is sufficient, but the mode's red dot requires more", async () => {
  keepOnly(BOOKS, 31);
  keepOnly(ROBES, 0);
  await settle();
  expect([lvRed(1), view(LEVELS).upBtn.red.visible]).toEqual([false, true]);
  await tap(view(LEVELS).upBtn);
  expect([enterAreas.data.l[1], ItemConfig.getItemCount(BOOKS), contributions.isRed(VOCATIONS)]).toEqual([
    13,
    0,
    false,
  ]);
});

test('gold pays for a level only after a question, and only if the books are missing', async () => {
  enterAreas.applyRecord({ l: { 1: 9 } });
  player.state['vocations'].l[1] = 9;
  keepOnly(BOOKS, 24);
  await settle();
  const gold = ItemConfig.getItemCount(GOLD);
  await tap(view(LEVELS).upBtn);
  expect([enterAreas.data.l[1], ItemConfig.getItemCount(GOLD)]).toEqual([9, gold]);
  await confirm();
  expect([enterAreas.data.l[1], ItemConfig.getItemCount(GOLD)]).toEqual([10, gold - 200]);
});

test('the window opens with the first vocation, and its button is disabled at the highest level', async () => {
  await tap(view(WINDOW).h3);
  expect(view(LEVELS).txt.text).toBe(App.tr(TEXT.LEVEL_OF, App.tr(TEXT.ARCHERS)));
  App.ViewMgr.close(WINDOW);
  enterAreas.applyRecord({ l: { 1: 40 }, j: { 1: 5 } });
  open(WINDOW);
  expect([view(LEVELS).txt.text, view(LEVELS).upBtn.enabled]).toEqual([
    App.tr(TEXT.LEVEL_OF, App.tr(TEXT.INFANTRY)),
    false,
  ]);
  // 8 × 40, plus 25%.
  expect(open(OVERVIEW).h1.children[2].text).toBe('额外攻击：400');
});
