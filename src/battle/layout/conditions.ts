import type { FightState } from '../BattleView';

/** Additional conditions of a stage, by their kind in the table. */
const CONDITIONS: Record<number, (state: FightState, value: number) => boolean> = {
  1: () => true,
  2: ({ lost }, most) => lost <= most,
  3: ({ alive }, least) => alive >= least,
  4: ({ health }, least) => health >= least,
  5: ({ heroes }, wanted) => heroes.includes(wanted),
};

/** Whether a side meets the conditions of a stage, written as "kind:value;…". The mock server calls this too. */
export const meets = (victory: string, state: FightState): boolean =>
  victory
    .split(';')
    .filter(Boolean)
    .map(condition => condition.split(':').map(Number))
    .every(([kind = 0, value = 0]) => CONDITIONS[kind]?.(state, value) ?? false);

/** Whether a line-up can meet the conditions. Before a fight, only those about the chosen generals can fail. */
export const mayMeet = (victory: string, heroes: number[]): boolean =>
  meets(victory, { heroes, lost: 0, alive: Number.POSITIVE_INFINITY, health: 1 });
