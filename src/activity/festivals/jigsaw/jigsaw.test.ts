import { beforeEach, expect, test } from 'vitest';
import { grant } from '../../../../sandbox/player';
import { overrideRows } from '../../../../testing/fewRows';
import { middleOf, startGame } from '../../../../testing/game';
import { QUESTION } from '../../../common/ask';
import { App } from '../../../core/App';
import { GameData } from '../../../core/GameData';
import { stage } from '../../../engine';
import { ItemConfig, RewardState } from '../../../ui';
import { activityOf } from '../../sandbox';
import { jigsaw, marketRed, offers, pictureRed, pieces, tasks } from './activity';
import { TO_ASK, TO_GIVE } from './JigsawMainView';

const { command, login, reconnect, holdReplies, open, player, push, rows, settle, toasts, tap, confirm, view } =
  await startGame();
const ID = 10_107;
const [WINDOW, PICTURE, TASKS, MARKET, PIECE, FRIENDS, PICKER] = [50500, 50501, 50502, 50503, 50504, 50506, 50507];
const GAINED_ITEMS = 47202;
/** Ids of texts. */
const [LAST_COPY, ASKED, FREE] = [20133, 20137, 1118];
const GOLD = 1;
/** Where a piece has been opened from. */
const FROM_PICTURE = 2;
/** Returns the activity's data on the mock server. */
const serverData = (): any => activityOf(player, ID);
const held = (id: number) => ItemConfig.getItemCount(id);
const [FIRST, SECOND, THIRD] = pieces().map(({ id }) => id) as [number, number, number];

/** Sets how many copies of a piece the player has. */
async function have(id: number, count: number): Promise<void> {
  grant(player, [{ k: id, v: count - held(id) }]);
  await settle();
}

beforeEach(async () => {
  App.ViewMgr.closeAll();
  delete player.state['activities'];
  delete player.state['jigsaw'];
  await login({ silent: false });
});

test('missing pieces are grey and come last, and the complete picture is rewarded once', async () => {
  for (const { id } of pieces()) await have(id, 1);
  await have(SECOND, 0);
  open(WINDOW);
  const shown = () => rows(view(PICTURE).listReward).map(({ data }) => data.itemData.id);
  expect([view(PICTURE).img2.matrix !== null, view(PICTURE).btnOver.visible, shown()[1]]).toEqual([true, false, THIRD]);
  await have(SECOND, 1);
  expect([view(PICTURE).img2.matrix, view(PICTURE).btnOver.visible, shown()[1]]).toEqual([null, true, SECOND]);
  await tap(view(PICTURE).btnOver);
  expect([held(FIRST), held(SECOND), view(PICTURE).btnOver.visible]).toEqual([0, 0, false]);
  expect(App.ViewMgr.isOpen(GAINED_ITEMS)).toBe(true);
});

test('only duplicate pieces can be given to friends, and the question can be switched off', async () => {
  await have(FIRST, 3);
  open(WINDOW);
  await tap(view(PICTURE).img1);
  await tap(view(PIECE).btnOk);
  const [friend] = rows(view(PICKER).list);
  await tap(friend.btnGet);
  await confirm();
  // `g`: how many more pieces the player may give today.
  expect([held(FIRST), jigsaw.data.g]).toEqual([2, 9]);
  await tap(friend.btnGet);
  expect([held(FIRST), App.ViewMgr.isOpen(QUESTION)]).toEqual([1, false]);
  await tap(friend.btnGet);
  expect([held(FIRST), toasts.at(-1)]).toEqual([1, App.tr(LAST_COPY)]);
});

test('the links of pieces and tasks open the right screen', async () => {
  await have(FIRST, 0);
  open(WINDOW);
  const shown = () => [PICTURE, TASKS, MARKET, FRIENDS].filter(view => App.ViewMgr.isOpen(view));
  for (const [way, screens] of [[TASKS], [MARKET], [MARKET, FRIENDS]].entries()) {
    open(PIECE, FROM_PICTURE, ItemConfig.getItemData(FIRST));
    stage.validateNow();
    await tap(view(PIECE).listWay.children[way]);
    expect([App.ViewMgr.isOpen(PIECE), shown()]).toEqual([false, screens]);
  }
  App.ViewMgr.close(FRIENDS);
  open(WINDOW, TASKS);
  const askFriend = rows(view(TASKS).list).find(({ data }) => data.id === 4);
  await tap(askFriend.btnGet);
  expect(shown()).toEqual([PICTURE]);
});

test('a friend sends the requested piece after a while, and cannot be asked again until then', async () => {
  await have(FIRST, 0);
  await command('time +1s');
  open(PIECE, FROM_PICTURE, ItemConfig.getItemData(FIRST));
  await tap(view(PIECE).btnOk);
  await tap(rows(view(PICKER).list)[0].btnGet);
  expect([App.ViewMgr.isOpen(PICKER), toasts.at(-1)]).toEqual([false, App.tr(ASKED)]);
  await tap(view(PIECE).btnOk);
  await tap(rows(view(PICKER).list)[0].btnGet);
  expect([App.ViewMgr.isOpen(PICKER), toasts.at(-1)]).toEqual([true, expect.stringMatching(/^刚刚问过，\d+秒/)]);
  await command('time +30s');
  expect(jigsaw.data.gr.at(-1)!.pid).toBe(FIRST);
  open(FRIENDS);
  await tap(view(FRIENDS).btnOk);
  expect([held(FIRST), jigsaw.data.gr]).toEqual([expect.any(Number), []]);
  expect(held(FIRST)).toBeGreaterThan(0);
});

