import { beforeEach, expect, test, vi } from 'vitest';
import { fewRows, overrideRows } from '../../../testing/fewRows';
import { startGame } from '../../../testing/game';
import { QUESTION } from '../../common/ask';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { EventName } from '../../core/EventMgr';
import { GameData } from '../../core/GameData';
import { FireEventType } from '../../start/FireEventType';
import { DebugPlatform } from '../../start/platforms/DebugPlatform';
import { settings } from '../../start/settings';
import type { CommonListBase } from '../../ui';
import { VipConfig } from './VipConfig';
import { VipConst } from './VipConst';
import { vip } from './VipModel';
import { VipProxy } from './VipProxy';

const game = await startGame();
const [WINDOW, PACKS] = [41600, 41601] as const;
const BOUGHT_TEXT = 1108;
/** Message types. */
const [CLAIM_REQ, MISSIONS_CHANGED, MARK_PACKS_SEEN_REQ] = [2951, 2953, 2956];
const proxy = VipProxy.inst();

let heard: string[] = [];
for (const name of [...Object.values(VipConst), CommEvent.SHOW_TIPS] as EventName[])
  App.EventMgr.on(name, () => heard.push(name), heard);

beforeEach(async () => {
  game.player.state = {};
  await game.login();
  heard = [];
});

test('privileges are those of the current VIP level, and there are none at level 0', () => {
  const read = () => [
    vip().getSpeed2(),
    vip().getSpeed3(),
    vip().getShop(),
    vip().getDaily(),
    vip().getToplimit(),
    vip().getProfit(),
    vip().getExchange(),
    vip().getHero(),
  ];
  VipConfig.initConfig(
    fewRows({
      vip_base: {
        ...VipConfig.base,
        5: { speed2: 1, speed3: 0, shop: '', daily: 2, toplimit: 30, profit: '0', exchange: 0.123456, hero: 5 },
        6: {
          speed2: 1,
          speed3: 1,
          shop: '201:2;202:1',
          daily: 3,
          toplimit: 60,
          profit: '2:0.1',
          exchange: 0.2,
          hero: 9,
        },
      },
    }),
  );
  vip().vip = 0;
  expect(read()).toEqual([false, false, [], 0, 0, [], 0, 0]);
  vip().vip = 5;
  expect(read()).toEqual([true, false, [], 2, 30, [], 0.1235, 5]);
  vip().vip = 6;
  const shops = [
    { k: 201, v: 2 },
    { k: 202, v: 1 },
  ];
  expect(read()).toEqual([true, true, shops, 3, 60, [{ k: 2, v: 0.1 }], 0.2, 9]);
  expect(VipConfig.getUsefulInfo(5).map(({ k }) => k)).toEqual(['speed2', 'daily', 'toplimit', 'exchange', 'hero']);
  expect((['speed2', 'speed3', 'profit'] as const).map(k => vip().isNew(6, { k }))).toEqual([false, true, true]);
  VipConfig.initConfig(GameData.config);
});

test('a missing mission does not shift the rewards of the others', () => {
  const { 401: _, ...task } = VipConfig.task;
  const rewards = () => VipConfig.getMissionInfoArray(4).map(({ id, r }) => [id, r.k, r.v]);
  const all = rewards();
  VipConfig.task = task;
  expect(rewards()).toEqual(all.filter(([id]) => id !== '401'));
  VipConfig.initConfig(GameData.config);
});

test('completed missions allow the next level, and the first two levels are reported', async () => {
  const sent = vi.spyOn(DebugPlatform.prototype, 'fireEvent');
  const tokens = () =>
    sent.mock.calls.filter(([event]) => event === FireEventType.ADJUSTEVENT).map(([, token]) => token);
  game.player.state['vip'] = { vip: 0, claimed: [], alBuy: [], red: 0 };
  await proxy.vipLoadDataPush();
  expect(await proxy.vipLevelUpReq()).toBeUndefined();
  for (const level of [1, 2, 3]) {
    for (const { id } of VipConfig.getMissionInfoArray(level)) await proxy.vipGetTaskAwardReq(Number(id));
    heard = [];
    await proxy.vipLevelUpReq();
    expect([vip().vip, heard]).toEqual([level, [VipConst.VIP_RED, VipConst.VIP_SHOW, VipConst.VIP_LVUP]]);
  }
  expect(tokens()).toEqual(settings.vipTokens);
});

test('the red dot shows for rewards and new packs below the top level', () => {
  overrideRows({ open_base: { 18: { openlv: 1, openday: 0, condition: -1, hide: 0 } } });
  const hasDot = (f: number, r: number, red: number, level = 3) => {
    vip().updateInfo({ vip: level, ms: [{ id: 1, f, p: 0, r }], red });
    return vip().needRed();
  };
  expect([hasDot(1, 0, 0), hasDot(1, 1, 0), hasDot(0, 0, 0), hasDot(0, 0, 1)]).toEqual([true, false, false, true]);
  expect(hasDot(1, 0, 1, VipConfig.topLevel)).toBe(false);
});

