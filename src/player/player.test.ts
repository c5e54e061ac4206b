import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { faults } from '../../testing/faults';
import { startGame } from '../../testing/game';
import { sleep } from '../../testing/sleep';
import { AvatarEvent } from '../common/players/AvatarEvent';
import { App } from '../core/App';
import { CommEvent } from '../core/CommEvent';
import { contributions } from '../core/contributions';
import { type EventName, event } from '../core/EventMgr';
import { LoginEvent } from '../core/LoginEvent';
import { ui } from '../core/ui';
import { HOUR_MS, HOUR_S } from '../engine';
import { BookProxy } from '../growth/books/BookProxy';
import { GuideUtil } from '../guide/GuideUtil';
import { ArtifactProxy } from '../hero/gear/artifacts/ArtifactProxy';
import { HeroEvent } from '../hero/HeroEvent';
import { HeroProxy } from '../hero/HeroProxy';
import { FireEventType } from '../start/FireEventType';
import { DebugPlatform } from '../start/platforms/DebugPlatform';
import { settings } from '../start/settings';
import { ItemConfig } from '../ui/items/ItemConfig';
import { AvatarProxy } from './AvatarProxy';
import { BagEvent } from './bag/BagEvent';
import { BagProxy } from './bag/BagProxy';

const REWARDS_VIEW = 47202;
const LEVEL_UP_VIEW = 20007;
/** Types of messages. */
const ITEM_CHANGE = 2300;
const RECORD_PATCH = 2002;
const EXCHANGES = 2012;
const SELL_EQUIPMENT = 2604;
const ARTIFACT_UPGRADE = 2621;

const game = await startGame();

/** Log of all events, toasts and gains, in order. */
let log: string[] = [];
const EVENTS: EventName[] = [
  ...Object.values(AvatarEvent),
  ...Object.values(BagEvent),
  CommEvent.SHOW_TIPS,
  HeroEvent.EQUIP_COUNT_UPDATE,
];

/** Returns how many of an item the player has. */
const stockOf = (id: number) => ItemConfig.getItemCount(id);

async function login() {
  App.UserData.reset();
  await AvatarProxy.inst().loadReq();
  await Promise.all([
    AvatarProxy.inst().avatarLoadExchangeReq(),
    BagProxy.inst().bagReq(),
    ArtifactProxy.inst().load(),
    BookProxy.inst().loadReq(),
    HeroProxy.inst().load(),
  ]);
}

beforeAll(() => {
  for (const name of new Set(EVENTS)) App.EventMgr.on(name, () => log.push(name), EVENTS);
  ui.toast = text => log.push(text);
  ui.gains = () => log.push('gains');
});
beforeEach(async () => {
  await login();
  log = [];
});

