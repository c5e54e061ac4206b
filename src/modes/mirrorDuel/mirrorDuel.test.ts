import { beforeEach, expect, test } from 'vitest';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { BATTLE, LINE_UP } from '../../core/views/screens';
import { ItemConfig } from '../../ui';
import { shadow, tries } from './mode';

const WINDOW = 52200;
const CHECKPOINTS = 52203;
const SEALS = 21;
const NO_TRIES_LEFT = 22107;
const NONE_FOR_SALE = 22108;

const { player, settle, view, rows, tap, confirm, toasts, login, command } = await startGame();

beforeEach(async () => {
  App.ViewMgr.closeAll();
  delete player.state['shadow'];
  await login();
  shadow.open();
  await settle();
});

test('victory and defeat both give the rewards of the confirmed checkpoint', async () => {
  const fight = async (how: string) => {
    const before = ItemConfig.getItemCount(SEALS);
    await tap(view(WINDOW).btnFight);
    await command(`next ${how}`);
    await tap(view(LINE_UP).saveBattle);
    App.ViewMgr.close(BATTLE);
    shadow.open();
    await settle();
    return ItemConfig.getItemCount(SEALS) - before;
  };
  const choose = async (row: number, selects: boolean) => {
    await tap(view(WINDOW).btnSelect);
    await tap(rows(view(CHECKPOINTS).listSelect)[row]);
    if (selects) await tap(view(CHECKPOINTS).btnSelect);
    else view(CHECKPOINTS).closeSelf();
  };
  expect(await fight('lose')).toBe(5);
  await choose(3, false);
  expect(view(WINDOW).labNum.text).toBe('1');
  await choose(2, true);
  expect([view(WINDOW).labNum.text, await fight('win'), tries.left]).toEqual(['3', 60, 1]);
});

test('without a try left, the fight button sells one, or says that none is for sale', async () => {
  // The command sets the used and the bought tries.
  await command('mirror 3 0');
  await tap(view(WINDOW).btnFight);
  await confirm();
  expect([tries.left, view(WINDOW).labTime.text, view(LINE_UP)]).toEqual([1, '1/3', undefined]);
  await command('mirror 8 5');
  await tap(view(WINDOW).btnFight);
  await tap(view(WINDOW).btnAdd);
  expect(toasts.slice(-2)).toEqual([App.tr(NO_TRIES_LEFT), App.tr(NONE_FOR_SALE)]);
});
