import { beforeEach, expect, test } from 'vitest';
import { boards } from '../../../../sandbox/board';
import { grant } from '../../../../sandbox/player';
import { startGame } from '../../../../testing/game';
import { shop_211 } from '../../../account/shop/tables';
import { App } from '../../../core/App';
import { pairs } from '../../../core/kv';
import { ItemConfig, JumpUtils, RewardState } from '../../../ui';
import { pushChange } from '../../sandbox';
import { contributionRewards, glory, tasks, town } from './activity';

const { command, login, open, player, rows, settle, tapSync, toasts, tap, view } = await startGame();
const ID = 10_087;
const [WINDOW, BUILD, TASKS, STORE, RANKED, OWN, BUY, LACK] = [48100, 48101, 48102, 48103, 48106, 48108, 48110, 30132];
const ACTIVITY_CHANGED = 2107;
const TO_BUILDING = 4539;
/** Id of the toast after building. */
const BUILT = 17660;
const [COPPER, COIN, BRICK, TIMBER] = [2, 38, 39, 40];
const TOWN_RANKINGS = 48104;
const held = (...ids: number[]) => ids.map(id => ItemConfig.getItemCount(id));

/** Changes the activity's data on the server. */
async function change(values: object): Promise<void> {
  pushChange(player, ID, () => values);
  await settle();
}

/** Sets how many of an item the player has. */
async function have(id: number, count: number): Promise<void> {
  grant(player, [{ k: id, v: count - held(id)[0]! }]);
  await settle();
}

beforeEach(async () => {
  App.ViewMgr.closeAll();
  delete player.state['activities'];
  delete player.state['shops'];
  await login();
  await have(BRICK, 25);
  await have(TIMBER, 5);
});

test('building uses both materials, and adds to the town, the contribution and the coins of the player', async () => {
  open(WINDOW);
  const { exp, bd, co } = glory.data;
  const page = view(BUILD);
  await tap(page.upBtn);
  expect(held(BRICK, TIMBER, COIN)).toEqual([15, 0, co + 8]);
  expect([glory.data.exp - exp, glory.data.bd - bd, glory.data.rd.at(-1)!.name]).toEqual([15, 15, player.record.n]);
  await tap(page.upBtn);
  await tap(page.upBtn);
  expect([held(BRICK, TIMBER), toasts.at(-1)]).toEqual([[0, 0], App.tr(BUILT)]);
  tapSync(page.upBtn);
  await settle();
  expect([glory.data.bd - bd, toasts.at(-1)]).toEqual([30, expect.not.stringMatching(App.tr(BUILT))]);
});

test('a new level changes the town and sends a letter, and progress is unlimited at the highest level', async () => {
  open(WINDOW);
  const page = view(BUILD);
  await change({ lv: 4, exp: 2395 });
  const letters = player.state['mails']?.mails.length ?? 30;
  await tap(page.upBtn);
  expect([glory.data.lv, glory.data.exp, page.cityImg.source]).toEqual([5, 10, town(5).image]);
  expect(player.state['mails'].mails.length - letters).toBe(1);
  await change({ lv: 10, exp: 77 });
  expect([page.max.visible, page.max.text, page.bar.value === page.bar.maximum]).toEqual([true, '77/∞', true]);
});

test('the latest twenty contributions are listed, the newest first, with names escaped', async () => {
  open(WINDOW);
  const contribution = (name: string, count = 1) => ({
    name,
    goods: [BRICK, TIMBER, COIN].map(k => ({ k, v: count })),
  });
  await change({ rd: Array.from({ length: 20 }, (_, index) => contribution(String(index))) });
  player.push(ACTIVITY_CHANGED, { id: ID, srd: contribution('<b>甲') });
  await settle();
  expect([glory.data.rd.length, glory.data.rd[0]!.name]).toEqual([20, '1']);
  expect(rows(view(BUILD).box)[0].recordLb.text).toBe('<b>甲投入青砖*1、良木*1');
});

test('own rewards can be claimed once, also after the end, when building has stopped', async () => {
  await change({ bd: 60, ct: [20] });
  open(OWN);
  await command(`activity end ${ID}`);
  const [first] = rows(view(OWN).list);
  await tap(first.eventBtn);
  expect([glory.data.ct, contributionRewards().at(-1)!.id, contributionRewards()[0]!.state]).toEqual([
    [20, 60],
    60,
    RewardState.CANT_GET,
  ]);
  open(WINDOW);
  // `updateRed()` returns 1 if there is a red dot, otherwise -1.
  expect([view(BUILD).upBtn.enabled, glory.model.updateRed()]).toEqual([false, 1]);
  tapSync(view(BUILD).upBtn);
  await settle();
  expect(held(BRICK)).toEqual([25]);
});

test('updates of unknown tasks are ignored, and after the end unfinished ones have no link', async () => {
  open(WINDOW, 1);
  player.push(ACTIVITY_CHANGED, { id: ID, sm: { 99: { id: 99, f: 1, r: 0, p: 1, cd: 1000 } } });
  await settle();
  expect(glory.data.m[99]).toBeUndefined();
  await tap(rows(view(TASKS).list)[0].eventBtn);
  expect([held(BRICK, TIMBER), tasks(1).at(-1)!.id]).toEqual([[35, 15], 1]);
  await command(`activity end ${ID}`);
  expect(rows(view(TASKS).list)[0].eventBtn.enabled).toBe(false);
});

test('the store charges two currencies together, and limits the amount to both', async () => {
  const [copperPrice, coinPrice] = pairs(shop_211[1]!.price).map(({ v }) => v) as [number, number];
  await have(COIN, 2 * coinPrice + 10);
  open(WINDOW, 2);
  const [copper] = held(COPPER);
  const [first] = rows(view(STORE).list);
  tapSync(first);
  const popup = view(BUY);
  tapSync(popup.jia10);
  expect([popup.num.text, popup.costLable2.data.text]).toEqual(['5', String(5 * coinPrice)]);
  // The second currency does not suffice, so nothing is bought, and the game shows where to get it.
  tapSync(popup.useBtn);
  expect([App.ViewMgr.isOpen(BUY), App.ViewMgr.isOpen(LACK), held(COPPER)]).toEqual([true, true, [copper]]);
  App.ViewMgr.close(LACK);
  for (let fewer = 0; fewer < 3; fewer++) tapSync(popup.jian);
  await tap(popup.useBtn);
  expect([held(COPPER, COIN), App.ViewMgr.isOpen(BUY)]).toEqual([[copper! - 2 * copperPrice, 10], false]);
  expect(rows(view(STORE).list)[0].xiangou.text).toBe('限购 2/5');
  // The link for the store's currency closes the dialog and leads to the building tab.
  tapSync(rows(view(STORE).list)[0]);
  JumpUtils.jumpToView(TO_BUILDING);
  expect([App.ViewMgr.isOpen(BUY), App.ViewMgr.isOpen(BUILD)]).toEqual([false, true]);
});

test('other towns grow too, and the prize for the place is mailed at the end', async () => {
  const before = glory.data.lv * 10_000 + glory.data.exp;
  await command('time +1s');
  await command('time +10m');
  expect(glory.data.lv * 10_000 + glory.data.exp).toBeGreaterThan(before);
  open(TOWN_RANKINGS);
  await settle();
  const { as, me } = boards[37]!(player) as any;
  expect([rows(view(RANKED).list)[0].fname.text, view(RANKED).txt5.text]).toEqual([as[0].sn, `本城排名：第${me.r}名`]);
  await command(`activity end ${ID}`);
  expect(player.state['mails'].mails[0].rc).toEqual(['共筑新城', String(me.r)]);
});
