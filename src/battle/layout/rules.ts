import { contributions } from '../../core/contributions';
import type { EventName } from '../../core/EventMgr';
import type { EnemyUnit } from '../BattleEvent';
import type { LineUp } from '../lineUp';
import type { Generals } from './generals';

/** Special rules of a mode for the line-up of its fights. */
export interface LayoutRule {
  /** Returns the mode's own copies of generals, which are identified by their type. */
  generals?: () => Generals;
  /** Returns the level that unlocks a place, or nothing if it is open. */
  lock?: (place: number) => number | undefined;
  /** Saves the line-up for the mode's `attackLineUps`. By default it is saved as the last attack of the fight type. */
  store?: (lineUp: LineUp) => void;
  /** Returns a text about the bonus or the requirements of this line-up. */
  bonusText?: (lineUp: LineUp) => string;
  /** Returns the additional conditions of the next stage. */
  stageConditions?: () => { victory: string; explain: string } | undefined;
  /** Returns a text that changes by itself, such as a countdown. */
  tip?: () => string | undefined;
  /** Whether the fight cannot begin with this line-up. Shows the reason. `leave` closes the editor. */
  refuses?: (lineUp: LineUp, leave: () => void) => boolean;
  /** Whether the enemy's combat power is hidden. */
  hidesPower?: boolean;
  /** Whether the enemy is a copy of the player's own line-up. */
  mirror?: boolean;
  /** How the player can restore the health of all generals. Adds a button to the list of generals. */
  recovery?: Recovery;
}

export interface Recovery {
  item: number;
  /** The price, and the number of items that the player has. */
  cost: number;
  held: () => number;
  /** Sends the request after the player's confirmation. */
  run: () => void;
  /** Events that redraw the list. */
  on: EventName[];
}

declare module '../../core/contributions' {
  interface Contributions {
    /** Special rules of line-ups, by fight type. */
    layoutRules?: Record<number, LayoutRule>;
  }
}

const HIDDEN_POWER: LayoutRule = { hidesPower: true };

/** Rules by fight type: an event's boss, the duel against a copy of the player's line-up, and the hunt for a boss. */
const RULES: Record<number, LayoutRule> = {
  18: HIDDEN_POWER,
  31: { hidesPower: true, mirror: true },
  32: HIDDEN_POWER,
};

export const ruleOf = (type: number): LayoutRule => ({
  ...RULES[type],
  ...contributions.all('layoutRules').find(rows => rows[type])?.[type],
});

export const mirrorOf = (lineUp: LineUp, { find }: Generals): Record<number, EnemyUnit> =>
  Object.fromEntries(
    Object.entries(lineUp).flatMap(([place, id]) => {
      const unit = find(id);
      return unit ? [[place, { tid: unit.tid, lv: unit.lv }]] : [];
    }),
  );
