import { beforeEach, expect, test } from 'vitest';
import { pairs, take } from '../../../sandbox/player';
import { startGame } from '../../../testing/game';
import { paid } from '../../account/recharge/sandbox';
import { App } from '../../core/App';
import { act10122 } from './heads/activity';
import { act10119 } from './hidden/activity';
import { reserveDay, reservedDays } from './reserved/activity';
import { paymentRewards, singleRecharge, untilReset } from './single/activity';
import { giftsForConsumption } from './spending/activity';
import { dailyRecharge, usualRecharge } from './version/activity';

const { player, settle, login, view, rows, tap, command, advance } = await startGame();
/** Products with these prices in yuan. */
const [PAYS_6, PAYS_68, PAYS_998] = ['r101', 'r103', 'r108'];
// `updateRed()` returns 1 if the activity has a red dot, otherwise -1.

beforeEach(() => {
  // Each test starts with new activities.
  delete player.state['activities'];
  return login();
});

test.each([
  // `ready` rewards can be claimed, `all` are listed, and `later` are listed after a payment.
  { activity: act10119, viewId: 51200, group: 'listGrp', button: 'getBtn', ready: 2, all: 4, later: 5 },
  { activity: act10122, viewId: 51900, group: 'listGrp', button: 'getBtn', ready: 1, all: 3, later: 3 },
  { activity: usualRecharge, viewId: 50900, group: 'list', button: 'getBtn', ready: 1, all: 4, later: 4 },
  { activity: dailyRecharge, viewId: 46601, group: 'list', button: 'eventbtn', ready: 1, all: 3, later: 3 },
])(
  '$activity.rules.field grants earned rewards, and counts payments',
  async ({ activity, viewId, group, button, ready, all, later }) => {
    paid!(player, PAYS_6, `first-${activity.rules.id}`);
    await settle();
    activity.open();
    const shown = () => rows(view(viewId)[group]);
    const dots = () => shown().filter(row => row[button]!.visible && row[button]!.red?.visible).length;
    expect([shown().length, dots(), activity.model.updateRed()]).toEqual([all, ready, 1]);
    for (let left = ready; left > 0; left--) {
      await tap(shown()[0]![button]!);
      expect(dots()).toBe(left - 1);
    }
    expect(activity.model.updateRed()).toBe(-1);

    paid!(player, PAYS_998, `order-${activity.rules.id}`);
    await settle();
    expect([shown().length, activity.model.updateRed()]).toEqual([later, 1]);
    App.ViewMgr.closeAll();
  },
);

test('spending counts, and each amount is rewarded once', async () => {
  giftsForConsumption.open();
  const first = () => rows(view(47901)['list'])[0]!;
  await tap(first()['eventBtn']!);
  expect(giftsForConsumption.model.updateRed()).toBe(-1);
  take(player, pairs('1:2000'));
  await settle();
  expect([first().data.id, giftsForConsumption.model.updateRed()]).toEqual([3000, 1]);
});

test('each single payment is rewarded, up to the limit', async () => {
  const counts = () => paymentRewards(singleRecharge.data).map(({ id, waiting, left }) => [id, waiting, left]);
  // Payments and claimed rewards by tier: the first tier has reached its limit.
  await command('activity change 10118 mf={"1":3,"2":2} mr={"1":3}');
  singleRecharge.open();
  const button = () => rows(view(51000)['itemGroup'])[0]!['getGoBtn']!;
  expect(counts()[0]).toEqual([2, 2, 1]);
  await tap(button());
  expect(counts()[0]).toEqual([2, 1, 1]);
  await tap(button());
  expect(counts().map(([id]) => id)).toEqual([2, 3, 4, 5, 6, 1]);
  paid!(player, PAYS_68, 'single');
  await settle();
  expect(counts()[0]).toEqual([3, 1, 1]);
  await command('activity change 10118 cd=60000');
  expect(untilReset(singleRecharge.data)).toBe(60);
});

test('the reward of a day needs a payment on that day, and is lost without it', async () => {
  reserveDay.open();
  const states = () => reservedDays().map(({ state }) => state);
  // 3 means claimed, 1 that the reward can be claimed, and 2 that it cannot.
  expect(states()).toEqual([3, 1, 2, 2, 2, 2, 2]);
  paid!(player, PAYS_68, 'reserved');
  await settle();
  expect(states()[2]).toBe(1);
  await command('activity change 10037 days=2 take={}');
  advance(200);
  const seen = rows(view(20144)['itemGrp']).map(({ btnGo, lbNoToday }) => [
    btnGo.visible,
    lbNoToday.visible && lbNoToday.text,
  ]);
  expect(seen).toEqual([
    [false, '已结束'],
    [true, false],
    [false, '1天后开启'],
  ]);
});