test('a push updates only known missions, and a refused one changes nothing', async () => {
  const [first, ...others] = vip().ms;
  game.push(MISSIONS_CHANGED, {
    u: [
      { ...first, p: 1 },
      { id: 9999, f: 1, p: 1, r: 0 },
    ],
    red: 1,
  });
  await game.settle();
  expect([vip().ms, heard]).toEqual([
    [{ ...first, p: 1 }, ...others],
    [VipConst.VIP_UPDATE, VipConst.VIP_RED],
  ]);
  heard = [];
  game.push(MISSIONS_CHANGED, { vip: 9 }, 500);
  await game.settle();
  expect([vip().vip, heard]).toEqual([3, [CommEvent.SHOW_TIPS]]);
});

test('a pack can be bought once, and a second attempt shows no error', async () => {
  await proxy.vipGetGiftAwardReq(2);
  await proxy.vipGetGiftAwardReq(2);
  expect([vip().alBuy, heard]).toEqual([[1, 2], [VipConst.VIP_GETGIFT]]);
});

test('a refused report about seen packs shows its error, and may still change the red dot', async () => {
  vip().updateInfo({ red: 1 });
  game.holdReplies(MARK_PACKS_SEEN_REQ);
  const reported = proxy.cipgiftRed();
  game.push(MARK_PACKS_SEEN_REQ, { red: 0 }, 500);
  await reported;
  expect([vip().red, heard]).toEqual([0, [CommEvent.SHOW_TIPS, VipConst.VIP_UPDATE, VipConst.VIP_RED]]);
});

test('the window shows the missions for the next level, and none at the top level', async () => {
  const seen = (level: number) => {
    vip().updateInfo({ vip: level });
    const view = App.ViewMgr.open(WINDOW)!;
    const shown = [view.missionGrp, view.getGrp, view.bestGrp].map(part => part.visible);
    const missions = view.missionItemList!.getListData()!.map(({ id, m }) => [Number(id), m.id]);
    App.ViewMgr.close(WINDOW);
    return [shown, missions, view.curIndex];
  };
  const ids = vip().ms.map(({ id }) => [id, id]);
  expect(seen(3)).toEqual([[true, true, false], ids, 3]);
  expect(seen(VipConfig.topLevel)).toEqual([[false, false, true], [], VipConfig.topLevel - 1]);
});

test('news about the next missions do not end the celebration of a new level', async () => {
  vip().updateInfo({ vip: 3 });
  game.open(WINDOW);
  game.advance(200);
  vip().updateInfo({ vip: 4 });
  App.EventMgr.event(VipConst.VIP_LVUP);
  game.advance(1000);
  game.push(MISSIONS_CHANGED, { u: [] });
  await game.settle();
  game.advance(1000);
  expect(heard).toEqual(expect.arrayContaining([VipConst.VIP_UPDATE, VipConst.VIP_LVUP_STOP]));
  App.ViewMgr.close(WINDOW);
});

test.each([401, '401'])('a claim sends the id %j of a mission as the server has sent it', async id => {
  vip().updateInfo({ vip: 3, ms: [{ id: id as number, f: 1, p: 1, r: 0 }] });
  const view = game.open(WINDOW);
  const send = vi.spyOn(App.Socket, 'send');
  await game.tap(game.rows(view.missionItemList)[0].getBtn);
  expect(send.mock.calls[0]![0]).toMatchObject({ protoType: CLAIM_REQ, body: { tid: id } });
  send.mockRestore();
  App.ViewMgr.close(WINDOW);
});

test('bought packs are listed last, even if the reply was lost in a reconnect', async () => {
  const view = App.ViewMgr.open(PACKS)!;
  game.player.state['vip'].alBuy = [1, 3];
  await game.reconnect();
  const order = (view.list.getChildAt(0) as CommonListBase).getListData()!.map(({ stage }) => stage);
  expect([order.slice(0, 3), order.slice(-2)]).toEqual([
    [2, 4, 5],
    [1, 3],
  ]);
  App.ViewMgr.close(PACKS);
});

test('a pack that was bought while its question was open is not bought again', async () => {
  vip().updateInfo({ vip: 3, alBuy: [] });
  const [{ btn, data: pack }] = game.rows(game.open(PACKS).list);
  await game.tap(btn);
  vip().updateInfo({ alBuy: [pack.stage] });
  await game.confirm();
  expect([App.ViewMgr.isOpen(QUESTION), game.toasts.at(-1)]).toEqual([false, App.tr(BOUGHT_TEXT)]);
  App.ViewMgr.close(PACKS);
});
