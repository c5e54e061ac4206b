import { beforeEach, expect, test, vi } from 'vitest';
import { startGame } from '../../../testing/game';
import { paid } from '../../account/recharge/sandbox';
import { QUESTION } from '../../common/ask';
import { App } from '../../core/App';
import { platform } from '../../start/platform';
import { settings } from '../../start/settings';
import { ItemState, lvGift, rowsOf } from './levels/activity';
import { weekGift } from './periods/activity';
import { tequan } from './privileges/activity';
import { leichong, packs } from './totals/activity';
import { frontGift } from './wishes/activity';

const { player, command, settle, login, advance, rows, tap, confirm, view, toasts } = await startGame();
const [WISHES, WISH_CHOICE, RECHARGE, TOTALS, PRIVILEGES, LEVELS, WEEKLY] = [
  50200, 50201, 20105, 2019, 2020, 20156, 20114,
];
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
  await tap(view(WISHES).btnChange);
  const choice = view(WISH_CHOICE);
  const pack = (stage: number, place: number) => rows(rows(choice.grpItem)[stage].listGift)[place].imgSelectBg;
  await tap(pack(0, 0));
  await tap(pack(0, 1));
  await tap(choice.btnConfirm);
  // `updateRed()` returns 1 if there is a red dot, otherwise -1.
  expect([toasts, frontGift.model.updateRed()]).toEqual([['还有阶段未选择心愿'], 1]);
  await frontGift.proxy.frontGiftSelectReq('102:201:301:401');
  expect(frontGift.model.updateRed()).toBe(-1);
  App.ViewMgr.close(WISH_CHOICE);

  const shown = () => rows(view(WISHES).itemGroup).map(({ grpBuy, grpIcon }) => [grpBuy.label, grpIcon.visible]);
  expect(shown().slice(0, 2)).toEqual([
    ['', true],
    ['未解锁', false],
  ]);
  await tap(rows(view(WISHES).itemGroup)[0].grpBuy);
  await confirm();
  expect(shown().slice(0, 2)).toEqual([
    ['已购买', false],
    ['6元', false],
  ]);
});

test('a pack bought during the choice stays chosen, and the choice closes when the activity is removed', async () => {
  await frontGift.proxy.frontGiftSelectReq('101:201:301:401');
  frontGift.open();
  await tap(view(WISHES).btnChange);
  await tap(rows(rows(view(WISH_CHOICE).grpItem)[1].listGift)[2].imgSelectBg);
  // Bought packs by stage.
  await command('activity change 10105 b={"1":101,"2":201}');
  await tap(view(WISH_CHOICE).btnConfirm);
  expect(frontGift.offers().map(({ id }) => id)).toEqual([101, 201, 301, 401]);
  await tap(view(WISHES).btnChange);
  await command('activity remove 10105');
  expect(App.ViewMgr.isOpen(WISH_CHOICE)).toBe(false);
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
  await tap(view(LEVELS).list.getElementAt(0).btnGet);
  expect([states().at(-1), lvGift.model.updateRed()]).toEqual([[10, DUIHUANEND], -1]);
  // The price changes while the question is open, so the game asks again.
  await tap(view(LEVELS).list.getElementAt(0).btnGet);
  const { 2: pack } = lvGift.data.vo;
  await command(`activity change 10048 vo=${JSON.stringify({ 2: { ...pack, disPrice: [{ k: 1, v: 600 }] } })}`);
  await confirm();
  expect([view(QUESTION).messageLabel.text, lvGift.data.al]).toEqual(['是否花费600元宝购买？', [1]]);
});

test('recharging unlocks packs, and closing the screen marks all of them as seen', async () => {
  await pay('r101');
  App.ViewMgr.open(RECHARGE, leichong.rules.id);
  const [first] = packs();
  expect([first!.reached, leichong.model.updateRed()]).toEqual([true, 1]);
  await tap(rows(view(TOTALS).items)[0].btn);
  expect(packs().at(-1)!.id).toBe(first!.id);
  App.ViewMgr.close(RECHARGE);
  await settle();
  // 0 marks a pack as seen.
  expect([leichong.data.reds, leichong.model.updateRed()]).toEqual([{ 1: 0, 2: 0 }, -1]);
});

test('a privilege lasts for its time or permanently, and can be bought again when it has expired', async () => {
  const fired = vi.spyOn(platform, 'fireEvent');
  App.ViewMgr.open(RECHARGE, tequan.rules.id);
  await pay('r852');
  // Remaining times of two privileges in seconds; -1 is permanent.
  await command('activity change 10003 gift={"101":2,"102":-1}');
  const shown = () => tequan.offers().map(({ left }) => left);
  expect(shown()).toEqual([0, 0, 1, 1, 1]);
  expect(fired.mock.calls.filter(([, token]) => token === settings.privilegeToken)).toHaveLength(1);
  advance(3000);
  expect(shown()).toEqual([1, 0, 1, 1, 1]);
  const [, , first] = rows(view(PRIVILEGES).list);
  expect([first.btn.enabled, first.over.visible, first.bg.matrix]).toEqual([true, false, null]);
});

test('weekly packs keep their rows when sold out, and return the next week', async () => {
  weekGift.open();
  const shown = () => rows(view(WEEKLY).itemGrp).map(({ limitLb, buyBtn }) => [limitLb.text, buyBtn.enabled]);
  await pay('r804');
  expect(shown().at(-1)).toEqual(['本周已购1/1', false]);
  // The purchases are reset after seven days.
  await command('activity day 6');
  expect(shown().at(-1)![1]).toBe(false);
  await command('activity day');
  expect(weekGift.data.gift).toEqual({});
});
