import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { HeroProxy } from '../../hero/HeroProxy';
import { AvatarProxy } from '../AvatarProxy';
import { BagProxy } from './BagProxy';
import { coinsFor, freeEquips } from './freeEquips';

const ITEM_CHANGE = 2300;
const ATTRIBUTE_CHANGE = 2527;

const game = await startGame();

/** Opened views, each with its arguments, and item tips with their mode. */
let opened: string[] = [];
const open = vi.spyOn(App.ViewMgr, 'open').mockImplementation((view, ...args: any[]) => {
  opened.push([view, ...args.map(arg => arg?.id ?? arg)].join());
  return undefined;
});
App.EventMgr.on(CommEvent.CommEvent_ITEM_TIPS, ({ data }) => {
  const [row, , mode] = Array.isArray(data) ? data : [data];
  opened.push(`tips ${row.id} ${mode}`);
});

beforeEach(async () => {
  await AvatarProxy.inst().loadReq();
  await Promise.all([BagProxy.inst().bagReq(), HeroProxy.inst().load(), HeroProxy.inst().equipLoad()]);
  opened = [];
});
afterAll(() => open.mockRestore());

test('a tap on an item in the bag opens the right view', () => {
  const row = (more: object) => ({ id: 9, name: '', icon: '', quality: 1, type: 3, ...more });
  // View 20104 is the dialog of a box, and 41301 shows details. `BagCtrl` explains their arguments.
  const cases: [columnsOfItem: object, fieldsOfCell: object, opened: string][] = [
    [{ dropid: 1, batchuse: 0 }, {}, '20104,9,false'],
    [{ dropid: 1, batchuse: 1, category: 1 }, {}, '20104,9,true'],
    [{ dropid: 1, batchuse: 1, category: 3 }, {}, '41301,5,9'],
    [{ dropid: 1, batchuse: 2 }, {}, ''],
    [{ type: 5 }, { isBox: 1 }, 'tips 9 0'],
    [{ type: 5 }, {}, 'tips 9 2'],
    [{ type: 4 }, {}, 'tips 9 2'],
    [{ effecttype: 5 }, {}, '20104,9,true'],
    [{ batchuse: 1 }, { count: 7 }, '41301,2,9,7'],
    [{ batchuse: 1 }, { count: 7, isBox: 1 }, '41301,5,9'],
    [{ batchuse: 2 }, {}, '41301,1,9'],
    [{ batchuse: 0 }, {}, '41301,5,9'],
    [{ id: 55_901, type: 13, booktype: 3 }, {}, '41301,5,55901'],
  ];
  const seen = cases.map(([columns, fields]) => {
    opened = [];
    App.EventMgr.event(CommEvent.CommEvent_ITEM_BAGTIPS, { itemData: row(columns), ...fields });
    return opened.at(-1) ?? '';
  });
  expect(seen).toEqual(cases.map(([, , expected]) => expected));
});

test('only equipment that no general wears can be sold, by quality and stars', async () => {
  const [wearer, other] = App.UserData.hero.hs;
  // `pe` is the equipment that a general wears, by place.
  wearer!.pe = { 1: 40_101, 2: 40_501 };
  other!.pe = { 1: 40_501 };
  // The player has three pieces of 40101, of which one is worn.
  game.push(ITEM_CHANGE, { ue: [{ i: 40_101, c: 3 }] });
  await game.settle();
  const count = (qualities: number[], stars: number[]) =>
    Object.fromEntries(freeEquips(qualities, stars).map(({ row, count }) => [row.id, count]));
  expect(count([1], [1])).toMatchObject({ 40101: 2 });
  expect(count([5], [])).toEqual({});
  expect(Object.keys(count([], [])).length).toBeGreaterThan(8);
  expect(coinsFor([{ row: { price: '2:100;1:5' } as any, count: 3 }])).toBe(300);
});

test('a push of attributes updates its generals, and the values that all generals share', async () => {
  const { hero } = App.UserData;
  const [first, second] = hero.hs;
  const before = second!.lv;
  // The second record belongs to no general. The push counts in spite of its error state (500).
  game.push(
    ATTRIBUTE_CHANGE,
    {
      ul: [
        { id: first!.id, lv: 77 },
        { id: -1, lv: 5 },
      ],
      s: 4321,
      other: 1,
    },
    500,
  );
  await game.settle();
  expect([first!.lv, second!.lv, hero]).toMatchObject([77, before, { s: 4321 }]);
  expect(hero).not.toHaveProperty('other');
});
