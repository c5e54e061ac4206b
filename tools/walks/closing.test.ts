import { expect, it } from 'vitest';
import { startGame } from '../../sandbox/testing/game';
import { App } from '../../src/core/App';
import { Display, Group, stage } from '../../src/engine';

const CLOSERS = ['btnClose', 'closeBtn', 'btnBack', 'backBtn'];

function closersIn(part: Display): Display[] {
  if (!part.visible) return [];
  if (CLOSERS.includes(part.name)) return [part];
  return part instanceof Group ? part.children.flatMap(closersIn) : [];
}

/** On a page that is out of sight nothing is hit. */
function isCovered(part: Display): boolean {
  const { x, y } = part.localToStage(part.width / 2, part.height / 2);
  const hit = stage.hitTest(x, y);
  return hit instanceof Display && hit !== part && !(part instanceof Group && part.contains(hit));
}

/** What fills a window lies over its frame: it has to let taps through to the corner. */
it('every window can be closed by its button', async () => {
  const { openingOf, settle, pass } = await startGame();
  const covered: string[] = [];
  let answering = 0;
  for (const key of App.ViewMgr.registeredKeys) {
    App.ViewMgr.closeAll();
    const screen = App.ViewMgr.open(key, ...openingOf(key));
    await settle();
    pass(1000);
    stage.validateNow();
    for (const part of screen?.stage ? closersIn(screen) : []) {
      if (isCovered(part)) covered.push(`${key}: ${part.name}`);
      else answering++;
    }
  }
  expect([covered, answering > 200]).toEqual([[], true]);
}, 60_000);
