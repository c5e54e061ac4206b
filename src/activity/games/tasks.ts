import { by, type Claimable } from '../../ui';
import { canBeTaken, type Tasks, taskState } from '../framework/tasks';

interface TaskRow {
  id: number;
  /** Tab that lists the task. */
  tabs: number;
  desc: string;
  value: number;
  reward: string;
  linked: number | string;
}

/** Returns the tasks of a tab. Their texts are in a table. Those that can be claimed come first, claimed ones last. */
export const tableTasks = (
  rows: Record<string, TaskRow>,
  states: Tasks,
  tab: number,
  claim: (id: number) => unknown,
  formatText: (desc: string, done: number, wanted: number) => string = desc => desc,
): Claimable[] =>
  Object.values(states)
    .flatMap((task): Claimable[] => {
      const { id, p = 0, cd } = task;
      const row = rows[id];
      if (row?.tabs !== tab) return [];
      const { desc, value: wanted, reward, linked } = row;
      const words = formatText(desc, p, wanted);
      return [{ id, words, wanted, reward, linked, done: p, state: taskState(task), ends: cd, claim: () => claim(id) }];
    })
    .sort(
      by(
        ({ state }) => state,
        ({ id }) => id,
      ),
    );

export const hasClaimable = (tasks: Claimable[]): boolean => tasks.some(canBeTaken);
