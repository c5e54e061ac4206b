import { beforeEach, expect, test, vi } from 'vitest';
import { grant } from '../../../sandbox/player';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { FireEventType } from '../../start/FireEventType';
import { platform } from '../../start/platform';
import { RewardState } from '../../ui';
import type { TaskAchievenmentView, TaskDayView } from './lists';
import type { TaskItemRenderer } from './TaskItemRenderer';
import { TaskSyatemProxy } from './TaskSyatemProxy';
import { type SystemTask, stateOf } from './TaskSystemModel';

const game = await startGame();
const [WINDOW, DAILY_TAB, ACHIEVEMENT_TAB, GAINED_ITEMS] = [41700, 41701, 41702, 47202];
/** Message types. */
const [CLAIM_REQ, NEW_DAY, DAILY_CHANGED, ACHIEVEMENTS_CHANGED] = [4051, 4054, 4055, 4056];
const ALREADY_CLAIMED = 221;
/** Item that counts as activity points. */
const POINTS = 20;
const tasks = () => App.UserData.task;

beforeEach(async () => {
  App.ViewMgr.closeAll();
  game.player.state['tasks'] = undefined;
  game.player.holdings.set(POINTS, 45);
  await game.login();
});

function openDay(): TaskDayView {
  App.ViewMgr.open(WINDOW);
  game.advance(300);
  return App.ViewMgr.getOpenView(DAILY_TAB) as unknown as TaskDayView;
}

test('daily tasks give points, and points open chests', async () => {
  const view = openDay();
  const row = (index: number) => view.itemList.itemList.getElementAt(index) as unknown as TaskItemRenderer;
  const [first] = view.itemList.getListData() as SystemTask[];
  expect([first!.id, stateOf(first!)]).toEqual([10_001, RewardState.CAN_GET]);
  // States of a chest: 'pre' before it can be opened, 'can' when it can, and 'next' after that.
  const chest = () => view.cbar.rewardList[1]!.reward as any;
  expect([chest().state, tasks().hasClaimableChest]).toEqual(['pre', false]);
  game.tapSync(row(0).useBtn);
  await game.settle();
  game.advance(300);
  expect([tasks().points, chest().state, tasks().hasClaimableChest]).toEqual([55, 'can', true]);
  expect(view.itemList.getListData()!.at(-1)!.id).toBe(10_001);
  game.tapSync(chest().head0);
  await game.settle();
  game.advance(300);
  expect([tasks().opened, App.ViewMgr.isOpen(GAINED_ITEMS), chest().state]).toEqual([[20, 50], true, 'next']);
});

test('enough points for a chest light the red dot of the open window', async () => {
  openDay();
  const isRed = () => (App.ViewMgr.getOpenView(WINDOW) as any).btnList.list.children[0].imgRedPoint.visible;
  expect(isRed()).toBe(false);
  grant(game.player, [{ k: POINTS, v: 5 }]);
  await game.settle();
  game.advance(100);
  expect(isRed()).toBe(true);
});

test('an achievement disappears when its reward is claimed', async () => {
  const ids = () => tasks().achievements.map(({ id }) => id);
  expect(ids()).toContain(20_001);
  await TaskSyatemProxy.inst().getAchievententReward(20_001);
  expect(ids()).not.toContain(20_001);
  App.ViewMgr.open(WINDOW, ACHIEVEMENT_TAB);
  const view = App.ViewMgr.getOpenView(ACHIEVEMENT_TAB) as unknown as TaskAchievenmentView;
  game.push(ACHIEVEMENTS_CHANGED, { u: [{ id: 20_001, f: 0, p: 0, r: 0, t: 1 }] });
  await game.settle();
  expect(view.itemList.getListData()!.map(({ id }) => id)).toContain(20_001);
});

test('a new day also updates the open window', async () => {
  const view = openDay();
  game.player.holdings.set(POINTS, 0);
  App.UserData.avatar.itemUpdatePush([{ i: POINTS, c: 0 }]);
  game.push(NEW_DAY, { ac: [], dms: [{ id: 10_002, f: 0, p: 0, r: 0, t: 1 }] });
  await game.settle();
  game.advance(300);
  const chest = view.cbar.rewardList[0]!.reward as any;
  expect([view.itemList.getListData()!.length, view.cbar.bar.value, chest.state]).toEqual([1, 0, 'pre']);
});

test('a reward that was claimed elsewhere is shown as claimed', async () => {
  game.refuse(CLAIM_REQ, ALREADY_CLAIMED);
  await TaskSyatemProxy.inst().getDailyReward(10_001);
  game.refuse(CLAIM_REQ, 0);
  expect(tasks().daily[0]!.r).toBe(1);
});

test('the channel is notified when all tasks of the day are done', async () => {
  const fired = vi.spyOn(platform, 'fireEvent');
  const day = (count: number, undone = 0) =>
    Array.from({ length: count }, (_, index) => ({ id: 10_001 + index, f: Number(index >= undone), p: 1, r: 0, t: 1 }));
  for (const [news, notificationCount] of [
    [day(15), 0],
    [day(16, 1), 0],
    [day(16), 1],
  ] as const) {
    fired.mockClear();
    game.push(DAILY_CHANGED, { u: news });
    await game.settle();
    expect(fired.mock.calls.filter(([event]) => event === FireEventType.UPDATEROLE).length).toBe(notificationCount);
  }
});

test('the red dot counts only rewards that are unlocked at the player’s level', () => {
  const red = (data: object, points = 0) => {
    game.player.holdings.set(POINTS, points);
    App.UserData.avatar.itemUpdatePush([{ i: POINTS, c: points }]);
    tasks().init(data);
    return tasks().getred();
  };
  const done = { f: 1, p: 1, r: 0, t: 1 };
  expect([
    red({}),
    red({ dms: [{ id: 10_001, ...done }] }),
    red({ dms: [{ id: 10_001, ...done, r: 1 }] }),
    // This achievement unlocks at level 90.
    red({ ams: [{ id: 20_011, ...done }] }),
    red({}, 20),
    red({ ac: [20] }, 20),
  ]).toEqual([false, true, false, false, true, false]);
});
