import type { Point } from '../../engine';
import type { FightActorRef } from '../report';

/**
 * Positions on the field, which measures 720 by 1280 in the middle of any stage. The player's units stand at the bottom
 * and face up.
 */

/** The side and the place of a unit. */
type Place = Pick<FightActorRef, 's' | 'p'>;

/** Where an actor goes: in front of a unit, or in front of the middle of a squad. */
export type Spot = { inFrontOf: Place } | { middle: number };

/** Horizontal positions of the three places in a front row, and in a back row. */
const FRONT = [157, 320, 483];
const BACK = [97, 260, 423];

const row = (xs: number[], y: number, first: number) => xs.map((x, index) => [`pos${first + index}`, { x, y }]);
const squad = (front: number, back: number): Record<string, Point> =>
  Object.fromEntries([...row(FRONT, front, 1), ...row(BACK, back, 4)]);

const BATTLE_POSITION_MY = squad(686, 851);
const BATTLE_POSITION_EN = squad(379, 213);
/** Positions from which an attacker hits the unit in each place. */
const BATTLE_POSITION_ATK_MY = squad(586, 751);
const BATTLE_POSITION_ATK_EN = squad(479, 313);
/** Positions in front of the middle of each squad. */
const SQUAD_MIDDLE_MY = { x: 276, y: 634 };
const SQUAD_MIDDLE_EN = { x: 276, y: 430 };

const OWN = 1;
const FALLBACK = BATTLE_POSITION_MY['pos2']!;

export const MY_TOTAL_DAMAGE_TREAT_POS = { x: 280, y: 985 };
/** Between the enemy's state treasures and the heads of the back row. */
export const EN_TOTAL_DAMAGE_TREAT_POS = { x: 280, y: 124 };
/** Where state treasures appear, in the middle of the field. */
export const GUOQI_POSITION = { x: 293, y: 440 };

/** Returns the home position of a place. `side` is as drawn: 1 is the player's own. */
export const homeOf = (side: number, place: number): Point =>
  (side === OWN ? BATTLE_POSITION_MY : BATTLE_POSITION_EN)[`pos${place}`] ?? FALLBACK;
export const attackPositionOf = (side: number, place: number): Point =>
  (side === OWN ? BATTLE_POSITION_ATK_MY : BATTLE_POSITION_ATK_EN)[`pos${place}`] ?? FALLBACK;
export const middleOf = (side: number): Point => (side === OWN ? SQUAD_MIDDLE_MY : SQUAD_MIDDLE_EN);

/** Offsets from a figure's corner to the middle of its body, and to its feet. */
export const BODY = { x: 84, y: 90 };
export const FEET = { x: 84, y: 152 };