describe('the record', () => {
  test('applies the known keys of a patch, and ignores all others', async () => {
    const { avatar } = App.UserData;
    const reports = vi.spyOn(DebugPlatform.prototype, 'fireEvent');
    // `r` is the money that the player has paid in total. Only an increase is reported to the channel.
    avatar.updateAvatarData({ r: avatar.recharge + 30, nonsense: 1, rl: [{ i: 9, c: 5 }] } as any);
    avatar.updateAvatarData({ r: 0 });
    expect(avatar.avatarInfo).not.toHaveProperty('nonsense');
    expect([avatar.goods(9), avatar.gold]).toEqual([5, 28_600]);
    expect(reports.mock.calls.filter(([event]) => event === FireEventType.ADJUSTEVENT)).toEqual([
      [FireEventType.ADJUSTEVENT, settings.rechargeToken, 30],
    ]);
  });

  test("keeps the server's time correct after a patch with a time", () => {
    const { avatar } = App.UserData;
    avatar.initAvatarData({ ...avatar.avatarInfo, rl: [], time: 5_000_000 });
    game.advance(60_000);
    avatar.updateAvatarData({ time: 5_060_000 });
    game.advance(1000);
    expect(avatar.serverTime).toBe(5_061_000);
  });

  test('counts remaining times from the arrival of a message, even if a hidden page handles it late', async () => {
    const { avatar } = App.UserData;
    game.push(RECORD_PATCH, { time: 1, aps: { 4: { 4001: 20 * HOUR_S } } });
    game.push(EXCHANGES, { gift: {}, cd: 20 * HOUR_S });
    sleep(9 * HOUR_MS);
    await game.settle();
    game.advance(100);
    const passed = [avatar.serverTime / 1000, avatar.getLeadTime(), avatar.getShopLeadTime()];
    expect(passed.map(seconds => seconds / HOUR_S)).toEqual([9, 9, 9].map(hours => expect.closeTo(hours, 2)));
  });

  test('requests the appearances again when the first one expires', async () => {
    const { avatar } = App.UserData;
    const timer = vi.spyOn(App.TimerManager, 'doTimer');
    // Appearances with the seconds until they expire; -1 means permanent.
    avatar.facade = { 1: { 1001: -1, 1002: 30 }, 4: { 4001: 10, 4002: 0 } };
    expect(timer.mock.lastCall?.slice(0, 2)).toEqual([10_000, 1]);
    timer.mockClear();
    avatar.facade = { 1: { 1001: -1, 1002: 0 } };
    expect(timer).not.toHaveBeenCalled();
    timer.mockRestore();
  });

  test("a patch that could reveal a battle's result waits for its end", async () => {
    ui.fighting = () => true;
    // `l` is the level, and `s` the combat power.
    game.push(RECORD_PATCH, { l: 70, s: App.UserData.avatar.shiver });
    await game.settle();
    game.advance(500);
    expect(App.UserData.avatar.level).toBe(62);

    // Outside a battle, each patch is applied 100 ms after its arrival.
    ui.fighting = () => false;
    game.push(RECORD_PATCH, { l: 69 });
    await game.settle();
    game.advance(90);
    game.push(RECORD_PATCH, { l: 71 });
    await game.settle();
    game.advance(10);
    expect(App.UserData.avatar.level).toBe(69);

    // A battle has opened in the meantime, so the last patch waits for its end.
    ui.fighting = () => true;
    game.advance(500);
    expect(App.UserData.avatar.level).toBe(69);
    ui.fighting = () => false;
    App.EventMgr.event(event('BATTLE_FIGHT_END_FIGHT'));
    expect(App.UserData.avatar.level).toBe(71);

    // An item change applies at once, and an earlier patch does not overwrite it.
    game.push(RECORD_PATCH, { l: 72 });
    game.push(ITEM_CHANGE, { ua: { l: 73 } });
    await game.settle();
    game.advance(200);
    expect(App.UserData.avatar.level).toBe(73);

    // The player leaves a battle early, and another screen opens.
    ui.fighting = () => true;
    game.push(RECORD_PATCH, { l: 74 });
    await game.settle();
    game.advance(200);
    ui.fighting = () => false;
    App.EventMgr.event(CommEvent.CommEvent_TOP_CHANGE);
    expect(App.UserData.avatar.level).toBe(74);
  });
});

describe('a level-up', () => {
  const opened = vi.spyOn(App.ViewMgr, 'open').mockReturnValue(undefined);
  let isRewardsViewOpen = false;
  vi.spyOn(App.ViewMgr, 'isOpen').mockImplementation(view => isRewardsViewOpen && view === REWARDS_VIEW);

  test('is shown once, after the results have closed', async () => {
    vi.spyOn(App.TimerManager, 'doTimer').mockImplementation((_ms, _times, method: any, owner) => {
      method.call(owner);
      return 0;
    });
    isRewardsViewOpen = true;
    game.push(ITEM_CHANGE, { ua: { l: 63 } });
    game.push(ITEM_CHANGE, { ua: { l: 64 } });
    await game.settle();
    expect(opened).not.toHaveBeenCalled();
    isRewardsViewOpen = false;
    App.EventMgr.event(CommEvent.AWARD_VIEW_CLOSED);
    App.EventMgr.event(CommEvent.AWARD_VIEW_CLOSED);
    expect(opened.mock.calls).toEqual([[LEVEL_UP_VIEW]]);
    vi.mocked(App.TimerManager.doTimer).mockRestore();
  });

  test.each([
    ['is still shown after the results if the game has reconnected', [CommEvent.AWARD_VIEW_CLOSED], 1],
    ['is shown after a reconnect if the results have closed meanwhile', [LoginEvent.LOGIN_END], 1],
    ['is forgotten when another player logs in', [LoginEvent.RESTART_SOCKET_CLOSE, LoginEvent.LOGIN_END], 0],
  ])('%s', async (_, events, times) => {
    opened.mockClear();
    isRewardsViewOpen = true;
    game.push(ITEM_CHANGE, { ua: { l: 63 } });
    await game.settle();
    game.advance(500);
    await login();
    isRewardsViewOpen = false;
    for (const name of events) App.EventMgr.event(name);
    expect(opened).toHaveBeenCalledTimes(times);
  });
});

