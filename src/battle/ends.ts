import { App } from '../core/App';
import { contributions } from '../core/contributions';
import { ui } from '../core/ui';
import { IDLE_BATTLEFIELD } from '../core/views/screens';
import { BattleConfig } from './BattleConfig';
import type { EndedFight, FightEnd, Outcome } from './flow';

/** How fights end: the settlement screen and the scene afterwards. Modes add their own with `fightEnds`. */

const withRewards = (view: number, sorted = false): Outcome => ({ view, args: 'full', sorted });
const withText = (view: number, textId: number): Outcome => ({ view, args: 'text', info: () => App.tr2(textId) });

/** Settlement screens, by what they show in addition to the result. */
const DEFAULT_DEFEAT: Outcome = { view: 47211, args: 'short' };
const WITH_EXPERIENCE = withRewards(47203);
const WITH_SCORE = withRewards(47207);
const DEFAULT_VICTORY: Outcome = {
  view: 10806,
  args: 'own',
  open: ({ fr, ob, fo, fromView, close, view }) => [fr, 'noexp', ob, fromView, undefined, close, view, undefined, fo],
};
const WITH_ITEMS: FightEnd = { won: withRewards(47205, true) };
const WITH_STARS: FightEnd = { won: withRewards(49603) };
const WITH_DAMAGE: FightEnd = { won: withRewards(47212, true), lost: withRewards(47214, true) };

/** Used for victories and defeats. */
const WITH_LADDER_RANK: Outcome = {
  view: 47408,
  args: 'own',
  open: ({ fr, ob, extras, fromView, close, view }) => {
    const state = fr.w ? 'success' : 'fail';
    return [fr, state, extras, ob, fromView, undefined, close, view];
  },
};

/** Ends by fight type. */
const ENDS: Record<number, FightEnd> = {
  1: { won: withRewards(47204), lost: withRewards(47209) }, // arena
  2: { won: withText(47206, 16006) }, // friendly fight
  3: { scene: () => IDLE_BATTLEFIELD }, // campaign
  8: { won: withText(47206, 5120) }, // tournament
  9: { won: withRewards(47208) }, // legion dungeon
  18: WITH_DAMAGE, // boss of an event
  22: { won: WITH_LADDER_RANK, lost: WITH_LADDER_RANK }, // ladder
  23: { won: withRewards(47213, true) }, // farm
  24: { won: withRewards(47215, true) }, // rebels
  26: WITH_STARS, // pavilion
  27: WITH_STARS, // biographies
  31: { won: withRewards(47205, true), lost: withRewards(47216, true) }, // mirrored line-up
  32: WITH_DAMAGE, // hunt for a boss
  ...Object.fromEntries([4, 5, 6, 7, 13, 17, 19, 25, 29, 30].map(type => [type, WITH_ITEMS])),
};

const endOf = (type: number): FightEnd => ({
  ...ENDS[type],
  ...contributions.all('fightEnds').find(rows => rows[type])?.[type],
});

/** Returns the victory screen for a fight type that defines none. */
function defaultVictoryOf(type: number, extras: unknown): Outcome {
  if (BattleConfig.getInit('expStyle').split(',').map(Number).includes(type)) return WITH_EXPERIENCE;
  return extras ? WITH_SCORE : DEFAULT_VICTORY;
}

function argumentsOf({ args, sorted = false, info, open }: Outcome, fight: EndedFight): unknown[] {
  const { fr, ob, extras, fromView, close, view } = fight;
  const details = info ? info(extras) : extras;
  if (args === 'full') return [fr, ob, sorted, details, fromView, close, view];
  if (args === 'text') return [fr, details, fromView, close, view];
  return open?.(fight) ?? [fr, fromView, close, view];
}

/** Makes `close` show the gained items as rising lines if the settlement screen does not show them. */
function withGainsShown(fight: EndedFight, { args }: Outcome): EndedFight {
  const { ob, close } = fight;
  if (!ob?.length || args === 'full' || args === 'own') return fight;
  const closeAndShow = () => {
    close();
    ui.gains(ob);
  };
  return { ...fight, close: closeAndShow };
}

/** Opens the settlement screen of a fight. Returns its id, or undefined if there is none. */
export function settle(fight: EndedFight): number | undefined {
  const { fr, extras } = fight;
  const { won, lost = DEFAULT_DEFEAT, isWon } = endOf(fr.s);
  const outcome = (isWon ? isWon(fr, extras) : fr.w) ? (won ?? defaultVictoryOf(fr.s, extras)) : lost;
  if (!App.ViewMgr.isRegister(outcome.view)) return undefined;
  App.ViewMgr.open(outcome.view, ...(argumentsOf(outcome, withGainsShown(fight, outcome)) as []));
  return App.ViewMgr.isOpen(outcome.view) ? outcome.view : undefined;
}

/** Returns the scene that the player comes back to, if the fight type has one. */
export const sceneAfter = (type: number | undefined): number | undefined => endOf(type ?? 0).scene?.();
