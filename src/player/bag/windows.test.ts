import { beforeEach, expect, test, vi } from 'vitest';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameData } from '../../core/GameData';
import type { Group, Label } from '../../engine';
import { HeroProxy } from '../../hero/HeroProxy';
import { type CommonListBase, ItemConfig } from '../../ui';
import { AvatarProxy } from '../AvatarProxy';
import type { BagBoxsMsgView } from './BagBoxsMsgView';
import { BagProxy } from './BagProxy';
import type { equipListView } from './equipListView';
import { freeEquips } from './freeEquips';

const BAG = 20103;
/** Tabs of the bag. */
const ITEMS = 20723;
const EQUIPMENT = 20726;
const TALISMANS = 47703;
/** Dialog of a box, and details of any other item. */
const BOXES = 20104;
const DETAILS = 41301;
/** Dialog that sells one type of equipment, and its question. */
const SALE = 20722;
/** Preview of a sale by quality. */
const SALE_PREVIEW = 20721;
/** Types of messages. */
const USE_ITEM = 2402;
const SELL = 2603;
const TAKE_OFF = 2504;

const { tapSync, toasts, reconnect, holdReplies, tap, confirm, command, settle } = await startGame();

beforeEach(async () => {
  App.ViewMgr.closeAll();
  toasts.length = 0;
  await AvatarProxy.inst().loadReq();
  await Promise.all([BagProxy.inst().bagReq(), HeroProxy.inst().load()]);
});

/** Opens the dialog of an item, with `more` as changes to its row. `batch` offers a choice of the amount. */
function openBox(id: number, more: object = {}, batch = true): BagBoxsMsgView {
  App.ViewMgr.close(BOXES);
  return App.ViewMgr.open(BOXES, { ...ItemConfig.getItemData(id)!, ...more }, batch)!;
}

test('the dialog of a box starts with the amount that its row allows, and fits its height to the content', () => {
  const seen = (id: number, more?: object, batch?: boolean) => {
    const { num, box } = openBox(id, more, batch);
    return [num.text, box.height];
  };
  // The initial amount: for shards (31303, 31101) the number of generals that they suffice for, for 30013 everything
  // that the player has, otherwise 1. Rows 30021 and 30023 offer a choice, whose length determines the height.
  const five = '1:1;2:1;3:1;4:1;5:1';
  const owned = App.UserData.bag.getItemQuantity(30_013);
  expect([
    seen(31_303),
    seen(31_303, { batchusenum: 1 })[0],
    seen(31_101)[0],
    seen(30_013)[0],
    seen(30_013, { batchusenum: 5 })[0],
    seen(30_013, {}, false)[0],
    seen(30_021),
    seen(30_021, { param: five }),
    seen(30_021, { param: `${five};${five}` }),
    seen(30_023, { param: `1,${five}|2,${five.slice(0, 15)}` }),
  ]).toEqual([['2', 562], '1', '0', String(owned), '5', '1', ['1', 562], ['1', 717], ['1', 939], ['1', 897]]);
});

test('a choice is sent as its index in the table, whatever the list shows', () => {
  const use = vi.spyOn(BagProxy.inst(), 'useItem').mockResolvedValue(undefined);
  const choose = (view: BagBoxsMsgView, index: number) => {
    view.list.selectedIndex = index;
    tapSync(view.useBtn);
    return use.mock.lastCall;
  };
  // No table has the item 39999, so the dialog does not show it. Its index counts all the same.
  const listed = openBox(30_021, { param: '39999:1;30202:50;30206:50' });
  tapSync(listed.useBtn);
  expect([use.mock.calls.length, toasts.length]).toEqual([0, 1]);
  expect(choose(listed, 1)).toEqual([30_021, 1, 2]);

  const byCountry = openBox(30_023, { param: '2,50002:1;39999:1;50004:1|1,50010:1|3,50019:1' });
  byCountry.listBtn.selectedIndex = 1;
  byCountry.listBtn.emit('change');
  expect(choose(byCountry, 0)).toEqual([30_023, 1, 3]);
  use.mockRestore();
});

test.each([30_021, 30_022])('box %i gives the item that the player has chosen', async id => {
  const { list, useBtn } = openBox(id);
  list.selectedIndex = 1;
  const { itemData, count } = list.selectedItem;
  const before = ItemConfig.getItemCount(itemData.id);
  await tap(useBtn);
  expect(ItemConfig.getItemCount(itemData.id) - before).toBe(count);
});

