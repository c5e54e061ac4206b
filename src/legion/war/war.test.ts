import { beforeEach, describe, expect, test, vi } from 'vitest';
import { startGame } from '../../../testing/game';
import { membersOf, SaveArrayType } from '../../battle/lineUp';
import { App } from '../../core/App';
import { BATTLE } from '../../core/views/screens';
import { Phase, type WarDuel, type WarMember } from './types';
import { byVictories } from './UnioBattlePrepareView';

/** Ids of views. */
const GENERALS = 30100;
const GENERAL = 30135;
const LINE_UPS = 30145;
const WAR = 30920;
const NEXT_TURN = 30921;
const OWN_STATE = 30922;
const PAST_TURNS = 30923;
const PREPARATION = 30924;
const SIGN_UP = 30925;
const MEMBERS = 30926;
const LEGIONS = 30928;
const ALL_SERVERS = 30930;
const BOARDS = 30932;
const WINS = 30931;
const STATISTICS = 10026;
/** Message types. */
const [WAR_DATA, LEADERBOARD, LAST_TURN] = [5642, 5653, 5657];
/** Ids of texts. */
const TEXT = {
  EDIT_LINE_UP: 7304,
  TURN: 7312,
  BYE: 7341,
  ALL_SERVERS_TURN: 7366,
  NO_LIST_YET: 7334,
  SIGN_UP_IS_OVER: 7372,
  NOT_TAKING_PART: 7345,
  NO_WAR: 7848,
};

const game = await startGame();
const { player, push, command, settle, view, rows, tap, toasts, advance } = game;
const model = () => App.UserData.unioBattle;

/** Advances the war on the mock server: to a phase (0 to 3, see `Phase`), to the next turn, or by one step. */
const war = async (...steps: string[]): Promise<void> => {
  for (const step of steps) await command(`war ${step}`);
};

const enter = async (tab: number): Promise<void> => {
  App.CtrlMgr.getCtrl(10016)!.openUnioCorrelation(WAR, false, [tab]);
  await settle();
};

const signUp = async (): Promise<void> => {
  await war('1');
  await enter(SIGN_UP);
  await tap(view(SIGN_UP).btnApply);
};

beforeEach(() => {
  App.ViewMgr.closeAll();
  toasts.length = 0;
});

describe('the model', () => {
  const duel = (fid: string) => ({ fid, aid: 1 }) as WarDuel;
  const fids = (turn: number) => model().turns[turn]!.fr.map(({ fid }) => fid);

  test("adds new duels in front, and ignores those that arrive before the war's record", () => {
    model().leave();
    model().changeBattleData({ t: 1, frv: duel('early') });
    expect(model().unioBattleInfo).toBeUndefined();
    model().initUnioBattleInfo({ sg: 1 });
    model().changeBattleData({ t: 1, frv: duel('R') });
    model().changeBattleData({ t: 1, td: { fr: [duel('P'), duel('Q')], win: 1 } });
    model().changeBattleData({ t: 2, td: { bye: 1 } });
    model().changeBattleData({ t: 2, frv: duel('S') });
    // The first record of a turn arrives sorted, so its order stays.
    model().changeBattleData({ t: 3, td: { fr: [duel('Q'), duel('P')] } });
    expect([fids(1), fids(2), fids(3), model().turns[1]!.win]).toEqual([['Q', 'P', 'R'], ['S'], ['Q', 'P'], 1]);
  });

  test('counts down phase and turn separately, and resets for a new war', () => {
    const remaining = () => [model().phaseEnds.left(), model().turnBegins.left()];
    model().enterPhase({ st: Phase.READY, cd: 60_000 });
    model().initUnioBattleInfo({ tcd: 20_000, mxt: 1 });
    advance(5000);
    model().enterPhase({ st: Phase.READY, cd: 60_000 });
    expect(remaining()).toEqual([60_000, 15_000]);
    model().enterPhase({ st: Phase.FIGHT, cd: 60_000 });
    expect(remaining()).toEqual([60_000, 0]);
    model().allReportData({ tfd: { t: 1, fdl: [] } });
    model().enterPhase({ st: Phase.SIGN_UP, cd: 1 });
    expect([model().unioBattleInfo, model().getAllReport(1)]).toEqual([undefined, undefined]);
  });

  test('refreshing buffs costs the next price, and the last one after the end of the list', () => {
    const prices = [undefined, 1, 2, 5].map(refreshCount => {
      model().unioBattleInfo = { rc: refreshCount };
      return model().refreshPrice.v;
    });
    expect(prices).toEqual([0, 20, 50, 50]);
  });

  test('has a red dot while the player can fight', () => {
    const { id } = App.UserData.avatar;
    const reds = [{ hp: 0 }, { hp: 0.4 }, { hp: 0.4, fin: 1 }].map(({ hp, fin }) => {
      model().unioBattleInfo = { fin, ld: { mem: { [id]: { aid: id, hp } as WarMember } } };
      return model().battleRed();
    });
    expect(reds).toEqual([false, true, false]);
  });

  test('sorts survivors before defeated members', () => {
    const member = (aid: number, hp: number, win: number, s: number) => ({ aid, hp, win, s }) as WarMember;
    const list = [member(4, 0, 9, 9), member(3, 0.5, 0, 1), member(2, 0.1, 0, 5), member(1, 1, 1, 1)];
    expect(list.sort(byVictories).map(({ aid }) => aid)).toEqual([1, 2, 3, 4]);
  });
});

