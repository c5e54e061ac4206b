import { Activity, type ActivityRules, type DataOf } from '../../common/activity/define';
import { App } from '../../core/App';
import type { Fields } from '../../core/fields';
import type { KV } from '../../core/kv';
import type { Requests } from '../../core/requests';
import { by, type Claimable } from '../../ui';
import { canBeTaken, claimState } from '../framework/tasks';

/** Progress of a player. */
interface Progress {
  /** Amount that the player has reached. */
  reached: number;
  /** Rewards by the amount that must be reached. */
  rewards: Record<string, readonly KV[] | string>;
  taken: readonly number[];
  /** Target of the link to where the amount is earned. */
  linked?: number | string;
}

/** Settings of one list of tiers: `data`, and any other rule of an activity. */
interface TierRules<K extends Fields, C extends Requests> extends ActivityRules<K, C> {
  progress: (data: DataOf<K>) => Progress;
  /** Id of the text for a tier, with a placeholder for its amount. */
  title: number;
}

/** Rewards for reaching certain amounts. Those that can be claimed come first, claimed ones last. */
export class TierList<K extends Fields = Fields, const C extends Requests = Requests> extends Activity<K, C> {
  constructor(readonly settings: TierRules<K, C>) {
    super({ ...settings, red: data => this.#of(data).some(canBeTaken) || Boolean(settings.red?.(data)) });
  }

  rows(): Claimable[] {
    return this.#of(this.data);
  }

  #of(data: DataOf<K>): Claimable[] {
    const { reached, rewards, taken, linked } = this.settings.progress(data);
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
          words: App.tr(this.settings.title, id),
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