describe('holdings', () => {
  test('stacks fill cells, are marked as new when they grow, and disappear when they are used up', () => {
    const { bag } = App.UserData;
    // `g` is the number of cells, and `min` the count in the last one, or 0 if that cell is full.
    expect([25, 20, 3].map(count => bag.dealWithItemData(count, 10))).toEqual([
      { g: 3, min: 5, pile: 10 },
      { g: 2, min: 0, pile: 10 },
      { g: 1, min: 3, pile: 10 },
    ]);
    expect([25, 20, 3].map(count => bag.sum(bag.dealWithItemData(count, 10)))).toEqual([25, 20, 3]);

    const stack = () => bag.getPropsData().find(({ data }) => data.id === 30_001);
    // The player starts with 12 of this item.
    const marks = [15, 14, 0].map(c => {
      bag.changeItem({ ui: [{ i: 30_001, c }] });
      return stack()?.red;
    });
    expect(marks).toEqual([true, false, undefined]);
    // New stacks are added at the end. Item 39997 is in no table, so it is ignored.
    bag.changeItem({
      ui: [
        { i: 30_001, c: 2 },
        { i: 39_997, c: 1 },
      ],
    });
    expect(bag.getPropsData().at(-1)?.data.id).toBe(30_001);
  });

  test('every member of a push reaches its modules, even if others are missing or fail', () => {
    const { bag, hero, artifact, book } = App.UserData;
    const tools: unknown[] = [];
    const fails = () => {
      throw new Error('not ready');
    };
    contributions.add({ itemChanges: { uact: fails, htl: records => tools.push(...records) } });
    const gap: any = null;
    const generals = hero.hs.length;
    bag.changeItem({
      usf: gap,
      uh: [gap, { id: 2, tid: 20_201, lv: 1, sg: 1, sr: 1, lc: 0 }],
      uact: [{ i: 44, c: 6 }],
      ur: [gap, { i: 1, c: 77 }],
      us: [{ id: 7, tid: 60_001 }],
      ue: [{ i: 40_101, c: 2 }],
      uaf: [{ id: 3, tid: 50_001, slv: 0 }],
      htl: [{ uid: 5, tid: 45_001, slv: 0, plv: 0 }],
      ub: [{ bid: 9, tid: 55_001, lv: 1, exp: 0 }],
      ui: [{ i: 30_005, c: 999 }],
      ua: { e: 5 },
      // Every object has a member of this name, but no module handles it.
      ...({ constructor: [1] } as object),
    });
    expect(faults()).toHaveLength(1);

    expect([hero.hs.length, hero.ss_[7]?.tid, artifact.get(3)?.tid, book.getBks(9)?.tid]).toEqual([
      generals + 1,
      60_001,
      50_001,
      55_001,
    ]);
    expect([1, 44, 40_101, 30_005].map(stockOf)).toEqual([77, 6, 2, 999]);
    expect([tools, App.UserData.avatar.exp]).toMatchObject([[{ uid: 5 }], 5]);
    expect(log.filter(name => name === CommEvent.DAOJU_GX)).toHaveLength(1);
  });

  test('are redrawn after a reconnect', () => {
    App.EventMgr.event(LoginEvent.LOGIN_END);
    expect(log).toEqual(
      expect.arrayContaining([AvatarEvent.AVATAR_UPDATE_PUSH, BagEvent.BAG_UPDATE, CommEvent.DAOJU_GX]),
    );
  });

  test('count resources, bag items and artifacts by their own rules', () => {
    const { bag, artifact } = App.UserData;
    const [copy] = Object.values(artifact.as_).filter(({ tid }) => tid === 50_002);
    // A strengthened artifact still counts as owned, but the bag does not count it as available.
    copy!.slv = 3;
    // Coins, also by a text id, two bag items, the artifact, a general, and a currency of the legion.
    expect([2, '2', 30_101, 31_105, 50_002, 20_201, 19].map(id => ItemConfig.getItemCount(id))).toEqual([
      8_642_000, 8_642_000, 46, 64, 4, 0, 0,
    ]);
    expect([2, 150, 50_002, 45_001].map(id => bag.getItemCount(id))).toEqual([8_642_000, 0, 3, 0]);
    expect(
      bag.canConsume([
        { k: 2, v: 1 },
        { k: 30_101, v: 47 },
      ]),
    ).toBe(false);
  });

  test('every id leads to a row of its table', () => {
    const ids = [
      999,
      1,
      20_201,
      '50001',
      40_101,
      45_013,
      55_001,
      60_001,
      70_001,
      72_001,
      75_001,
      77_001,
      100_001,
      30_001,
    ];
    expect(ids.map(id => ItemConfig.getItemName(id))).toEqual([
      '',
      '元宝',
      '刘备',
      '雌雄双股剑',
      '粗铁战刀',
      '青铜樽',
      '孟子',
      '破军',
      '和氏璧',
      '和氏璧碎片',
      '青龙符',
      '青龙符碎片',
      '刘备',
      '小袋铜币',
    ]);
    expect(['x', 20_000, 44_999, 999_999].map(id => ItemConfig.getItemData(id))).toEqual(Array(4).fill(undefined));
  });
});