describe('a war', () => {
  test('opens the line-up after the registration, and returns from it', async () => {
    await signUp();
    await tap(view(LINE_UPS).keyBattle);
    const saved = App.UserData.battle.getLayout(SaveArrayType.LEGION_WAR);
    expect([view(WAR), model().unioBattleInfo!.sg, membersOf(saved).length]).toEqual([undefined, 1, 6]);
    await tap(view(GENERALS).btnClose);
    expect([view(GENERALS), view(SIGN_UP).btnApply.label]).toEqual([undefined, App.tr(TEXT.EDIT_LINE_UP)]);
    await tap(view(SIGN_UP).btnlook);
    expect(rows(view(MEMBERS).listItem).map(row => row.imgApply.visible)).toContain(true);
  });

  test('offers buffs before a turn, and shows its duels one by one', async () => {
    await signUp();
    await war('2');
    await enter(PREPARATION);
    const [buff] = rows(view(NEXT_TURN).buffs);
    const before = model().unioBattleInfo!.p!;
    await tap(buff);
    expect([before - model().unioBattleInfo!.p!, model().unioBattleInfo!.bf!.length]).toEqual([100, 2]);
    await tap(view(NEXT_TURN).btnRefresh);
    expect([model().unioBattleInfo!.rc, view(NEXT_TURN).labelSpend.text]).toEqual([1, '20']);
    await tap(view(PREPARATION).labelMy);
    expect(view(OWN_STATE).list.rows.length).toBe(6);
    // Only the second general wears his artifact.
    for (const [index, wearsArtifact] of [false, true].entries()) {
      await tap(view(OWN_STATE).list.getElementAt(index));
      expect(view(GENERAL).itemArtifact.visible).toBe(wearsArtifact);
      App.ViewMgr.close(GENERAL);
    }
    await tap(view(OWN_STATE).btnSure);

    await war('3');
    expect([view(NEXT_TURN), view(PAST_TURNS).labelReport.visible]).toEqual([undefined, true]);
    await war('next', 'next');
    advance(2000);
    expect(rows(view(PAST_TURNS).duels).map(row => row.data.inf.aid)[0]).toBe(player.record.id);
    await tap(view(PAST_TURNS).groupSelect);
    expect(rows(view(PAST_TURNS).duels)).toHaveLength(1);
    await tap(view(PAST_TURNS).groupSelect);

    await war('turn');
    advance(1050);
    expect([view(PAST_TURNS), view(NEXT_TURN).btnLeft.visible]).toEqual([undefined, true]);
    await war('turn');
    await tap(view(NEXT_TURN).btnLeft);
    expect([view(PAST_TURNS).labelResult.text, view(PAST_TURNS).btnRight.visible]).toEqual([App.tr(TEXT.BYE), true]);
    await tap(view(PAST_TURNS).btnLeft);
    expect([view(PAST_TURNS).labelTitle.text, view(PAST_TURNS).btnLeft.visible]).toEqual([App.tr(TEXT.TURN, 1), false]);
    // The legion loses the last turn, so it is second.
    await war('0');
    expect(view(PAST_TURNS).labelResult.text).toContain('2');
  });

  test('replays a duel, and returns to its turn', async () => {
    await signUp();
    await war('3');
    await war('turn');
    await enter(PREPARATION);
    await tap(view(NEXT_TURN).btnLeft);
    await tap(rows(view(PAST_TURNS).duels)[0].btnLook);
    App.ViewMgr.close(BATTLE);
    expect([view(NEXT_TURN), Boolean(view(PAST_TURNS))]).toEqual([undefined, true]);

    await war('0');
    await enter(PREPARATION);
    // In the second turn, the legion had no opponent.
    for (let i = 0; i < 2; i++) await tap(view(PAST_TURNS).btnLeft);
    const turn = view(PAST_TURNS).labelTitle.text;
    const [duel] = rows(view(PAST_TURNS).duels);
    await tap(duel.groupBtn);
    expect(view(STATISTICS).lefttitle.text).toBe(duel.labelMyName.text);
    App.ViewMgr.close(STATISTICS);
    await tap(rows(view(PAST_TURNS).duels)[0].btnLook);
    expect([view(WAR), view(PAST_TURNS), Boolean(view(BATTLE))]).toEqual([undefined, undefined, true]);
    App.ViewMgr.close(BATTLE);
    await settle();
    expect([Boolean(view(PREPARATION)), view(PAST_TURNS).labelTitle.text]).toEqual([true, turn]);

    await enter(ALL_SERVERS);
    await tap(view(ALL_SERVERS).btnLeft);
    const { text } = view(ALL_SERVERS).title;
    await tap(view(ALL_SERVERS).gp.children[1].btnLook);
    App.ViewMgr.close(BATTLE);
    await settle();
    expect(view(ALL_SERVERS).title.text).toBe(text);
  });

  test.each([
    ['before the next turn', ['3', 'turn', 'turn']],
    ['after the war', ['0']],
  ])('keeps a past turn open after a reconnect %s', async (_, steps) => {
    await signUp();
    await war(...steps);
    await enter(PREPARATION);
    if (view(NEXT_TURN)) await tap(view(NEXT_TURN).btnLeft);
    while (view(PAST_TURNS).btnLeft.visible) await tap(view(PAST_TURNS).btnLeft);
    // The war's record is requested last, so it usually arrives after the login.
    const deliverReplies = game.holdReplies(WAR_DATA);
    await game.reconnect();
    deliverReplies();
    await settle();
    expect([view(NEXT_TURN), view(PAST_TURNS)?.labelTitle.text]).toEqual([undefined, App.tr(TEXT.TURN, 1)]);
    expect(rows(view(PAST_TURNS).duels).length).toBeGreaterThan(0);
    await war('0');
  });

  test('closes the past turns after a reconnect if the next war has begun', async () => {
    await war('0');
    await enter(PREPARATION);
    expect(App.ViewMgr.isOpen(PAST_TURNS)).toBe(true);
    const deliver = player.push;
    player.push = () => {};
    await war('2');
    player.push = deliver;
    await game.reconnect();
    await settle();
    expect([App.ViewMgr.isOpen(NEXT_TURN), App.ViewMgr.isOpen(PAST_TURNS)]).toEqual([true, false]);
    await war('0');
  });

  test('explains unavailable actions', async () => {
    await war('0');
    await enter(SIGN_UP);
    await tap(view(SIGN_UP).btnlook);
    await war('2');
    await tap(view(SIGN_UP).btnApply);
    await enter(PREPARATION);
    push(WAR_DATA, { sg: 1 });
    await settle();
    await tap(view(PREPARATION).labelMy);
    App.ViewMgr.closeAll();
    await war('closed');
    await enter(SIGN_UP);
    expect([toasts, view(WAR)]).toEqual([
      [TEXT.NO_LIST_YET, TEXT.SIGN_UP_IS_OVER, TEXT.NOT_TAKING_PART, TEXT.NO_WAR].map(text => App.tr(text)),
      undefined,
    ]);
    await war('0');
  });
});

