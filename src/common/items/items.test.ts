import { beforeEach, describe, expect, test } from 'vitest';
import { grant } from '../../../sandbox/player';
import { overrideRows } from '../../../testing/fewRows';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { CommEvent } from '../../core/CommEvent';
import { contributions } from '../../core/contributions';
import { GameData } from '../../core/GameData';
import { LoginEvent } from '../../core/LoginEvent';
import { ui } from '../../core/ui';
import type { Views } from '../../core/views/ViewMgr';
import { classes, type List, TouchEvent } from '../../engine';
import { AvatarProxy } from '../../player/AvatarProxy';
import { BagProxy } from '../../player/bag/BagProxy';
import { type CommonListBase, ItemConfig, type ItemRow } from '../../ui';
import { QUESTION } from '../ask';
import { wareWorth } from './GuoqiItemTipView';
import { RollPageItem, RollPageView } from './RollPageView';

const game = await startGame();
const { tapSync } = game;

const TIPS = 10809;
const BOX = 10810;
const BOX_IN_BOX = 10813;
const LACK = 30132;
const DETAILS = 41301;
/** First argument of the details: how the item is offered. */
const [FROM_SHOP, USE_SEVERAL, TRIAL_TRIES, FROM_MERCHANT] = [0, 2, 4, 6];

let log: unknown[] = [];
ui.toast = text => log.push(text);
ui.gains = gained => log.push(gained);
contributions.add({
  trades: {
    buyGoods: (...args) => log.push(['buy', ...args]),
    goodsBought: () => 3,
    trialTriesBought: () => 1,
    buyTrialTries: (...args) => log.push(['try', ...args]),
    buyFromMerchant: (...args) => log.push(['merchant', ...args]),
    merchantSells: () => true,
  },
  jumps: { 9001: { run: () => log.push('there') } },
});

const tapRow = (list: List, index: number): void => list.getElementAt(index)!.bubble(new TouchEvent(TouchEvent.TAP));
function open<K extends keyof Views>(view: K, ...args: Parameters<Views[K]['open']>): Views[K] {
  App.ViewMgr.close(view);
  return App.ViewMgr.open(view, ...(args as any)) as Views[K];
}
const row = (id: number, more: object = {}): ItemRow => ({ ...ItemConfig.getItemData(id)!, ...more });

beforeEach(async () => {
  App.ViewMgr.closeAll();
  await Promise.all([AvatarProxy.inst().loadReq(), BagProxy.inst().bagReq()]);
  log = [];
});

test('opening several boxes gives the contents of each', async () => {
  const [bags, coins] = [30_002, 2].map(ItemConfig.getItemCount);
  App.EventMgr.event(CommEvent.CommEvent_ITEM_BAGTIPS, { itemData: row(30_002), count: bags });
  const details = App.ViewMgr.getOpenView(DETAILS)!;
  for (const step of [details.jia10, details.jian, details.jian]) tapSync(step);
  tapSync(details.useBtn);
  await game.settle();
  expect(App.ViewMgr.isOpen(DETAILS)).toBe(false);
  expect(log).toEqual([[{ k: 2, v: 50_000 * (bags! - 2) }]]);
  expect([30_002, 2].map(ItemConfig.getItemCount)).toEqual([2, coins! + 50_000 * (bags! - 2)]);
});

describe('goods for sale', () => {
  const goods = (more: object) => ({ id: 7, price: '1:30', commodity: '30203:1', limit: -1, ...more });
  const offer = (more: object, num?: number) => open(DETAILS, FROM_SHOP, { id: 301, data: goods(more), num });

  beforeEach(() => {
    overrideRows({ shop_base: { 301: { refreshtype: 0 } } });
  });

  test('are limited by earlier purchases, or by what the player can pay', () => {
    const seen = [{ limit: 5 }, { limit: 3 }, { limit: -1, price: '1:9000' }].map(more => {
      const { jia10, num, price, xiangou, useBtn } = offer(more);
      tapSync(jia10);
      return [num.text, price.txt2.text, xiangou.excluded ? '' : xiangou.text, useBtn.label, useBtn.enabled];
    });
    expect(seen).toEqual([
      ['2', '60', '今日限购：3/5', '购买', true],
      ['1', '30', '今日限购：3/3', '已售罄', false],
      ['3', '27000', '', '购买', true],
    ]);
  });

  test('show how many items the chosen amount brings, and after the last purchase what one brought', () => {
    const { icon, jia } = offer({ commodity: '23:40' });
    const counts = [icon.comp!.countlb!.text];
    tapSync(jia);
    counts.push(icon.comp!.countlb!.text, offer({ commodity: '23:40', limit: 3 }).icon.comp!.countlb!.text);
    expect(counts).toEqual(['40', '80', '40']);
  });

  test('are bought if the player can pay, otherwise a window shows where to get the currency', () => {
    tapSync(offer({}, 7).useBtn);
    tapSync(offer({ price: '10:100' }, 7).useBtn);
    expect([log, App.ViewMgr.isOpen(LACK)]).toEqual([[['buy', 301, 7, 7]], true]);
    tapSync(offer({ price: '1:10000' }, 7).useBtn);
    expect([log.length, App.ViewMgr.isOpen(QUESTION)]).toEqual([1, true]);
  });

  test('keep the chosen amount after a lost reply, unless a payment was made', async () => {
    offer({}, 7);
    const shown = [];
    for (const paid of [0, 30]) {
      grant(game.player, [{ k: 1, v: -paid }]);
      await game.settle();
      BaseProxy.lostReplies++;
      App.EventMgr.event(LoginEvent.LOGIN_END);
      shown.push(App.ViewMgr.getOpenView(DETAILS)?.num.text);
    }
    expect(shown).toEqual(['7', undefined]);
  });

  test('have a price for each attempt, and all further attempts cost the last one', () => {
    overrideRows({ practice_init: { price: { value: '1:10;1:20;1:40' } } });
    const details = open(DETAILS, TRIAL_TRIES, { max: 3, tip: '', txt: '', costid: 1 });
    tapSync(details.jia10);
    tapSync(details.useBtn);
    expect([details.price.txt2.text, log]).toEqual(['100', [['try', 3]]]);
  });

  test('of the merchant are limited by his stock, and none of their texts remain in the reused window', () => {
    const merchantGoods = { id: 3, msg: { price: { k: 1, v: 10 }, commodity: { k: 30_006, v: 5 }, limit: 2 } };
    const details = open(DETAILS, FROM_MERCHANT, undefined, undefined, undefined, merchantGoods);
    tapSync(details.jia10);
    tapSync(details.useBtn);
    expect([log, App.ViewMgr.isOpen(DETAILS)]).toEqual([[['merchant', 3, 2]], false]);

    const again = open(DETAILS, USE_SEVERAL, row(30_002), 4);
    expect(again).toBe(details);
    expect([again.num.text, again.xiangou.excluded, again.labName.text]).toEqual(['1', true, '中袋铜币']);
    tapSync(again.useBtn);
    expect(log).toHaveLength(1);
  });
});

