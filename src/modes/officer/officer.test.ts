import { beforeEach, expect, test } from 'vitest';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { contributions } from '../../core/contributions';
import { BATTLE, LINE_UP } from '../../core/views/screens';
import { lineUps } from '../../hero/contributions';
import { ItemConfig } from '../../ui';
import { attributesOf, officer, salaryOf } from './mode';

const WINDOW = 52100;
const [LEVEL, FIGHTS] = [52101, 52102];
const CHALLENGE = 52103;
const [REWARDS, SALARIES, PROMOTIONS] = [52104, 52105, 52106];
const NEW_RANK = 52108;
const SYSTEM = 75;
const NEXT_RANK = 22012;
const POINTS_MISSING = 22010;
const CLAIMED = 22036;

const { player, settle, open, view, rows, tap, toasts, advance, login, command } = await startGame();

/** Returns the power in the top bar, and the total from the generals' own screens. */
const powers = () => {
  advance(500);
  return [App.UserData.avatar.avatarInfo.s, App.UserData.hero.getLayoutPower(lineUps().shown())];
};

beforeEach(async () => {
  App.ViewMgr.closeAll();
  delete player.state['officer'];
  await login();
  officer.open();
  await settle();
});

test('a level strengthens all generals by the same amount on every screen, and a new rank is announced', async () => {
  const [before, own] = powers();
  expect(before).toBe(own);
  await tap(view(LEVEL).btnLvUp);
  const [after, now] = powers();
  expect([officer.data.lv, after! > before!, after === now, view(NEW_RANK)]).toEqual([18, true, true, undefined]);
  expect(view(LEVEL).btnLvUp.label).toBe(App.tr(NEXT_RANK));
  await tap(view(LEVEL).btnLvUp);
  expect([officer.data.lv, view(NEW_RANK).grpLb.numChildren]).toEqual([19, 2]);
  advance(10_500);
  expect(view(NEW_RANK)).toBeUndefined();
  // Without points, the level stays. At the highest level, the button is gone.
  await command('officer 20 0');
  await tap(view(LEVEL).btnLvUp);
  expect([officer.data.lv, toasts.at(-1)]).toEqual([20, App.tr(POINTS_MISSING)]);
  await command('officer 60 9999');
  expect([view(LEVEL).btnLvUp.visible, view(LEVEL).lbMax.visible]).toEqual([false, true]);
});

test('an enemy can be fought once, and the back button leads to the others', async () => {
  officer.open(FIGHTS);
  await tap(view(FIGHTS).item1.btnFight);
  await tap(view(CHALLENGE).btnFight);
  expect([view(WINDOW), view(CHALLENGE)]).toEqual([undefined, undefined]);
  view(LINE_UP).back();
  expect(view(FIGHTS)?.visible).toBe(true);
  await tap(view(FIGHTS).item1.btnFight);
  await tap(view(CHALLENGE).btnFight);
  await command('next win');
  await tap(view(LINE_UP).keyBattle);
  await tap(view(LINE_UP).saveBattle);
  // Parts are numbered from 0, so `item1` is the second place.
  expect([Object.keys(officer.data.npcs), officer.data.r]).toEqual([['1', '3', '4', '5'], 1]);
  view(BATTLE).playEnd();
  await settle();
  // Other enemies come after two hours.
  await command('time +2h');
  advance(7_200_000);
  await settle();
  expect(Object.keys(officer.data.npcs)).toHaveLength(5);
});

test('if other enemies come while the line-up is open, it returns to them', async () => {
  officer.open(FIGHTS);
  await tap(view(FIGHTS).item1.btnFight);
  await tap(view(CHALLENGE).btnFight);
  officer.applyRecord({ npcs: { ...officer.data.npcs, 2: officer.data.npcs[3] } });
  await tap(view(LINE_UP).saveBattle);
  expect([view(BATTLE), Boolean(view(FIGHTS))]).toEqual([undefined, true]);
});

test('a number of fights is rewarded once', async () => {
  officer.open(FIGHTS);
  const { btnReward, barNum } = view(FIGHTS);
  await tap(btnReward);
  // `r` is the number of fights.
  player.state['officer'].r = barNum.maximum;
  await login();
  const gold = ItemConfig.getItemCount(1);
  await tap(btnReward);
  await tap(btnReward);
  expect([officer.data.rr, ItemConfig.getItemCount(1) - gold, toasts]).toEqual([1, 80, [App.tr(CLAIMED)]]);
});

test('salaries and promotions can be claimed once, and then the red dot disappears', async () => {
  open(REWARDS);
  const first = (tab: number) => rows(view(tab).listGrp)[0];
  expect(rows(view(SALARIES).listGrp).map(({ data }) => data.lv)[0]).toBe(13);
  const gold = ItemConfig.getItemCount(1);
  await tap(first(SALARIES).btnGet);
  expect([officer.data.dr, ItemConfig.getItemCount(1) - gold, first(SALARIES).btnGet.visible]).toEqual([13, 30, false]);
  view(REWARDS).openTab(PROMOTIONS);
  await tap(first(PROMOTIONS).btnGet);
  expect(officer.data.ur).toEqual([7, 13]);
  // No level is affordable, and the reward for fights was claimed.
  officer.applyRecord({ ae: 0, rr: 1 });
  expect(contributions.isRed(SYSTEM)).toBe(false);
});

test('a level has the salary of its rank, and the bonuses of all levels before it', () => {
  expect([1, 6, 7, 60].map(level => salaryOf(level)?.level)).toEqual([1, 1, 7, 55]);
  expect([attributesOf(1), attributesOf(3).split(';')[0]]).toEqual(['', '103:12']);
});
