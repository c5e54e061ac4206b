import { BaseModel } from '../../core/base';
import { merge } from '../../core/merge';

const FIELDS = ['subIds', 'cuts', 'fores', 'fst'] as const;

/** Changed fields of the model. */
export type SubscribeNews = Partial<Pick<SubscribeModel, (typeof FIELDS)[number]>>;

/** Model of the player's reminders. */
export class SubscribeModel extends BaseModel {
  /** Ids of the player's subscriptions. */
  subIds: number[] = [];
  /** Ids of subscriptions whose toggle is folded. */
  cuts: number[] = [];
  /** Ids of subscriptions that the host keeps without asking again. */
  fores: number[] = [];
  /** Whether the reward for the first subscription was claimed. */
  fst: number | boolean = 0;

  update(news: SubscribeNews): void {
    merge(this, news, { only: FIELDS });
  }
}
