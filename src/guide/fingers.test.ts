import { expect, it } from 'vitest';
import { startGame } from '../../sandbox/testing/game';
import { App } from '../core/App';
import { ObjectPool } from '../core/ObjectPool';
import type { BaseUiView } from '../core/views/BaseUiView';
import { screens } from '../views';
import { FINGERS } from './fingers';

const classNames = new Map(
  screens.flatMap(({ views = {} }) =>
    Object.values(views).flatMap(layer =>
      Object.entries(layer ?? {}).map(([id, named]) => [Number(id), Object.keys(named as object)[0]!] as const),
    ),
  ),
);

/** A renamed part would only show as a hand that never comes. */
it('finds every part that the hand points at in the screens that exist', async () => {
  await startGame();
  const missing: string[] = [];
  const toCome: number[] = [];
  for (const [finger, { view, path }] of Object.entries(FINGERS)) {
    const name = classNames.get(view);
    if (!name || !App.ViewMgr.isRegister(view)) {
      toCome.push(view);
      continue;
    }
    const screen = ObjectPool.pop<BaseUiView>(name) as unknown as Record<string, unknown>;
    const part = path.split('.')[0]!;
    if (!screen[part]) missing.push(`finger ${finger}: ${name} has no ${part}`);
  }
  if (toCome.length) console.info('not looked at, being tabs or still to come:', [...new Set(toCome)].join(', '));
  expect(missing).toEqual([]);
});
