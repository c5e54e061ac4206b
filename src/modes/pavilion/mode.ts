import { App } from '../../core/App';
import { clientState, merged, mergedFrom, timeLeft } from '../../core/fields';
import { GameData, type RowOf } from '../../core/GameData';
import { notNegative, patchMaps, replace } from '../../core/merge';
import { defineModule } from '../../core/module';
import { Mode } from '../shared/define';
import { groupsOf } from '../shared/groups';
import { type Stage, stageWith } from '../shared/stages';

export const FIGHT_WINDOW = 49601;
const REWARDS = 49602;

export type Checkpoint = RowOf<'pavilion_base'>;
/** Stars by storey and checkpoint. */
type Results = Record<string, Record<string, number>>;

interface Fought {
  fr?: { w: number };
  /** Stars won, and the checkpoint: its storey and number. */
  sr?: number;
  yp?: { k: number; v: number };
}

const ALL_STARS = 3;

/** A tower of storeys; each has checkpoints that are won with up to three stars. */
export const pavilion = new Mode({
  system: 68,
  field: 'pavilion',
  data: {
    nd: mergedFrom({} as Results, { nd: replace, snd: patchMaps }),
    /** Stars won in all, and how many storeys can be cleared without a fight. */
    m: merged(0, notNegative),
    s: merged(0, notNegative),
    cd: timeLeft('ms', { skipNegative: true }),
    /** The storey that the player looks at. */
    localFloor: clientState(1),
  },
  load: 6081,
  toDo: 'r',
  requests: {
    challenge: {
      type: 6082,
      body: (tier: number, card: number, hids: string) => ({ tier, card, hids }),
      fight: (fought: Fought, tier: number) => {
        const { sr, yp } = fought;
        const to = storeyAfter(fought, tier);
        const after = (): unknown => showStorey(to);
        return { hidesField: true, closes: [FIGHT_WINDOW, 49600], extras: { sr, yp }, after };
      },
    },
    /** Clears a storey, or all that can be cleared. */
    speed: {
      type: 6083,
      body: (tier = 0) => ({ tier }),
      gains: false,
      then: ({ ob, t }) => App.ViewMgr.open(REWARDS, ob, false, t),
    },
  },
  pushes: { 6084: { refused: 'tell', closes: [FIGHT_WINDOW] } },
  view: 49600,
  red: () => canSpeed(),
  jumps: {
    5300: (): unknown => {
      App.ViewMgr.close(FIGHT_WINDOW);
      return pavilion.open();
    },
  },
  ctrl: { 10137: 'openPavilionView' },
  fight: { type: 26, closes: [FIGHT_WINDOW] },
});

/** Storeys with their checkpoints, from the first up. */
export const storeys = (): Map<number, Checkpoint[]> =>
  groupsOf(GameData.config['pavilion_base'], 'storey', 'checkpoint');

export const checkpointsOf = (storey: number): Checkpoint[] => storeys().get(storey) ?? [];

export const starsOf = ({ storey, checkpoint }: Checkpoint): number | undefined =>
  pavilion.data.nd[storey]?.[checkpoint] || undefined;

export const starsIn = (storey: number): number =>
  checkpointsOf(storey).reduce((sum, row) => sum + (starsOf(row) ?? 0), 0);

export const mostStars = (storey: number): number => ALL_STARS * checkpointsOf(storey).length;

/** Whoever has won the last checkpoint below may go up. */
export function isStoreyOpen(storey: number): boolean {
  const last = checkpointsOf(storey - 1).at(-1);
  return !last || starsOf(last) !== undefined;
}

/** One with any result opens the next. */
export function stageOf(row: Checkpoint): Stage {
  const before = checkpointsOf(row.storey).find(({ checkpoint }) => checkpoint === row.checkpoint - 1);
  return stageWith(starsOf(row), before ? starsOf(before) : isStoreyOpen(row.storey));
}

/** Whether something is left that can be cleared without a fight: on a storey, or anywhere. */
export const canSpeed = (storey?: number): boolean =>
  storey === undefined
    ? [...storeys().keys()].some(each => canSpeed(each))
    : storey <= pavilion.data.s && checkpointsOf(storey).some(row => starsOf(row) === undefined);

/** All stars at the last checkpoint lead on to the next storey. */
function storeyAfter({ fr, sr, yp }: Fought, storey: number): number {
  const isLast = checkpointsOf(storey).at(-1)?.checkpoint === Number(yp?.v);
  return fr?.w && sr === ALL_STARS && isLast && storeys().has(storey + 1) ? storey + 1 : storey;
}

/** Back from a line-up or a fight; all may have begun anew meanwhile, and the storey is shut. */
export const showStorey = (storey: number): unknown => isStoreyOpen(storey) && App.ViewMgr.open(FIGHT_WINDOW, storey);

export default defineModule({ dailyReminders: { 30: () => canSpeed() }, pavilionStars: [() => pavilion.data.m] });
