import type { Scope } from '../../core/scope';
import type { Group } from '../../engine';
import { type CommonListBase, type ListLook, listIn } from '../../ui';
import { StageState } from './stages';

/** Row of a list of stages, with the state of its stage. */
export interface Staged {
  status: StageState;
}

/**
 * Returns the index of the row at which a list opens: the highest stage that is not locked, or the requested one. If
 * that stage is the next to be fought, it is the row before, so that both are visible.
 */
function frontier<T extends Staged>(steps: readonly T[], isRequested?: (step: T) => boolean): number {
  const at = isRequested
    ? steps.findIndex(isRequested)
    : steps.findLastIndex(({ status }) => status !== StageState.LOCKED);
  return Math.max(0, at - Number(steps[at]?.status === StageState.NEXT));
}

/** Shows stages as a list that opens at the player's stage. */
export function stageListIn<T extends Staged>(
  scope: Scope,
  group: Group,
  look: ListLook,
  steps: readonly T[],
  isRequested?: (step: T) => boolean,
): CommonListBase<T> {
  const list = listIn<T>(scope, group, look);
  list.refreshList([...steps]);
  list.scrollToItem3(frontier(steps, isRequested));
  return list;
}
