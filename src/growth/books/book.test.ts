import { afterEach, expect, test } from 'vitest';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { HeroProxy } from '../../hero/HeroProxy';

const { tapSync, toasts, advance, login, open, tap, view: shown } = await startGame();
const hero = () => App.UserData.hero.hs[0]!.id;
const worn = () => App.UserData.book.getPos(hero(), 1);
const rows = (view: any) => view.list.itemList.rows.source;
const cell = (view: any, index: number) => view.list.itemList.getElementAt(index);

afterEach(async () => {
  App.ViewMgr.closeAll();
  await login();
});

test('a book can be worn, strengthened and removed', async () => {
  const choice = open(45605, hero(), 1);
  advance(100);
  expect(rows(choice).every(({ row }: any) => row.booktype !== 3)).toBe(true);
  await tap(cell(choice, 0));
  expect([toasts.at(-1), App.ViewMgr.isOpen(45605)]).toEqual([App.tr(11548), false]);

  const { bid, lv } = worn()!;
  open(45601, hero(), 1);
  advance(100);
  tapSync(shown(45601).intensifyBtn);
  advance(100);
  const strengthenView = shown(45606);
  expect(rows(strengthenView).some(({ id }: any) => id === bid)).toBe(false);
  tapSync(strengthenView.cannelBtn);
  const selectedCount = strengthenView.chosen.length;
  expect(selectedCount).toBeGreaterThan(0);
  await tap(strengthenView.btnMelt);
  expect([worn()!.lv > lv, strengthenView.chosen.length]).toEqual([true, 0]);
  await HeroProxy.inst().heroBookPutoffReq(hero(), 1);
  advance(100);
  expect([worn(), App.ViewMgr.isOpen(45606)]).toEqual([undefined, false]);
});

test('a book consumes up to ten others at a time, and none at its last level', async () => {
  const best = Object.values(App.UserData.book.bks).find(({ tid }) => tid === 55_001)!;
  await HeroProxy.inst().heroBookPutonReq(hero(), best.bid);
  const strengthenView = open(45606, hero(), 1);
  advance(100);
  for (let index = 0; index < 11; index++) tapSync(cell(strengthenView, index));
  expect([strengthenView.chosen.length, toasts.at(-1)]).toEqual([10, App.tr(11549, 10)]);
  App.ViewMgr.close(45606);
  worn()!.lv = 30;
  const full = open(45606, hero(), 1);
  advance(100);
  tapSync(cell(full, 0));
  expect([full.chosen.length, toasts.at(-1)]).toEqual([0, App.tr(11550)]);
});