describe('using and selling', () => {
  test('a double tap uses an item once, and the gained items arrive', async () => {
    const [coinBags, coins] = [stockOf(30_001), stockOf(2)];
    await Promise.all([BagProxy.inst().useItem(30_001, 2), BagProxy.inst().useItem(30_001, 2)]);
    expect([stockOf(30_001), stockOf(2)]).toEqual([coinBags - 2, coins + 20_000]);
    expect(log.filter(name => name === 'gains')).toHaveLength(1);
  });

  test('a choice gives the chosen item, shards become a general, and a refusal shows its text', async () => {
    const before = stockOf(30_207);
    // Item 30021 offers a choice. Its third option contains 20 pieces of 30207.
    await BagProxy.inst().useItem(30_021, 1, 2);
    expect(stockOf(30_207)).toBe(before + 20);
    // A general needs 50 of these 110 shards.
    await BagProxy.inst().useItem(31_303, 2);
    expect(stockOf(31_303)).toBe(10);
    log = [];
    expect(await BagProxy.inst().useItem(31_303, 1)).toBeUndefined();
    expect(log).toContain(CommEvent.SHOW_TIPS);
  });

  test('a new general from shards is shown, except during the first steps of the tutorial', async () => {
    const open = vi.spyOn(App.ViewMgr, 'open').mockReturnValue(undefined);
    const tutorialOver = vi.spyOn(GuideUtil, 'finishRedPointMission');
    const shown = [];
    for (const isOver of [false, true]) {
      open.mockClear();
      tutorialOver.mockReturnValue(isOver);
      await BagProxy.inst().useItem(isOver ? 31_202 : 31_105, 1);
      shown.push(open.mock.calls.map(([view]) => view));
    }
    tutorialOver.mockRestore();
    expect(shown).toEqual([[], [REWARDS_VIEW]]);
  });

  test('sells the selected equipment, and shows a toast if there is none', async () => {
    // The player has no equipment of quality 7.
    expect(await BagProxy.inst().sellEquips('7', '')).toBeUndefined();
    expect(log).toEqual(['没有符合条件的装备']);
    const coins = stockOf(2);
    // The second request is not sent, because the first one is pending.
    const [sold, again] = [1, 2].map(() => BagProxy.inst().sellEquips('1,2', '1'));
    expect([Boolean(await sold), await again]).toEqual([true, undefined]);
    expect(stockOf(2)).toBeGreaterThan(coins);
    expect(log).toContain(BagEvent.BAG_EQUIPSELL);
    game.refuse(SELL_EQUIPMENT, 500);
    expect(await BagProxy.inst().sellEquips('', '')).toBeUndefined();
    expect(log.at(-1)).toBe(CommEvent.SHOW_TIPS);
  });

  test('the coins of an exchange are shown even if its window has closed', async () => {
    await AvatarProxy.inst().avatarExchangeReq(1);
    expect(log.filter(name => name === 'gains')).toHaveLength(1);
  });

  test('a refused login request of the bag or the artifacts does not stop the login', async () => {
    for (const [number, load] of [
      [2401, () => BagProxy.inst().bagReq()],
      [2620, () => ArtifactProxy.inst().load()],
    ] as const) {
      game.refuse(number, 500);
      await load();
      game.refuse(number, 0);
    }
    await expect(BagProxy.inst().bagReq()).resolves.toBeUndefined();
  });
});

describe('artifacts and books', () => {
  test('a late reply removes the used copies of an artifact, but does not lower its level', async () => {
    const { artifact } = App.UserData;
    const [first, second] = Object.values(artifact.as_).filter(({ tid }) => tid === 50_002);
    // `t` is the sequence number of a reply, and `rm` lists the used copies.
    const reply = (t: number, slv: number, rm?: number[]) => game.push(ARTIFACT_UPGRADE, { id: first!.id, t, slv, rm });
    reply(7, 4);
    reply(5, 2, [second!.id]);
    await game.settle();
    expect([artifact.get(first!.id)?.slv, artifact.get(second!.id), artifact.st]).toEqual([4, undefined, 7]);
  });

  test('strengthening a book uses other books', async () => {
    const { book } = App.UserData;
    const books = Object.values(book.bookInfo.bks);
    const target = books.find(({ tid }) => tid === 55_001)!;
    const usedBooks = books.filter(({ tid }) => tid === 55_901).map(({ bid }) => bid);
    const expected = book.getLv(
      target.bid,
      usedBooks.reduce((sum, bid) => sum + book.getExp(bid), 0),
    );
    await BookProxy.inst().bookStrengthenReq(target.bid, usedBooks.join(','));
    expect(book.getBks(target.bid)).toMatchObject(expected);
    expect(usedBooks.some(bid => book.getBks(bid))).toBe(false);
    expect(book.getLv(target.bid, 1e9)).toMatchObject({ lv: 30 });
  });
});
