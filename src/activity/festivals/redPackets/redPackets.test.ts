import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { recordAction } from '../../../../sandbox/progress';
import { startGame } from '../../../../testing/game';
import { App } from '../../../core/App';
import { MINUTE_MS } from '../../../engine';
import { FireEventType } from '../../../start/FireEventType';
import { page } from '../../../start/page';
import { platform } from '../../../start/platform';
import { activityOf } from '../../sandbox';
import { openShopView, redpacket } from './activity';

const {
  player,
  toasts,
  open,
  view,
  rows,
  tap,
  confirm,
  tapSync,
  settle,
  login,
  reconnect,
  command,
  advance,
  holdReplies,
  refuse,
} = await startGame();
const [WINDOW, SHOP, PURCHASE, PACKET, WITHDRAWAL] = [49500, 49501, 49502, 49503, 49504];
const [OPEN_PACKET_REQ, WITHDRAW_REQ, ACTIVITY_CHANGED] = [2293, 2296, 2107];
const CONDITION_NOT_MET = 1106;

beforeEach(() => {
  App.ViewMgr.closeAll();
  delete player.state['activities'];
  return login();
});
afterEach(() => vi.restoreAllMocks());

/** Returns the activity's data on the mock server. */
const serverData = () => activityOf(player, 10_100)!;

test('missions can be claimed before they expire, and move down afterwards', async () => {
  redpacket.open();
  const { btn0, btn2, list } = view(WINDOW);
  const shown = () => rows(list).map(row => row.data.id);
  expect(shown()).toEqual([101, 103, 102, 104, 105]);
  await tap(rows(list)[0].getBtn);
  expect([shown(), redpacket.data.m]).toEqual([[103, 102, 104, 101, 105], 2.9]);
  expect([btn0.red.visible, btn2.red.visible]).toEqual([true, true]);
  // The last hour of a mission passes while the window is open.
  tapSync(btn2);
  expect(shown()).toEqual([301, 303, 302, 304]);
  await tap(rows(list)[0].getBtn);
  advance(61 * MINUTE_MS);
  expect([shown(), btn2.red.visible]).toEqual([[302, 304, 301, 303], false]);
  expect(rows(list)[3].ltip.visible).toBe(true);
});

test('the daily missions are reset on a new day, and the actions of the player advance them', async () => {
  const states = () => [101, 103].map(id => [redpacket.data.cms[id]!.p, redpacket.data.cms[id]!.f]);
  redpacket.open();
  const [first] = rows(view(WINDOW).list);
  await tap(first.getBtn);
  await command('reset');
  expect([first.data.id, first.getBtn.visible, states()]).toEqual([
    101,
    true,
    [
      [1, 1],
      [0, 0],
    ],
  ]);
  // Three battles of the campaign.
  recordAction(player, 5, 3);
  await settle();
  expect(states()[1]).toEqual([3, 1]);
});

test('updates change single fields of missions and goods, but replace the whole record of an amount', () => {
  const update = (record: object) => redpacket.model.updateActivityByServer(record, ACTIVITY_CHANGED);
  update({
    // Missions, and amounts that can be withdrawn.
    cms: { 1: { id: 1, tabs: 1, desc: 'a', p: 0, value: 2, cd: MINUTE_MS } },
    wd: { 1: { id: 1, m: 5, rt: 1, t: 1 } },
  });
  advance(MINUTE_MS / 2);
  update({
    // Changed missions (`ums`), amount (`uwd`) and goods (`ug`). All other known records stay.
    ums: [
      { id: 1, p: 2, f: 1 },
      { id: 9, f: 1 },
    ],
    uwd: { id: 1, m: 6 },
    ug: { id: 1, buyNum: 3 },
    red: 0,
  });
  const { cms, wd, sgl } = redpacket.data;
  expect([cms, wd]).toEqual([{ 1: expect.objectContaining({ desc: 'a', p: 2, f: 1 }) }, { 1: { id: 1, m: 6 } }]);
  expect(sgl[1]).toMatchObject({ buyNum: 3, limit: 20 });
  // `updateRed()` returns 1 if there is a red dot, otherwise -1.
  expect(redpacket.model.updateRed()).toBe(1);
  advance(MINUTE_MS / 2);
  expect(redpacket.model.updateRed()).toBe(-1);
});

// The condition is "kind:days,level,power". Kind 1 counts the days since the server opened, kind 2 those of the player.
test.each([
  ['1:3,30,100000', 99, true],
  ['1:9999,30,1000', 9999, false],
  ['2:7,30,1000', 7, true],
  ['2:7,30,1000', 6, false],
  ['2:7,99,1000', 7, false],
  ['2:7,30,99000000', 7, false],
])('condition %s with %i days: %s', async (cond, ctd, may) => {
  await command(`activity change 10100 cond=${cond} ctd=${ctd}`);
  redpacket.open();
  tapSync(view(WINDOW).goBtn);
  expect([App.ViewMgr.isOpen(WITHDRAWAL), toasts]).toEqual(may ? [true, []] : [false, ['尚未达到提现条件']]);
});

