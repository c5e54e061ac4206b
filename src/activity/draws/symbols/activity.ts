import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { timeLeft } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { ItemConfig } from '../../../ui';
import { anyReached } from '../../framework/tasks';

interface SymbolSet {
  /** Id of the token. Without tokens, a draw costs `cost.k` gold, and `cost.v` draws can be paid this way. */
  expend: number;
  cost: KV;
  /** The two talismans with a higher chance. */
  show: number[];
  extReward: Record<string, KV>;
}

const INITIAL_DATA = {
  /** All sets by id. */
  sVo: {} as Record<string, SymbolSet>,
  /** Id of the current set. */
  jack: 0,
  /** 0 while a draw is free. */
  free: 1,
  /** Time until the next free draw, and until the set changes. */
  freeCd: timeLeft(),
  flushCd: timeLeft(),
  /** Number of draws paid with gold. */
  alGold: 0,
  /** Numbers of draws whose rewards have been claimed, and the number of draws made. */
  alGift: [] as number[],
  total: 0,
};

/** Id of the shop for the bonus items of these draws. */
const SHOP = 106;
export const isShopRed = (): boolean => Boolean(App.UserData.shop.getShopDataMsg(SHOP)?.red);
export const setOf = ({ sVo, jack }: DataOf<typeof INITIAL_DATA>): SymbolSet | undefined => sVo[jack];

const RARE = 5;

/** Draws for talismans. Two of them have a higher chance, and these change regularly. */
export const abstractsymbol = new Activity({
  id: ActivityIds.abstractsymbol,
  field: 'abstractsymbol',
  ctrl: 10115,
  jumps: { 4532: [] },
  event: event('SYMBOL_UPDATA'),
  data: INITIAL_DATA,
  red: data => !data.free || isShopRed() || anyReached(setOf(data)?.extReward ?? {}, data.total, data.alGift),
  requests: {
    symbolUpTurnReq: { type: 2246, body: (type: number) => ({ type }), gains: false },
    symbolUpGetRewardReq: { type: 2247, body: (time: number) => ({ time }), lock: 'eachTap' },
  },
  model: Base =>
    class extends Base {
      /** Whether the item is a rare talisman. */
      getHightSymbol(id: number): boolean {
        return id >= 75_001 && id <= 76_999 && (ItemConfig.getItemData(id)?.quality ?? 0) >= RARE;
      }
    },
});
