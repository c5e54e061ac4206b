import { BaseModel } from '../../core/base';
import { merge } from '../../core/merge';

/** What the player wants to be reminded of. */
export class SubscribeModel extends BaseModel {
  /** Subscriptions by their numbers: those that he has, */
  subIds: number[] = [];
  /** those whose toggle is folded, */
  cuts: number[] = [];
  /** and those that the host keeps without asking again. */
  fores: number[] = [];
  /** The reward for the first one was taken. */
  fst: number | boolean = 0;

  update(body: object): void {
    merge(this, body, { only: ['subIds', 'cuts', 'fores', 'fst'] });
  }
}
