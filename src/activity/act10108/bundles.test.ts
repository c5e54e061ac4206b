import { expect, test } from 'vitest';
import { commands } from '../../../sandbox/activity';
import { paid } from '../../../sandbox/recharge';
import { startGame } from '../../../sandbox/testing/game';
import { App } from '../../core/App';
import { stage } from '../../engine';
import { act10108, bundles } from './activity';

const { player, tap, settle } = await startGame();

test('a purchase unlocks a bundle, and who has done all of it claims it once', async () => {
  act10108.open();
  const view = App.ViewMgr.getOpenView(50400)!;
  const rows = () => {
    stage.validateNow();
    return [...(view.listGrp.getChildAt(0) as any).itemList.children] as any[];
  };
  expect(rows().map(({ btn, lockGrp }) => [btn.visible, lockGrp.visible])).toEqual([
    [true, false],
    [true, false],
    [false, true],
  ]);
  tap(rows()[0].btn);
  await settle();
  expect(bundles().map(({ id, claimed }) => [id, claimed])).toEqual([
    ['r772', false],
    ['r771', true],
    ['r773', false],
  ]);
  paid!(player, 'r773', 'order');
  await settle();
  commands['activity']!.run(player, 'change', '10108', 'ums=[{"id":4,"f":1,"p":1}]');
  await settle();
  expect(bundles().map(({ id, next }) => [id, next?.taskId])).toEqual([
    ['r772', undefined],
    ['r773', 5],
    ['r771', undefined],
  ]);
});
