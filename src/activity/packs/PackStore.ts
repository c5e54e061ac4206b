import { Activity, type ActivityRules, type DataOf } from '../../common/activity/define';
import type { Offer } from '../../common/offerRow';
import { App } from '../../core/App';
import type { Fields } from '../../core/fields';
import type { Requests } from '../../core/requests';
import { by } from '../../ui';
import { untilEnd } from '../framework/sales';

/** A pack in the server's records. */
interface Pack extends Pick<Offer, 'id' | 'name' | 'reward' | 'limit' | 'pid' | 'price' | 'discount' | 'ends'> {
  /** How many times it has been bought. */
  bought: number | undefined;
  /** Level from which the player sees the pack. */
  needLv?: number;
}

/** Whether the player's level is high enough to see a pack. */
export const isShown = ({ needLv = 1 }: { needLv?: number }): boolean => needLv <= App.UserData.avatar.level;

/** The rules of a store's activity, and how to read and get its packs. */
interface StoreRules<K extends Fields, C extends Requests> extends ActivityRules<K, C> {
  packs: (data: DataOf<K>) => Pack[];
  /** Gets a pack that costs items or nothing. The default is the request of `rewardClaim()`. */
  take?: (id: number) => unknown;
}

/** Packs for money, for items or for free, each with a limit. */
export class PackStore<K extends Fields = Fields, const C extends Requests = Requests> extends Activity<K, C> {
  constructor(readonly storeRules: StoreRules<K, C>) {
    super(storeRules);
  }

  /** Returns the packs that the player can see. */
  offers(): Offer[] {
    const { packs, take = id => this.claim(id) } = this.storeRules;
    return packs(this.data)
      .filter(isShown)
      .map(pack =>
        untilEnd(this, {
          ...pack,
          left: Math.max(0, pack.limit - (pack.bought ?? 0)),
          take: () => take(pack.id),
          current: () => this.offers().find(({ id }) => id === pack.id),
        }),
      );
  }

  /** Returns the packs with sold out ones at the end. */
  rows(): Offer[] {
    return this.offers().sort(by(({ left }) => Number(!left)));
  }
}
