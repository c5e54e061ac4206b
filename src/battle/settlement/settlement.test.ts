import { beforeEach, expect, test, vi } from 'vitest';
import { people } from '../../../sandbox/world';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { ui } from '../../core/ui';
import { BATTLE } from '../../core/views/screens';
import { stage, TouchEvent } from '../../engine';
import { BattleEvent } from '../BattleEvent';
import { BattleProxy, REPLAY } from '../BattleProxy';
import { playFight } from '../flow';
import type { FightReport } from '../report';
import { recordFight } from '../sandbox';
import { adviceFor, type SettlementFightFailItemRender } from './SettlementFightFail3View';

/** Ids of screens. */
const FIRST_VICTORY = 47203;
const VICTORY = 47205;
const ARENA_VICTORY = 47204;
const BOSS_VICTORY = 47212;
const OLDER_BOSS_RESULT = 20170;
const REBELS_VICTORY = 47215;
const ADVICE = 47211;
const ARENA = 41500;
const REPORTS = 48000;
const TUTORIAL = 44003;
const POWER = 10811;

const { player, tapSync, advance, tap, refuse, holdReplies, settle, open, view, viewArgsOf } = await startGame();

/** Id of a fight that can be replayed. */
const fid = recordFight(player, { type: 4, attacker: people[0]!, defender: people[1]! });

const report = (s: number, w = 1): FightReport => {
  const side = (aid: number, n: string) => ({ aid, n, sc: 1, us: [] });
  return { s, w, ow: w, fid, aas: [side(10_001, '我')], pas: [side(0, '敌')], ws: [] };
};
const gains = [{ k: 1, v: 300 }];

/** Events so far: `over` is the end of the settlement screen, `back` that of the battle, `mode` the callback. */
let events: unknown[] = [];
ui.gains = items => events.push(['gains', items]);
App.EventMgr.on(CommEvent.AWARD_VIEW_CLOSED, () => events.push('over'));
App.EventMgr.on(BattleEvent.BATTLE_FIGHT_CLOSE_FIGHT, () => events.push('back'));

beforeEach(() => {
  App.ViewMgr.closeAll();
  advance(1000);
  events = [];
});

test('closing a victory shows the gained items, calls the mode, and then fires the events', async () => {
  playFight({ fr: report(4), ob: gains, after: () => events.push('mode') });
  await vi.waitFor(() => expect(App.ViewMgr.isOpen(VICTORY)).toBe(true));
  tapSync(App.ViewMgr.getOpenView(VICTORY)!.tips);
  expect(events).toEqual([['gains', gains], 'mode', 'back', 'over']);
  expect([App.ViewMgr.isOpen(BATTLE), App.ViewMgr.isOpen(VICTORY)]).toEqual([false, false]);
});

/** Plays a fight to its end, and taps the replay button of its settlement screen. */
const watchAgain = async () => {
  playFight({ fr: report(4), fromView: { main: ARENA }, after: () => events.push('mode') });
  await vi.waitFor(() => expect(App.ViewMgr.isOpen(VICTORY)).toBe(true));
  await tap(App.ViewMgr.getOpenView(VICTORY)!.playBackBtn);
};

test('the player returns to the previous view after a replay, not before', async () => {
  await watchAgain();
  expect([App.ViewMgr.getOpenView(BATTLE)?.fr?.isPlayBack, events]).toEqual([true, [['gains', []], 'back', 'over']]);
  events = [];
  App.EventMgr.event(BattleEvent.BATTLE_SKIP_FIGHT_RES);
  expect([App.ViewMgr.isOpen(ARENA), events]).toEqual([true, ['mode', 'back']]);
});

test('the player returns at once if the server has no replay', async () => {
  refuse(REPLAY, 500);
  await watchAgain();
  refuse(REPLAY, 0);
  expect([App.ViewMgr.isOpen(BATTLE), App.ViewMgr.isOpen(ARENA)]).toEqual([false, true]);
  expect(events).toContain('mode');
});

/** Whether a replay opens if the player taps a part of the list of reports before the reply arrives. */
async function opensReplay(part: 'btnClose' | 'titlelb'): Promise<boolean> {
  const releaseReplies = holdReplies(REPLAY);
  const { frame } = view(REPORTS);
  const { x, y } = frame[part].localToStage(20, 20);
  void BattleProxy.inst().reportPlayBackReq(fid);
  stage.touches.simulatePause();
  stage.touches.begin(0, x, y);
  stage.touches.end(0, x, y);
  releaseReplies();
  await settle();
  return App.ViewMgr.isOpen(BATTLE);
}

test('a late replay does not open if the player has closed the list of fights', async () => {
  open(REPORTS);
  expect(await opensReplay('btnClose')).toBe(false);
  open(REPORTS);
  expect(await opensReplay('titlelb')).toBe(true);
});

