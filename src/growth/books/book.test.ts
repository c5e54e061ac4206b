import { beforeEach, expect, test } from 'vitest';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { HeroProxy } from '../../hero/HeroProxy';
import { FODDER_TYPE } from './books';

const BOOK_DETAILS = 45601;
const BOOK_CHOICE = 45605;
const BOOK_STRENGTHENING = 45606;
const WORN_TEXT = 11548;
const TOO_MANY_TEXT = 11549;
const TOP_LEVEL_TEXT = 11550;

const { tapSync, toasts, advance, open, reconnect, tap, view: shown } = await startGame();
const hero = () => App.UserData.hero.hs[0]!.id;
const worn = () => App.UserData.book.getPos(hero(), 1);
const rows = (view: any) => view.list.itemList.rows.source;
const cell = (view: any, index: number) => view.list.itemList.getElementAt(index);

beforeEach(async () => {
  App.ViewMgr.closeAll();
  await reconnect();
});

test('a book can be worn, strengthened and removed', async () => {
  const choice = open(BOOK_CHOICE, hero(), 1);
  advance(100);
  expect(rows(choice).every(({ row }: any) => row.booktype !== FODDER_TYPE)).toBe(true);
  await tap(cell(choice, 0));
  expect([toasts.at(-1), App.ViewMgr.isOpen(BOOK_CHOICE)]).toEqual([App.tr(WORN_TEXT), false]);

  const { bid, lv } = worn()!;
  open(BOOK_DETAILS, hero(), 1);
  advance(100);
  tapSync(shown(BOOK_DETAILS).intensifyBtn);
  advance(100);
  const strengthenView = shown(BOOK_STRENGTHENING);
  expect(rows(strengthenView).some(({ id }: any) => id === bid)).toBe(false);
  tapSync(strengthenView.cannelBtn);
  const selectedCount = strengthenView.chosen.length;
  expect(selectedCount).toBeGreaterThan(0);
  await tap(strengthenView.btnMelt);
  expect([worn()!.lv > lv, strengthenView.chosen.length]).toEqual([true, 0]);
  await HeroProxy.inst().heroBookPutoffReq(hero(), 1);
  advance(100);
  expect([worn(), App.ViewMgr.isOpen(BOOK_STRENGTHENING)]).toEqual([undefined, false]);
});

test('a book consumes up to ten others at a time, and none at its last level', async () => {
  const book = Object.values(App.UserData.book.bks).find(({ tid }) => tid === 55_001)!;
  await HeroProxy.inst().heroBookPutonReq(hero(), book.bid);
  const strengthenView = open(BOOK_STRENGTHENING, hero(), 1);
  advance(100);
  for (let index = 0; index < 11; index++) tapSync(cell(strengthenView, index));
  expect([strengthenView.chosen.length, toasts.at(-1)]).toEqual([10, App.tr(TOO_MANY_TEXT, 10)]);
  App.ViewMgr.close(BOOK_STRENGTHENING);
  worn()!.lv = 30;
  const viewAtMaxLevel = open(BOOK_STRENGTHENING, hero(), 1);
  advance(100);
  tapSync(cell(viewAtMaxLevel, 0));
  expect([viewAtMaxLevel.chosen.length, toasts.at(-1)]).toEqual([0, App.tr(TOP_LEVEL_TEXT)]);
});
