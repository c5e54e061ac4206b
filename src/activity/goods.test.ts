import { beforeEach, expect, test } from 'vitest';
import { commands } from '../../sandbox/activity';
import { startGame } from '../../sandbox/testing/game';
import { App } from '../core/App';
import { stage } from '../engine';
import { act10090, exchangesOf } from './act10090/activity';
import { act10114, goods, nextRefresh, priceOf } from './act10114/activity';
import { coffers } from './coffers/activity';

const QUESTION = 10802;
const { player, tap, settle, told, login } = await startGame();
const view = (id: number) => App.ViewMgr.getOpenView(id) as any;
const rowsOf = (id: number): any[] => {
  stage.validateNow();
  return [...view(id).listGrp.getChildAt(0).itemList.children];
};

beforeEach(async () => {
  App.ViewMgr.closeAll();
  delete player.state['activities'];
  await login();
});

test('an exchange asks first, counts, and keeps its place until a tab is chosen', async () => {
  act10090.open();
  const [, once] = rowsOf(48802);
  tap(once.btn);
  expect(App.ViewMgr.isOpen(QUESTION)).toBe(true);
  tap(view(QUESTION).confirmBtn);
  await settle();
  expect([act10090.entry.al, once.btn.enabled, once.countLb.text]).toEqual([{ 2: 1 }, false, '今日1/1']);
  tap(view(48802).btn2);
  expect(rowsOf(48802)).toHaveLength(2);
  expect(exchangesOf(1).map(({ taskId }) => taskId)).toEqual([1, 2]);
});

test('a shop at a discount sells out, and refreshes for nothing before it asks for gold', async () => {
  act10114.open();
  const [first] = goods();
  for (let bought = 1; bought <= first!.limit; bought++) {
    tap(rowsOf(50701)[0].buyBtn);
    await settle();
  }
  expect(goods().at(-1)).toMatchObject({ id: first!.id, buy: first!.limit });
  expect(priceOf({ ...first!, cost: { k: 1, v: 100 }, dis: 0.57 })).toEqual({ k: 1, v: 57 });
  const costs = [];
  for (let refresh = 0; refresh < 7; refresh++) {
    costs.push(nextRefresh());
    tap(view(50701).refreshBtn);
    await settle();
  }
  expect(costs.slice(0, 4)).toEqual([{ free: 3 }, { free: 2 }, { free: 1 }, { cost: { k: 1, v: 20 } }]);
  expect([act10114.entry.af, nextRefresh()]).toEqual([7, { cost: { k: 1, v: 50 } }]);
});

test('the vault fills, and pays who is active enough', async () => {
  const change = async (...values: string[]) => {
    commands['activity']!.run(player, 'change', '10088', ...values);
    await settle();
  };
  coffers.open();
  const vault = view(48300);
  expect([vault.cunGp.visible, vault.getBtn.visible]).toEqual([true, false]);
  await change('pr=1', 'cg=300', 'act=60');
  tap(vault.getBtn);
  await settle();
  expect([told.length, coffers.entry.cg, coffers.model.updateRed()]).toEqual([1, 300, -1]);
  await change('act=100');
  expect(coffers.model.updateRed()).toBe(1);
  tap(vault.getBtn);
  await settle();
  expect([coffers.entry.cg, vault.getBtn.enabled, coffers.model.updateRed()]).toEqual([0, false, -1]);
});
