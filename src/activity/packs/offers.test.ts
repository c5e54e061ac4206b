import { beforeEach, expect, test, vi } from 'vitest';
import { startGame } from '../../../testing/game';
import { paid } from '../../account/recharge/sandbox';
import { App } from '../../core/App';
import { platform } from '../../start/platform';
import { settings } from '../../start/settings';
import { ItemState, lvGift, rowsOf } from './levels/activity';
import { weekGift } from './periods/activity';
import { tequan } from './privileges/activity';
import { leichong, packs } from './totals/activity';
import { frontGift } from './wishes/activity';

const { player, command, settle, login, advance, rows, tap, view, toasts } = await startGame();
const QUESTION = 10802;
let orders = 0;

async function pay(pid: string): Promise<void> {
  paid!(player, pid, `offer-${++orders}`);
  await settle();
}

beforeEach(async () => {
  App.ViewMgr.closeAll();
  delete player.state['activities'];
  await login();
});

test('the player chooses one pack for each stage, and can buy it after the previous stage', async () => {
  frontGift.open();
  await tap(view(50200).btnChange);
  const choice = view(50201);
  const pack = (stage: number, place: number) => rows(rows(choice.grpItem)[stage].listGift)[place].imgSelectBg;
  await tap(pack(0, 0));
  await tap(pack(0, 1));
  await tap(choice.btnConfirm);
  expect([toasts, frontGift.model.updateRed()]).toEqual([['还有阶段未选择心愿'], 1]);
  await frontGift.proxy.frontGiftSelectReq('102:201:301:401');
  expect(frontGift.model.updateRed()).toBe(-1);
  App.ViewMgr.close(50201);

  const shown = () => rows(view(50200).itemGroup).map(({ grpBuy, grpIcon }) => [grpBuy.label, grpIcon.visible]);
  expect(shown().slice(0, 2)).toEqual([
    ['', true],
    ['未解锁', false],
  ]);
  await tap(rows(view(50200).itemGroup)[0].grpBuy);
  await tap(view(QUESTION).confirmBtn);
  expect(shown().slice(0, 2)).toEqual([
    ['已购买', false],
    ['6元', false],
  ]);
});

test('a payment that completes during the choice wins, and the choice closes when the activity is removed', async () => {
  await frontGift.proxy.frontGiftSelectReq('101:201:301:401');
  frontGift.open();
  await tap(view(50200).btnChange);
  await tap(rows(rows(view(50201).grpItem)[1].listGift)[2].imgSelectBg);
  await command('activity change 10105 b={"1":101,"2":201}');
  await tap(view(50201).btnConfirm);
  expect(frontGift.offers().map(({ id }) => id)).toEqual([101, 201, 301, 401]);
  await tap(view(50200).btnChange);
  await command('activity remove 10105');
  expect(App.ViewMgr.isOpen(50201)).toBe(false);
});

test('levels unlock packs; free ones keep the red dot until claimed, others until seen', async () => {
  const states = () => rowsOf().map(({ level, state }) => [level, state]);
  const { DUIHUAN, NODUIHUAN, DUIHUANEND } = ItemState;
  expect([states()[0], states().at(-1)]).toEqual([
    [10, DUIHUAN],
    [80, NODUIHUAN],
  ]);
  lvGift.open();
  await settle();
  expect([lvGift.data.red, lvGift.model.updateRed()]).toEqual([0, 1]);
  await tap(view(20156).list.getElementAt(0).btnGet);
  expect([states().at(-1), lvGift.model.updateRed()]).toEqual([[10, DUIHUANEND], -1]);
  // The price changes while the question is open, so the game asks again.
  await tap(view(20156).list.getElementAt(0).btnGet);
  const { 2: pack } = lvGift.data.vo;
  await command(`activity change 10048 vo=${JSON.stringify({ 2: { ...pack, disPrice: [{ k: 1, v: 600 }] } })}`);
  await tap(view(QUESTION).confirmBtn);
  expect([view(QUESTION).messageLabel.text, lvGift.data.al]).toEqual(['是否花费600元宝购买？', [1]]);
});

test('recharging unlocks packs, and closing the screen marks all of them as seen', async () => {
  await pay('r101');
  App.ViewMgr.open(20105, 10_001);
  const [first] = packs();
  expect([first!.reached, leichong.model.updateRed()]).toEqual([true, 1]);
  await tap(rows(view(2019).items)[0].btn);
  expect(packs().at(-1)!.id).toBe(first!.id);
  App.ViewMgr.close(20105);
  await settle();
  expect([leichong.data.reds, leichong.model.updateRed()]).toEqual([{ 1: 0, 2: 0 }, -1]);
});

test('a privilege lasts for its time or permanently, and can be bought again when it has expired', async () => {
  const fired = vi.spyOn(platform, 'fireEvent');
  App.ViewMgr.open(20105, 10_003);
  await pay('r852');
  await command('activity change 10003 gift={"101":2,"102":-1}');
  const shown = () => tequan.offers().map(({ left }) => left);
  expect(shown()).toEqual([0, 0, 1, 1, 1]);
  expect(fired.mock.calls.filter(([, token]) => token === settings.privilegeToken)).toHaveLength(1);
  advance(3000);
  expect(shown()).toEqual([1, 0, 1, 1, 1]);
  const [, , first] = rows(view(2020).list);
  expect([first.btn.enabled, first.over.visible, first.bg.matrix]).toEqual([true, false, null]);
});

test('weekly packs keep their rows when sold out, and return the next week', async () => {
  weekGift.open();
  const shown = () => rows(view(20114).itemGrp).map(({ limitLb, buyBtn }) => [limitLb.text, buyBtn.enabled]);
  await pay('r804');
  expect(shown().at(-1)).toEqual(['本周已购1/1', false]);
  await command('activity day 6');
  expect(shown().at(-1)![1]).toBe(false);
  await command('activity day');
  expect(weekGift.data.gift).toEqual({});
});
