import { App } from '../../core/App';
import { HeroUtils } from '../../hero/HeroUtils';
import type { EnemyUnit } from '../BattleEvent';
import type { LineUp } from '../lineUp';
import { type Formation, JudgeRestrainType } from './JudgeRestrainType';

/** Somebody as a line-up shows him. */
export interface Standing extends EnemyUnit {
  /** Health left, from 0 to 1; all of it where nothing is said. */
  health?: number;
}

/** Those whom a line-up is made of: the player's generals, or a mode's copies of them. */
export interface Generals {
  /** Everybody, in the order in which one key takes them. */
  ids: () => number[];
  find: (id: number) => Standing | undefined;
  /** Two of a kind never stand together. */
  kind: (id: number) => number;
  power: (lineUp: LineUp) => number;
  formation: (lineUp: LineUp) => Formation | undefined;
}

const hero = () => App.UserData.hero;

/** The player's own; some modes remember how much health each has left. */
export const ownGenerals = (health: Record<number, number> = {}): Generals => ({
  ids: () =>
    hero()
      .hs.map(({ id }) => id)
      .sort(HeroUtils.sort3),
  find(id) {
    const general = hero().get(id);
    return general && { tid: general.tid, lv: general.lv, sr: general.sr, health: health[id] };
  },
  kind: id => hero().get(id)?.tid ?? 0,
  power: lineUp => hero().getLayoutPower(lineUp),
  formation: lineUp => JudgeRestrainType.restrainType(lineUp),
});
