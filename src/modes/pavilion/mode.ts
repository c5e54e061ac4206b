import { App } from '../../core/App';
import { clientState, merged, mergedFrom, timeLeft } from '../../core/fields';
import { GameData, type RowOf } from '../../core/GameData';
import { notNegative, patchMaps, replace } from '../../core/merge';
import { defineModule } from '../../core/module';
import { Mode } from '../shared/define';
import { groupsOf } from '../shared/groups';
import { type StageState, stageWith } from '../shared/stages';

export const FIGHT_WINDOW = 49601;
const REWARDS = 49602;
/** Argument of the reward window that keeps the order of the items. */
const UNSORTED = false;

export type Checkpoint = RowOf<'pavilion_base'>;
/** Stars by storey and checkpoint. */
type Results = Record<string, Record<string, number>>;

interface FightReply {
  fr?: { w: number };
  /** Stars won, and the checkpoint as its storey and number. */
  sr?: number;
  yp?: { k: number; v: number };
}

const ALL_STARS = 3;

/** A tower of storeys, whose checkpoints are won with up to three stars. */
export const pavilion = new Mode({
  system: 68,
  field: 'pavilion',
  data: {
    /** Results of all checkpoints. `snd` contains changed ones. */
    nd: mergedFrom({} as Results, { nd: replace, snd: patchMaps }),
    /** Total of the stars won, and how many storeys can be cleared without a fight. */
    m: merged(0, notNegative),
    s: merged(0, notNegative),
    /** Time until the results are reset. A 0 leaves it unchanged. */
    cd: timeLeft('ms', { skipNegative: true, skipZero: true }),
    /** Storey that the player is viewing. */
    localFloor: clientState(1),
  },
  load: 6081,
  // Replies contain flags for the list of today's tasks in this field.
  todaysTasksField: 'r',
  requests: {
    challenge: {
      type: 6082,
      // `tier` is the storey, and `card` the checkpoint.
      body: (tier: number, card: number, hids: string) => ({ tier, card, hids }),
      fight: (reply: FightReply, tier: number) => {
        const { sr, yp } = reply;
        const to = storeyAfter(reply, tier);
        const after = (): unknown => showStorey(to);
        return { extras: { sr, yp }, after };
      },
    },
    /** Clears a storey without fights, or by default all for which that is possible. */
    speed: {
      type: 6083,
      body: (tier = 0) => ({ tier }),
      gains: false,
      then: ({ ob, t }) => App.ViewMgr.open(REWARDS, ob, UNSORTED, t),
    },
  },
  pushes: { 6084: { ifRefused: 'toast', closes: [FIGHT_WINDOW] } },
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

/** Returns the checkpoints by storey, starting with the first. */
export const storeys = (): Map<number, Checkpoint[]> =>
  groupsOf(GameData.config['pavilion_base'], 'storey', 'checkpoint');

export const checkpointsOf = (storey: number): Checkpoint[] => storeys().get(storey) ?? [];

export const starsOf = ({ storey, checkpoint }: Checkpoint): number | undefined =>
  pavilion.data.nd[storey]?.[checkpoint] || undefined;

export const starsIn = (storey: number): number =>
  checkpointsOf(storey).reduce((sum, row) => sum + (starsOf(row) ?? 0), 0);

export const mostStars = (storey: number): number => ALL_STARS * checkpointsOf(storey).length;

/** Whether the last checkpoint of the storey below was won. */
export function isStoreyOpen(storey: number): boolean {
  const last = checkpointsOf(storey - 1).at(-1);
  return !last || starsOf(last) !== undefined;
}

/** Returns the state of a checkpoint. Any result on the one before opens it. */
export function stageStateOf(row: Checkpoint): StageState {
  const before = checkpointsOf(row.storey).find(({ checkpoint }) => checkpoint === row.checkpoint - 1);
  return stageWith(starsOf(row), before ? starsOf(before) : isStoreyOpen(row.storey));
}

/** Whether a storey, or by default any, has something left that can be cleared without a fight. */
export const canSpeed = (storey?: number): boolean =>
  storey === undefined
    ? [...storeys().keys()].some(each => canSpeed(each))
    : storey <= pavilion.data.s && checkpointsOf(storey).some(row => starsOf(row) === undefined);

/** Returns the storey to show after a fight: the next one after three stars at the last checkpoint. */
function storeyAfter({ fr, sr, yp }: FightReply, storey: number): number {
  const isLast = checkpointsOf(storey).at(-1)?.checkpoint === Number(yp?.v);
  return fr?.w && sr === ALL_STARS && isLast && storeys().has(storey + 1) ? storey + 1 : storey;
}

/** Opens a storey after a line-up or a fight, unless a reset has locked it meanwhile. */
export const showStorey = (storey: number): unknown => isStoreyOpen(storey) && App.ViewMgr.open(FIGHT_WINDOW, storey);

export default defineModule({
  dailyReminders: { 30: () => canSpeed() },
  // The shop unlocks goods by this number of stars.
  pavilionStars: [() => pavilion.data.m],
});
