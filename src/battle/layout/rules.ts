import { contributions } from '../../core/contributions';
import type { EventName } from '../../core/EventMgr';
import type { EnemyUnit } from '../BattleEvent';
import type { LineUp } from '../lineUp';
import type { Generals } from './generals';

/** What a mode adds to the line-up of its fights. */
export interface LayoutRule {
  /** Its own copies of generals: they stand in the line-up by what they are. */
  generals?: () => Generals;
  /** The level that opens a place; none for one that is open. */
  lock?: (place: number) => number | undefined;
  /** Keeps the line-up where the mode's row of `attackLineUps` finds it; the last attack of its type without this. */
  store?: (lineUp: LineUp) => void;
  /** What this line-up brings, or what is asked of it. */
  line?: (lineUp: LineUp) => string;
  /** What the next stage asks for besides victory. */
  stage?: () => { victory: string; explain: string } | undefined;
  /** Something that changes by itself, such as the time left. */
  tip?: () => string | undefined;
  /** Whether the fight cannot begin like this; says why. `leave` is the way back. */
  refuses?: (lineUp: LineUp, leave: () => void) => boolean;
  /** Nobody knows how strong the enemy is. */
  secret?: boolean;
  /** The enemy is the player's own line-up. */
  mirror?: boolean;
  /** Gives everybody his health back, in the list to pick from. */
  recovery?: Recovery;
}

export interface Recovery {
  item: number;
  /** How many it takes, and how many there are. */
  cost: number;
  held: () => number;
  run: () => void;
  /** After these the list is drawn anew. */
  on: EventName[];
}

declare module '../../core/contributions' {
  interface Contributions {
    /** By fight type. */
    layoutRules?: Record<number, LayoutRule>;
  }
}

const SECRET: LayoutRule = { secret: true };

const RULES: Record<number, LayoutRule> = { 18: SECRET, 31: { secret: true, mirror: true }, 32: SECRET };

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
