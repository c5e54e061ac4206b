import { Activity, type ActivityRules, type DataOf } from '../../common/activity/define';
import { App } from '../../core/App';
import type { Fields } from '../../core/fields';
import type { KV } from '../../core/kv';
import type { Requests } from '../../core/requests';
import { by, type Claimable } from '../../ui';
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

/** What sets one list of tiers apart from another: `data`, `claim`, and whatever an activity may have. */
interface TierRules<K extends Fields, C extends Requests> extends ActivityRules<K, C> {
  standing: (data: DataOf<K>) => Standing;
  /** The text that names a tier by what has to be reached. */
  title: number;
}

/** A reward for each amount that a player reaches: what can be taken comes first, what was taken last. */
export class TierList<K extends Fields = Fields, C extends Requests = Requests> extends Activity<K, C> {
  constructor(readonly look: TierRules<K, C>) {
    super({ ...look, red: data => this.#of(data).some(canBeTaken) || Boolean(look.red?.(data)) });
  }

  rows(): Claimable[] {
    return this.#of(this.data);
  }

  #of(data: DataOf<K>): Claimable[] {
    const { reached, rewards, taken, linked } = this.look.standing(data);
    return Object.entries(rewards)
      .map(([key, reward]) => {
        const id = Number(key);
        const state = claimState(reached >= id, taken.includes(id));
        const claim = () => this.claim(id);
        return {
          id,
          reward,
          linked,
          state,
          claim,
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