test('the chosen amount survives a reconnect, unless the item has just been used', async () => {
  const amountAfterReconnect = async () => {
    await reconnect();
    return App.ViewMgr.getOpenView(BOXES)?.num.text;
  };
  const box = openBox(30_013);
  await tap(box.jian);
  const chosen = box.num.text;
  expect(await amountAfterReconnect()).toBe(chosen);
  // The server uses the item, but its reply arrives only after the reconnect.
  const deliverReplies = holdReplies(USE_ITEM);
  await tap(box.useBtn);
  expect(await amountAfterReconnect()).toBeUndefined();
  deliverReplies();
});

test('a late reply ends the sale, even if the player is asked about another amount by then', async () => {
  const [row] = freeEquips([], []).filter(({ count, row: { price } }) => count > 1 && price);
  const { useBtn, jia } = App.ViewMgr.open(SALE, row!.row, row!.count)!;
  const deliverReplies = holdReplies(SELL);
  await tap(useBtn);
  await confirm();
  for (const button of [jia, useBtn]) await tap(button);
  deliverReplies();
  await settle();
  await confirm();
  const left = freeEquips([], []).find(({ row: { id } }) => id === row!.row.id)?.count;
  expect([App.ViewMgr.isOpen(SALE), left]).toEqual([false, row!.count - 1]);
});

test('the preview of a sale follows a late reply that has freed more equipment', async () => {
  const wearer = App.UserData.hero.hs.find(({ pe }) => pe?.[1])!;
  const deliverReplies = holdReplies(TAKE_OFF);
  void HeroProxy.inst().equipPutOff(wearer.id, wearer.pe![1]!);
  await settle();
  const quality = Number(ItemConfig.getItemData(wearer.pe![1]!)!.quality);
  const { text } = App.ViewMgr.open(SALE_PREVIEW, [quality], [])!;
  const before = text.text;
  deliverReplies();
  await settle();
  expect(text.text).not.toBe(before);
});

test('a box contains as many items as its row says', async () => {
  const reply = await BagProxy.inst().useItem(30_013, 1);
  expect(reply?.ob).toHaveLength(Number(ItemConfig.getItemData(30_013)!.param));
});

test('each item gives something, or opens the screen where it is used', async () => {
  // At this level all systems are open.
  App.UserData.avatar.avatarInfo.l = 99;
  const allItems = Object.keys(GameData.config['item_base']!).map(id => `${id}:1`);
  await command(`give ${allItems.join(';')}`);
  const failures: string[] = [];
  for (const { data: row } of [...App.UserData.bag.getPropsData()]) {
    App.ViewMgr.closeAll();
    toasts.length = 0;
    const count = App.UserData.bag.getItemQuantity(row.id);
    App.EventMgr.event(CommEvent.CommEvent_ITEM_BAGTIPS, { itemData: row, count });
    const box = App.ViewMgr.getOpenView(BOXES);
    if (box) box.list.selectedIndex = 0;
    await tap((box ?? App.ViewMgr.getOpenView(DETAILS))!.useBtn);
    const isUsed = App.UserData.bag.getItemQuantity(row.id) < count || App.ViewMgr.openViews.length > 0;
    if (toasts.length || !isUsed) failures.push(`${row.name}: ${toasts}`);
  }
  expect(failures).toEqual([]);
});

test('the bag opens on a tab that is visible and unlocked', () => {
  App.UserData.book.bookInfo.bks = {};
  const shown = (position: number, level = 62) => {
    App.ViewMgr.close(BAG);
    App.UserData.avatar.avatarInfo.l = level;
    App.ViewMgr.open(BAG, position);
    return [ITEMS, 20725, EQUIPMENT, 20727, TALISMANS, 20728].filter(view => App.ViewMgr.isOpen(view));
  };
  // The tab of books (5) is hidden, because the player has none. That of souls (3) is locked at level 10.
  expect([shown(0), shown(2), shown(4), shown(5), shown(3, 10)]).toEqual([
    [ITEMS],
    [EQUIPMENT],
    [TALISMANS],
    [ITEMS],
    [ITEMS],
  ]);
  expect(toasts).toHaveLength(1);
});

test("generals' own weapons that no general wears are on the tab of equipment", () => {
  const { hero, heroTool } = App.UserData;
  const spare = heroTool.htvs.filter(({ uid }) => !hero.wearTools[uid]).map(({ uid }) => uid);
  App.ViewMgr.open(BAG, 2);
  const { btnGrp, bagList } = App.ViewMgr.getOpenView(EQUIPMENT) as equipListView;
  tapSync(btnGrp.children.find(button => ((button as Group).getChildAt(1) as Label).text === '神兵')!);
  const shown = (bagList.getChildAt(0) as CommonListBase).getListData()!.map(({ id }) => id);
  expect(shown.sort()).toEqual(spare.sort());
});
