import { cellAt, LAST_CHAPTER, puzzle } from './mode';
import { canClick, eventOf } from './rules';
import type { Position } from './steps';
import { MapType } from './types';

/** Look of a cell, which depends on the player's position. */
export interface Look {
  picture: string;
  /** Power of the enemy, unless the enemy was beaten. */
  power?: number | undefined;
  /** Whether the player is there. */
  here: boolean;
  /** Whether the player can go there now, or through the gate on the current cell. */
  open: boolean;
  /** Whether the player has passed by the cell. Only the cells of the chosen path stay. */
  gone: boolean;
}

export const PLAIN = 'hrd_img_zdgh_png';
const GATE = 'hrd_img_zdg1_png';
/** A hidden cell becomes visible from this many tiers below it. */
const SIGHT = 2;
const FIGHTS: number[] = [MapType.BATTLE, MapType.STRENGBOSS];

/** Whether a cell's content is still hidden. `show` marks events that are hidden until the player comes near. */
export const isHidden = (tier: number, cell: number, from = puzzle.data.pt.k): boolean =>
  Boolean(eventOf(tier, cell)?.show) && tier - from > SIGHT;

/** Returns the look of a cell from a position. `chosen` is the cell on the next tier with an unsettled fight. */
export function lookAt(tier: number, cell: number, at: Position, chosen: number): Look {
  const { fin: isCompleted, sc } = cellAt(tier, cell) ?? {};
  const event = eventOf(tier, cell);
  const above = tier - at.k;
  const here = above === 0 && cell === at.v;
  const isKnown = event && !isHidden(tier, cell, at.k);
  const isGate = Boolean(isCompleted) && event?.type === MapType.AWARD && puzzle.data.sp < LAST_CHAPTER;
  return {
    picture: isGate ? GATE : isKnown && !isCompleted ? event.icon || PLAIN : PLAIN,
    power: isKnown && !isCompleted && FIGHTS.includes(event.type) ? sc : undefined,
    here,
    open: isGate || (above === 1 && Boolean(event) && !chosen && canClick(tier, cell)),
    gone: above === 1 ? Boolean(chosen) && cell !== chosen : above < 1 && !here && !isCompleted && tier > 1,
  };
}