test("loads the reports of all servers once, with the loser's name first", async () => {
  await war('0');
  await enter(ALL_SERVERS);
  const send = vi.spyOn(App.Socket, 'send');
  const tab = view(ALL_SERVERS);
  const { mxt } = model();
  await tap(tab.btnLeft);
  await tap(tab.btnRight);
  expect([send.mock.calls.length, tab.title.text, tab.btnRight.visible]).toEqual([
    1,
    App.tr(TEXT.ALL_SERVERS_TURN, mxt),
    false,
  ]);
  const [{ lln, rln, lw }] = model().getAllReport(mxt) as [any];
  expect(tab.gp.children[0].tips.text.startsWith(lw ? rln : lln)).toBe(true);
  send.mockRestore();
  push(LAST_TURN, { mxt: mxt + 1 });
  await settle();
  expect(tab.btnRight.visible).toBe(true);
});

test('leaderboards load page by page, then add free places', async () => {
  await war('0');
  await enter(BOARDS);
  const list = view(LEGIONS).places.children[0];
  const lengths: number[] = [];
  for (let end = 0; end < 6; end++) {
    lengths.push(list.listData.length);
    list.scrollToEnd();
    await settle();
  }
  const rankedCount = list.listData.filter(({ inf }: any) => inf).length;
  expect([lengths, rankedCount]).toEqual([[10, 20, rankedCount + 10, rankedCount + 20, 50, 50], 24]);
  await tap(view(BOARDS).btnWin);
  expect([view(LEGIONS), rows(view(WINS).places)[0].data.inf?.p]).toEqual([undefined, 3]);
});

test('a leaderboard without legions shows only free places', async () => {
  const deliver = game.holdReplies(LEADERBOARD);
  await enter(BOARDS);
  push(LEADERBOARD, { type: 1, currPage: 1, allPage: 1 });
  await settle();
  expect(view(LEGIONS).places.children[0].listData.map(({ inf }: any) => inf)).toEqual(Array(10).fill(undefined));
  deliver();
});

test('a leaderboard that opens again waits for its first page', async () => {
  await war('0');
  await enter(BOARDS);
  view(LEGIONS).places.children[0].scrollToEnd();
  await settle();
  await tap(view(BOARDS).btnWin);
  const deliver = game.holdReplies(LEADERBOARD);
  await tap(view(BOARDS).btnRank);
  advance(100);
  expect(deliver()).toBe(1);
  await settle();
});