test('a replay opens even if other views have opened or closed by themselves', async () => {
  open(REPORTS);
  // A view of the tutorial that lets taps through.
  open(TUTORIAL).setForce(0);
  view(REPORTS).scope.listen(view(REPORTS), TouchEvent.TAP, () => {
    App.ViewMgr.close(TUTORIAL);
    // The combat power that was shown last. Without a change, the view would close at once.
    App.UserData.avatar.avatarInfo.olds = 0;
    open(POWER);
  });
  expect(await opensReplay('titlelb')).toBe(true);
  expect(App.ViewMgr.isOpen(TUTORIAL)).toBe(false);
});

test('a tap on the experience closes a victory too', () => {
  const { gExp } = open(FIRST_VICTORY, ...viewArgsOf(FIRST_VICTORY));
  advance(1000);
  const { x, y } = gExp.localToStage(gExp.width / 2, gExp.height / 2);
  stage.touches.begin(0, x, y);
  stage.touches.end(0, x, y);
  expect(App.ViewMgr.isOpen(FIRST_VICTORY)).toBe(false);
});

test('following a suggestion after a defeat does not call the mode', async () => {
  playFight({ fr: report(4, 0), after: () => events.push('mode') });
  await vi.waitFor(() => expect(App.ViewMgr.isOpen(ADVICE)).toBe(true));
  advance(200);
  const view = App.ViewMgr.getOpenView(ADVICE)!;
  const [first] = view.commonList.itemList.children as SettlementFightFailItemRender[];
  tapSync(first!.gobtn);
  advance(50);
  expect([events, App.ViewMgr.isOpen(ADVICE)]).toEqual([[['gains', []], 'back', 'over'], false]);
});

test('settlement screens open without data of the mode, and show nothing of the previous fight', () => {
  const views = [47203, 47204, 47205, 47206, 47207, 47208, 47209, 47210, 47211, 47212, 47213, 47214, 47215, 47216];
  for (const view of [...views, 10806, 10807, 10808]) {
    App.ViewMgr.open(view as typeof VICTORY, report(1));
    expect([view, App.ViewMgr.isOpen(view)]).toEqual([view, true]);
    App.ViewMgr.close(view);
  }
  const record = { integral: 1200, diffInt: 0, intFlag: 1, rank: 9, diffRank: 5, rankFlag: -1 };
  for (const diffInt of [0, 12]) {
    App.ViewMgr.open(ARENA_VICTORY, report(1), [], false, { ...record, diffInt });
    const { arrow1, arrow2, upig } = App.ViewMgr.getOpenView(ARENA_VICTORY)!;
    expect([arrow1.visible, upig.visible, arrow2.source]).toEqual([diffInt > 0, diffInt > 0, 'com_img_lujiantou2_png']);
    App.ViewMgr.close(ARENA_VICTORY);
  }
});

test('only one of the screens with ranks shows a lost rank', () => {
  const lostRanks = { startRank: 3, endRank: 5, startHarm: 900, endHarm: 1200 };
  App.ViewMgr.open(BOSS_VICTORY, report(18), [], false, lostRanks);
  App.ViewMgr.open(OLDER_BOSS_RESULT, report(18), 'success', [], undefined, lostRanks);
  const [usual, older] = [
    App.ViewMgr.getOpenView(BOSS_VICTORY)!.uprk.text,
    App.ViewMgr.getOpenView(OLDER_BOSS_RESULT)!.diffRank.text,
  ];
  expect([usual, older]).toEqual(['0', '-2']);
});

test('damage to the rebels counts from 0 after the first fight', () => {
  App.ViewMgr.open(REBELS_VICTORY, report(24), [], false, { startHarm: 0, endHarm: 900 });
  const { ig, upig } = App.ViewMgr.getOpenView(REBELS_VICTORY)!;
  expect([ig.text, upig.text]).toEqual([App.tr(14123, 0), '+900']);
  App.ViewMgr.close(REBELS_VICTORY);
});

test('a settlement screen closes by itself if the next fight starts automatically', () => {
  App.ViewMgr.open(ADVICE, report(29, 0));
  advance(4900);
  expect([App.ViewMgr.isOpen(ADVICE), App.ViewMgr.getOpenView(ADVICE)!.tips.text]).toEqual([true, App.tr(21931, 1)]);
  advance(1200);
  expect(App.ViewMgr.isOpen(ADVICE)).toBe(false);
});

test('suggestions depend on the level', () => {
  expect([1, 19, 20, 45, 300].map(level => adviceFor(level).length)).toEqual([3, 3, 4, 4, 4]);
  expect(adviceFor(0)).toEqual([]);
});