test('the tips of an item say how many the player has, but not of experience', () => {
  expect([1, 3, 54].map(id => open(TIPS, row(id)).labCount.excluded)).toEqual([false, true, true]);
});

test('sources of an item are links if they have a jump id', () => {
  const item = row(30_201, { get: '征战;寻宝;集市;商团', linked: '9001;;9001' });
  const tips = () => open(TIPS, item);
  const linked = Array.from({ length: 4 }, (_, index) => tips().wayGp.getElementAt(index)?.enabled);
  expect(linked).toEqual([true, false, true, undefined]);
  tapRow(tips().wayGp, 1);
  expect([log, App.ViewMgr.isOpen(TIPS)]).toEqual([[], true]);
  tapRow(tips().wayGp, 2);
  expect([log, App.ViewMgr.isOpen(TIPS)]).toEqual([['there'], false]);
  expect(open(TIPS, row(30_201, { get: '' })).grpWay.excluded).toBe(true);

  log = [];
  tapRow(open(TIPS, row(30_201, { get: '集市', linked: '99999' })).wayGp, 0);
  expect(log).toEqual(['功能暂未开放']);

  Object.assign(GameData.config['item_base']!, { 39001: item });
  const lack = open(LACK, '39001');
  expect(lack.listLink.rows.length).toBe(4);
  tapRow(lack.listLink, 1);
  expect([log, App.ViewMgr.isOpen(LACK)]).toEqual([['功能暂未开放'], false]);
});

test('a box lists its contents by country, and a box inside it opens above', () => {
  const box = row(30_022, { param: '2,30201:1;30202:1|1,30203:1;30204:1;30205:1', roll: 3 });
  const view = open(BOX, [{ k: 1, v: 5 }], '奖励', '首次通关');
  expect([view.labTitle.text, view.labHint.text, view.listBtn.excluded]).toEqual(['奖励', '首次通关', true]);
  const second = open(BOX_IN_BOX, box, undefined, undefined, true);
  const tabs = [0, 1, 3].map(tab => {
    second.listBtn.selectedIndex = tab;
    second.onChange();
    const grid = second.content.getChildAt(0) as CommonListBase;
    return [grid.getListData()?.length, second.content.height];
  });
  // The height doesn't depend on the list of a tab, so that the tabs stay under the finger.
  expect(tabs).toEqual([
    [5, 288],
    [3, 288],
    [0, 288],
  ]);
  tapSync(second.useBtn);
  expect([BOX, BOX_IN_BOX].map(id => App.ViewMgr.isOpen(id))).toEqual([true, false]);
});

test('the attributes of a treasure depend on level and star', () => {
  overrideRows({
    ware_base: { 70001: { strength: 1000, attrparm: '1.5', starparm: '1,0.1;2,0.57' } },
    ware_level: { 1: { attribute: '203:100;103:10' }, 35: { attribute: '103:100' } },
    ware_init: { strengthParm: { value: '2' } },
  });
  const worth = [wareWorth(70_001), wareWorth(70_001, 35, 2)];
  expect(worth.map(({ attributes, power }) => [attributes.map(({ value }) => value), power])).toEqual([
    [[15, 150], Math.floor(1000 + (15 * 6 + 150 * 0.5) / 2)],
    [[235.5], Math.floor(3000 + (235.5 * 6) / 2)],
  ]);
});

test('a carousel moves one entry at a time and has no end', () => {
  const moves: (() => void)[] = [];
  class Page extends RollPageItem {
    override moveToNextPos(_place: number, finish: (page: RollPageItem) => void): void {
      moves.push(() => finish(this));
    }
  }
  classes.add({ Page });
  const seen: number[] = [];
  const moveCallback = (index: number) => seen.push(index);
  const view = new RollPageView({ width: 600, height: 300, objectName: 'Page', itemCount: 5, moveCallback });
  const shown = () => [...view.itemList].sort((a, b) => a.posTag - b.posTag).map(page => page.dataIdx);
  view.refreshList(5);
  expect(shown()).toEqual([5, 1, 2]);
  view.onRightClick();
  view.onRightClick();
  for (const move of moves.splice(0)) move();
  expect([shown(), seen]).toEqual([[1, 2, 3], [2]]);
  view.onLeftClick();
  view.close();
  for (const move of moves) move();
  view.refreshList(2);
  expect([shown(), seen]).toEqual([[2, 1, 2], [2]]);
});
