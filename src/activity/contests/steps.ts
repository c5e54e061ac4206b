import type { AnyActivity } from '../../common/activity/define';
import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import type { RendererClass } from '../../engine';
import { type Claimable, claimable } from '../../ui';
import type { Step } from '../framework/steps';

/** Height of a step's row, and of the ends of the bar beside them. */
export const STEP_ROWS = { row: 108, end: 50 };

export const stepRow = (skin: 'TombActChallengeItemSkin' | 'Act10104ReItemSkin'): RendererClass =>
  claimable(skin, {
    words: 'lab',
    items: 'itemGrp',
    button: 'btn',
    texts: [7121, 7122],
    stamp: 'imgState',
    icons: { scale: 0.7 },
  });

interface Rules {
  /** Id of the text for the condition of a step. */
  text: number;
  /** Leads to where the condition is met. */
  goToTask: () => unknown;
}

/** Returns the rows of the steps with their rewards. */
export const stepRows = (
  activity: AnyActivity,
  steps: (Step & { items: KV[] })[],
  { text, goToTask }: Rules,
): (Step & Claimable)[] =>
  activity.markEnded(
    steps.map(({ at, state, items }) => ({
      id: at,
      at,
      state,
      words: App.tr(text, at),
      // The text does not show the progress.
      done: 0,
      wanted: at,
      reward: items,
      goToTask,
      claim: () => activity.claim(at),
    })),
  );
