import { cellAt, LAST_CHAPTER, puzzle } from './mode';
import { canClick, eventOf } from './rules';
import type { Position } from './steps';
import { MapType } from './types';

/** How a cell looks from where the player stands. */
export interface Look {
  picture: string;
  /** The enemy's, while he stands there. */
  power?: number | undefined;
  /** The player is there. */
  here: boolean;
  /** He may go there now, or through the gate on which he stands. */
  open: boolean;
  /** He has passed it by: the way that he took stays. */
  gone: boolean;
}

export const PLAIN = 'hrd_img_zdgh_png';
const GATE = 'hrd_img_zdg1_png';
/** From so many tiers below one sees what lies in the mist. */
const SIGHT = 2;
const FIGHTS: number[] = [MapType.BATTLE, MapType.STRENGBOSS];

/** Nobody knows yet what is there, and a tap tells nothing. */
export const isHidden = (tier: number, cell: number, from = puzzle.data.pt.k): boolean =>
  Boolean(eventOf(tier, cell)?.show) && tier - from > SIGHT;

/** From a place, with the cell on the next tier where a fight has been. */
export function lookAt(tier: number, cell: number, at: Position, chosen: number): Look {
  const { fin, sc } = cellAt(tier, cell) ?? {};
  const event = eventOf(tier, cell);
  const above = tier - at.k;
  const here = above === 0 && cell === at.v;
  const isKnown = event && !isHidden(tier, cell, at.k);
  const isGate = Boolean(fin) && event?.type === MapType.AWARD && puzzle.data.sp < LAST_CHAPTER;
  return {
    picture: isGate ? GATE : isKnown && !fin ? event.icon || PLAIN : PLAIN,
    power: isKnown && !fin && FIGHTS.includes(event.type) ? sc : undefined,
    here,
    open: isGate || (above === 1 && Boolean(event) && !chosen && canClick(tier, cell)),
    gone: above === 1 ? Boolean(chosen) && cell !== chosen : above < 1 && !here && !fin && tier > 1,
  };
}
