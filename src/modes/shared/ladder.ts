import type { Scope } from '../../core/scope';
import type { Group } from '../../engine';
import { type CommonListBase, type ListLook, listIn } from '../../ui';
import { Stage } from './stages';

/** A row of a ladder: whatever it shows, and how far the player is with it. */
export interface Staged {
  status: Stage;
}

/**
 * The row at which a ladder opens: the highest that can be reached, or the one that is asked for. One that is still to
 * be won stands below the last one won.
 */
export function frontier<T extends Staged>(steps: readonly T[], asked?: (step: T) => boolean): number {
  const at = asked ? steps.findIndex(asked) : steps.findLastIndex(({ status }) => status !== Stage.LOCKED);
  return Math.max(0, at - Number(steps[at]?.status === Stage.NEXT));
}

/** A ladder of stages in their order, as a list that opens where the player stands. */
export function ladderIn<T extends Staged>(
  scope: Scope,
  group: Group,
  look: ListLook,
  steps: readonly T[],
  asked?: (step: T) => boolean,
): CommonListBase<T> {
  const list = listIn<T>(scope, group, look);
  list.refreshList([...steps]);
  list.scrollToItem3(frontier(steps, asked));
  return list;
}
