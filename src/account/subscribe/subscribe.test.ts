import { beforeEach, expect, test, vi } from 'vitest';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { contributions } from '../../core/contributions';
import { GameData } from '../../core/GameData';
import { LoginUtil } from '../../start/LoginUtil';
import { platform } from '../../start/platform';

const game = await startGame();
GameData.gameCfg = { ...GameData.gameCfg, channel: '1', gameId: 'sandbox' };
LoginUtil.accountData = { uid: 'kestra_77' } as never;

const sent: [number, unknown][] = [];
const { send } = App.Socket;
App.Socket.send = request => {
  sent.push([request.protoType!, request.body]);
  send(request);
};

beforeEach(async () => {
  game.player.state['reminders'] = undefined;
  await game.login();
  sent.length = 0;
});

const who = { kestraUid: '77', pkgCode: 'sandbox' };
const choices = () => sent.filter(([type]) => type === 3151).map(([, body]) => body);

test('the reminder of the market asks for consent once, and can be folded without asking again', async () => {
  const { remind } = App.ViewMgr.open(41300, 2)!;
  game.advance(300);
  expect(remind.visible).toBe(true);
  game.tapSync(remind.touchGrp);
  await game.settle();
  game.advance(300);
  expect(choices()).toEqual([{ ...who, subId: 400, opt: 1, cut: 1, fore: 0 }]);
  expect([App.UserData.subscribe.subIds, remind.width]).toEqual([[400], 50]);
  game.tapSync(remind.distBtn);
  await game.settle();
  game.advance(300);
  expect(choices()[1]).toEqual({ ...who, subId: 400, cut: 0 });
  App.ViewMgr.close(41300);
  expect(choices().length).toBe(2);
  expect(App.ViewMgr.open(41300, 1)!.remind.visible).toBe(false);
});

test('removing the tick before the host replies cancels the subscription', async () => {
  const answers: ((agreed: boolean, standing: boolean) => void)[] = [];
  const ask = vi.spyOn(platform, 'fireEvent').mockImplementation(async (_, __, answered) => {
    answers.push(answered as never);
  });
  const { remind } = App.ViewMgr.open(41300, 2)!;
  for (const part of [remind.touchGrp, remind.distBtn, remind.touchGrp]) {
    game.advance(300);
    game.tapSync(part);
  }
  for (const answer of answers) answer(true, false);
  await game.settle();
  ask.mockRestore();
  expect([answers.length > 0, App.UserData.subscribe.subIds]).toEqual([true, []]);
});

test('the first reminder of the campaign is rewarded once', async () => {
  const claim = () => contributions.all('subscribe')[0]!(100);
  claim();
  App.UserData.subscribe.update({ subIds: [100] });
  claim();
  await game.settle();
  claim();
  await game.settle();
  expect([sent.filter(([type]) => type === 3152).length, App.UserData.subscribe.fst]).toEqual([1, 1]);
});
