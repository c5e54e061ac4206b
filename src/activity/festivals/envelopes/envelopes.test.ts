import { beforeEach, expect, test, vi } from 'vitest';
import { startGame } from '../../../../testing/game';
import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { redEnvelop } from './activity';

const [LAYER, TAB, GETTERS, CARD, LINE_UP] = [20163, 20162, 20165, 30010, 10024];
const { told, view, rows, touch, pass, command, settle } = await startGame();
const gains = vi.spyOn(ui, 'gains').mockImplementation(() => {});
const won = () => gains.mock.calls.flatMap(([ob]) => (ob ? [ob] : []));

const inAir = (): any[] => view(LAYER)?.grpRedEnvelops.children ?? [];

async function drop(count: number): Promise<void> {
  await command(`envelope ${count}`);
  pass(3000);
  await settle();
}

beforeEach(async () => {
  await command('activity change 10062 take=0 taken=[] uid=0');
  gains.mockClear();
});

test('five fall at a time over any screen, and those that nobody catches are gone after a while', async () => {
  await drop(7);
  expect(inAir().length).toBe(5);
  pass(20_000);
  expect(App.ViewMgr.isOpen(LAYER)).toBe(false);
});

test('what an envelope holds is gained when the player lets go of it, also if he does so before the answer', async () => {
  await drop(2);
  await touch(inAir()[0]);
  await Promise.all([touch(view(LAYER).btnOpen), touch(view(LAYER).btnOpen)]);
  expect([view(LAYER).grpOpen.visible, won().length, inAir().length]).toEqual([true, 0, 1]);
  await touch(view(LAYER).btnClose);
  expect(won().length).toBe(1);
  await touch(inAir()[0]);
  const opened = touch(view(LAYER).btnOpen);
  App.ViewMgr.close(LAYER);
  await opened;
  expect([won().length, redEnvelop.data.take]).toEqual([2, 2]);
});

test('whoever turns back from a fight with somebody of the ranking finds the tab again', async () => {
  redEnvelop.open();
  await touch(view(TAB).btnRank);
  await touch(rows(view(GETTERS).list)[0]);
  await touch(view(CARD).competitionBtn);
  await touch(view(LINE_UP).btnBack);
  expect(App.ViewMgr.isOpen(TAB)).toBe(true);
});

test('who was too late is told so; who has had enough sees no more of them', async () => {
  await command('activity change 10062 uid=6');
  await drop(1);
  await touch(inAir()[0]);
  await touch(view(LAYER).btnOpen);
  expect([told.at(-1), won(), App.ViewMgr.isOpen(LAYER)]).toEqual([App.tr(12823), [], false]);
  await command('activity change 10062 take=30');
  await drop(2);
  expect(App.ViewMgr.isOpen(LAYER)).toBe(false);
});
