import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf, rewardClaim } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { GameData, type RowOf, setting } from '../../../core/GameData';
import { type KV, pairs } from '../../../core/kv';
import type { ItemTotal } from '../../../player/AvatarModel';
import { bands } from '../../../ui';
import { canBeTaken, claimState } from '../../framework/tasks';

/** Number of the ranking. */
export const BOARD = 44;

/** Equipment that can be forged: worn by a general, or a number of unused pieces. */
export interface Piece {
  eId: number;
  /** The general who wears it: id and type. 0 if unused. */
  hid: number;
  tid: number;
  count: number;
}

/** Returns the table row with the result and the price of forging a piece. */
export const recipeOf = ({ eId }: Pick<Piece, 'eId'>): RowOf<'forging_change'> | undefined =>
  GameData.config['forging_change']?.[eId];
export const priceOf = (piece: Piece): KV => pairs(recipeOf(piece)?.price)[0] ?? { k: 1, v: 0 };

export function pieces(): Piece[] {
  const { hs: generals, es_: unused } = App.UserData.hero;
  const worn = generals.flatMap(({ id, tid, pe: equipment }) =>
    Object.values(equipment ?? {}).map(eId => ({ eId: Number(eId), hid: Number(id), tid, count: 1 })),
  );
  const free = Object.values(unused).map(({ i: eId, c: count }) => ({ eId, hid: 0, tid: 0, count }));
  return [...worn, ...free].filter(piece => piece.count > 0 && recipeOf(piece));
}

const INITIAL_DATA = {
  /** How many times the player has forged, and the claimed rewards. */
  ft: 0,
  tr: [] as (number | string)[],
};

/** Returns the rewards for certain numbers of forgings (`count`). */
export const milestonesOf = ({ ft, tr }: DataOf<typeof INITIAL_DATA>) =>
  bands(setting('forging_init', 'frequency')).map(({ start, obs }) => ({
    count: start,
    items: obs,
    state: claimState(ft >= start, tr.map(Number).includes(start)),
  }));

export const isRewardRed = (data: DataOf<typeof INITIAL_DATA>): boolean => milestonesOf(data).some(canBeTaken);

/** Turns equipment into the next better one of its kind, for a price. */
export const act10123 = new Activity({
  id: ActivityIds.act10123,
  field: 'act10123',
  event: event('Act10123_UPDATE'),
  data: INITIAL_DATA,
  // The piece to forge, which stays chosen while the window is closed.
  clientState: { chosen: undefined as Piece | undefined },
  redUntilSeen: () => pieces().length > 0,
  red: isRewardRed,
  requests: {
    /** `time` is the number of forgings that a reward needs, as text. */
    Act10123Reward: rewardClaim(6136, 'time'),
    Act10123Equip: {
      type: 6135,
      body: ({ eId, hid }: Piece) => ({ eid: eId, hid }),
      // The gained items are shown after the animation.
      gains: false,
      then(body: { ob: KV[]; es: ItemTotal[] }) {
        const { hero } = App.UserData;
        // Applies the new numbers of unused pieces, and the changed gear of the general.
        hero.equipLoad(body);
        hero.equipPutRes(body);
      },
    },
  },
});
