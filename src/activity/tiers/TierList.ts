import { App } from '../../core/App';
import type { Claims } from '../../core/claims';
import type { KV } from '../../core/GameUtils';
import type { Keys } from '../../core/keys';
import { by, type Claimable } from '../../ui';
import { Activity, type ActivityRules, type Entry } from '../framework/define';
import { canBeTaken, claimState } from '../framework/tasks';

/** How far a player is. */
interface Standing {
  reached: number;
  /** Rewards by what has to be reached. */
  rewards: Record<string, readonly KV[] | string>;
  taken: readonly number[];
  /** The jump to where it is reached. */
  linked?: number | string;
}

/** What sets one list of tiers apart from another: `keys`, `claim`, and whatever an activity may have. */
interface TierRules<K extends Keys, C extends Claims> extends ActivityRules<K, C> {
  standing: (entry: Entry<K>) => Standing;
  /** The text that names a tier by what has to be reached. */
  title: number;
}

/** A reward for each amount that a player reaches: what can be taken comes first, what was taken last. */
export class TierList<K extends Keys = Keys, C extends Claims = Claims> extends Activity<K, C> {
  constructor(readonly look: TierRules<K, C>) {
    super({ ...look, red: entry => this.#of(entry).some(canBeTaken) || Boolean(look.red?.(entry)) });
  }

  rows(): Claimable[] {
    return this.#of(this.entry);
  }

  #of(entry: Entry<K>): Claimable[] {
    const { reached, rewards, taken, linked } = this.look.standing(entry);
    return Object.entries(rewards)
      .map(([key, reward]) => {
        const id = Number(key);
        const state = claimState(reached >= id, taken.includes(id));
        const claim = () => this.claim(id);
        return {
          ...{ id, reward, linked, state, claim },
          words: App.tr(this.look.title, id),
          done: reached,
          wanted: id,
        };
      })
      .sort(
        by(
          ({ state }) => state,
          ({ id }) => id,
        ),
      );
  }
}