test('repeated taps withdraw an amount once, and a refusal is explained', async () => {
  vi.spyOn(platform, 'checkFuncON').mockReturnValue(false);
  open(WITHDRAWAL);
  await settle();
  const option = (index: number) => rows(view(WITHDRAWAL).list)[index];
  const releaseReplies = holdReplies(WITHDRAW_REQ);
  for (let taps = 0; taps < 3; taps++) tapSync(option(1));
  expect(releaseReplies()).toBe(1);
  await settle();
  expect([serverData()['m'], redpacket.data.m, redpacket.data.wd[2]!.rt]).toEqual([0.6, 0.6, 2]);
  expect(toasts.splice(0)).toEqual(['提现申请已提交，请留意到账通知']);
  tapSync(option(2));
  tapSync(option(3));
  expect(toasts.splice(0)).toEqual(['红包余额不足，无法提现该档位', '该档位的提现次数已用完']);
  await command('activity change 10100 m=9');
  refuse(WITHDRAW_REQ, CONDITION_NOT_MET);
  await tap(option(0));
  expect([toasts, redpacket.data.m]).toEqual([['条件未达成'], 9]);
  refuse(WITHDRAW_REQ, 0);
});

test('the account of the channel is requested once, and repeated replies withdraw nothing more', async () => {
  const answers: ((result: string) => void)[] = [];
  vi.spyOn(platform, 'checkFuncON').mockReturnValue(true);
  vi.spyOn(platform, 'fireEvent').mockImplementation(async (event, onAnswer) => {
    if (event === FireEventType.INITREDBAGUSER) answers.push(onAnswer as never);
  });
  open(WITHDRAWAL);
  await settle();
  const take = () => tap(rows(view(WITHDRAWAL).list)[1]);
  const left = () => serverData()['withdrawalOptions'][2].rt;
  await take();
  await take();
  expect(answers.length).toBe(1);
  answers[0]!('FAILED');
  expect(toasts).toEqual(['正在开通红包账户，请稍候', '红包账户未能开通，暂时无法提现']);
  await take();
  // After a new login, the channel's reply to the old one withdraws nothing.
  await reconnect();
  await settle();
  await take();
  answers[1]!('SUCCESS');
  await settle();
  expect([answers.length, left()]).toEqual([3, 3]);
  answers[2]!('SUCCESS');
  answers[2]!('SUCCESS');
  await settle();
  expect(left()).toBe(2);
});

test('the withdrawable amounts are requested with the current token', () => {
  const send = vi.spyOn(App.Socket, 'send');
  page.loginData = { uid: 'u', timestamp: 1, tokenid: 'new' };
  open(WITHDRAWAL);
  expect(send.mock.calls.at(-1)![0]).toMatchObject({ protoType: 2297, body: { token: 'new' } });
  page.loginData = undefined;
});

test('discounted goods come first, unavailable ones explain why, and the others need a confirmation', async () => {
  redpacket.open();
  tapSync(view(WINDOW).shopBtn);
  const { list } = view(SHOP);
  const goods = () => rows(list).map(row => row.data.id);
  const cell = (id: number) => rows(list).find(row => row.data.id === id);
  expect(goods()).toEqual([1, 4, 5, 2, 3, 6, 7, 8, 9]);
  expect(rows(list).map(row => row.thGp.visible)).toEqual([true, true, ...Array(7).fill(false)]);
  tapSync(cell(5).tipGp);
  tapSync(cell(9).tipGp);
  expect(toasts.splice(0)).toEqual(['折扣尚未开始，敬请期待', '折扣已经结束，下次请早']);
  tapSync(cell(3).tipGp);
  const popup = view(PURCHASE);
  tapSync(popup.jia10);
  expect([popup.num.text, popup.price.text]).toEqual(['11', '3.52元']);
  tapSync(popup.useBtn);
  await confirm();
  expect(toasts.splice(0)).toEqual(['红包余额不足，快去完成红包任务吧']);
  tapSync(popup.jian10);
  tapSync(popup.jia);
  tapSync(popup.jia);
  tapSync(popup.useBtn);
  await confirm();
  expect([App.ViewMgr.isOpen(PURCHASE), redpacket.data.m, cell(3).data.buyNum]).toEqual([false, 1.64, 3]);
  tapSync(cell(6).tipGp);
  tapSync(view(PURCHASE).useBtn);
  await confirm();
  expect([goods(), cell(6).price.text]).toEqual([[1, 4, 5, 2, 3, 7, 8, 6, 9], '已售罄']);
});

test('the first packet opens after the reply of the server, and the shop only while the activity runs', async () => {
  open(PACKET);
  const packet = view(PACKET);
  refuse(OPEN_PACKET_REQ, CONDITION_NOT_MET);
  await tap(packet.btn);
  expect(packet.btn.visible).toBe(true);
  refuse(OPEN_PACKET_REQ, 0);
  await tap(packet.btn);
  expect([packet.btn.visible, redpacket.data.m]).toEqual([false, 3.6]);
  open(SHOP);
  await command('activity remove 10100');
  expect([App.ViewMgr.isOpen(SHOP), App.ViewMgr.isOpen(PACKET)]).toEqual([false, true]);
  openShopView();
  expect(App.ViewMgr.isOpen(SHOP)).toBe(false);
});
