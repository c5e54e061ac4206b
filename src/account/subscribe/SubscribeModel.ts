import { BaseModel } from '../../core/base';
import { merge } from '../../core/merge';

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

  update(body: object): void {
    merge(this, body, { only: ['subIds', 'cuts', 'fores', 'fst'] });
  }
}