test('a late reply to a request for one piece does not close the choice of a friend for another', async () => {
  const ASK_REQ = 6102;
  await command('time +1m');
  const releaseReplies = holdReplies(ASK_REQ);
  open(PICKER, TO_ASK, FIRST);
  await settle();
  await tap(rows(view(PICKER).list)[0].btnGet);
  App.ViewMgr.close(PICKER);
  open(PICKER, TO_ASK, SECOND);
  releaseReplies();
  await settle();
  expect([App.ViewMgr.isOpen(PICKER), toasts.at(-1)]).toEqual([true, App.tr(ASKED)]);
});

test('after a lost reply, no further copy of a piece is given away by accident', async () => {
  const GIVE_REQ = 6107;
  await have(FIRST, 4);
  jigsaw.model.isShowName = true;
  open(PICKER, TO_GIVE, FIRST);
  await settle();
  const releaseReplies = holdReplies(GIVE_REQ);
  await tap(rows(view(PICKER).list)[0].btnGet);
  await reconnect();
  releaseReplies();
  expect([held(FIRST), App.ViewMgr.isOpen(PICKER)]).toEqual([3, false]);
});

test('no question leads to a gift for a friend who has moved under the finger', async () => {
  const FRIENDS_CHANGED = 5452;
  await have(FIRST, 3);
  jigsaw.model.isShowName = false;
  open(PICKER, TO_GIVE, FIRST);
  await settle();
  const { x, y } = middleOf(rows(view(PICKER).list)[0].btnGet);
  stage.touches.simulatePause();
  stage.touches.begin(0, x, y);
  push(FRIENDS_CHANGED, { f: App.UserData.friend.f.slice(1) });
  await settle();
  stage.touches.end(0, x, y);
  // The question names the piece, but not the friend.
  expect(App.ViewMgr.isOpen(QUESTION)).toBe(false);
});

test('players are not called friendless before their friends have loaded', async () => {
  const FRIENDS_REQ = 5453;
  const releaseReplies = holdReplies(FRIENDS_REQ);
  open(PICKER, TO_ASK, FIRST);
  await settle();
  expect(view(PICKER).grpNone.visible).toBe(false);
  releaseReplies();
  await settle();
  expect(rows(view(PICKER).list).length).toBeGreaterThan(0);
});

test('a gift or wish that is gone leaves the list with a toast, and no piece is lost', async () => {
  await have(SECOND, 3);
  await have(THIRD, 3);
  open(FRIENDS);
  Object.assign(serverData(), { gr: [], rr: [] });
  await tap(rows(view(FRIENDS).listGet)[0].btnGet);
  expect([toasts.at(-1), jigsaw.data.gr, jigsaw.data.r]).toEqual(['这份心意已经不在了', [], 10]);
  await tap(view(FRIENDS).btn2);
  await tap(rows(view(FRIENDS).listGive)[0].btnGet);
  await confirm();
  expect([toasts.at(-1), jigsaw.data.rr, held(SECOND), held(THIRD)]).toEqual(['已有主公赠送过了', [], 3, 3]);
});

test('wishes of friends light the red dot until seen, and gifts until the daily limit is reached', async () => {
  expect([jigsaw.data.red, pictureRed()]).toEqual([1, true]);
  open(FRIENDS);
  await tap(view(FRIENDS).btn2);
  await command(`activity change ${ID} r=0`);
  expect([jigsaw.data.rr.length, jigsaw.data.gr.length, pictureRed()]).toEqual([2, 2, false]);
  await command('time +2h');
  expect([jigsaw.data.rr.length, jigsaw.data.gr.length]).toEqual([6, 6]);
  expect(pictureRed()).toBe(true);
});

test('tasks are claimed once, purchases count, and free offers light the red dot', async () => {
  open(WINDOW, TASKS);
  await tap(rows(view(TASKS).list)[0].btnGet);
  expect(rows(view(TASKS).list).map(({ data }) => [data.id, data.state])).toEqual([
    ...[2, 3, 4, 5].map(id => [id, RewardState.CANT_GET]),
    [1, RewardState.GOT],
  ]);
  open(WINDOW, MARKET);
  // The offer is available again when its time is over.
  await command(`activity change ${ID} yp=${JSON.stringify({ 1: 0, 2: 0 })}`);
  expect(marketRed()).toBe(true);
  await tap(rows(view(MARKET).list)[0].btnGet);
  expect([marketRed(), offers().at(-1)!.id]).toEqual([false, 1]);
  expect(rows(view(MARKET).list).at(-1).btnGet.label).toBe(App.tr(FREE));
  const gold = held(GOLD);
  await tap(rows(view(MARKET).list)[0].btnPrice);
  await confirm();
  expect([held(GOLD), jigsaw.data.b[2]]).toEqual([gold - 180, 1]);
  // The "do not ask again" box was ticked by default, so a tap buys at once.
  await tap(rows(view(MARKET).list)[1].btnPrice);
  expect([held(GOLD), jigsaw.data.b[3]]).toEqual([gold - 300, 1]);
});

test('only tasks of this edition, within the level, and known to the server are listed', () => {
  const [task] = Object.values(GameData.config['jigsaw_task']!);
  overrideRows({
    jigsaw_task: {
      1: task!,
      2: { ...task!, id: 2, ver: 2 },
      3: { ...task!, id: 3, unlock: 99 },
      99: { ...task!, id: 99 },
    },
  });
  expect(tasks(1).map(({ id }) => id)).toEqual([1]);
});
