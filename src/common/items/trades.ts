import { toastComingSoon } from '../../core/boot/lazyLoader';
import { contributions } from '../../core/contributions';
import type { EventName } from '../../core/EventMgr';
import type { KV } from '../../core/kv';

/** Functions that the details of an item need from the modules that use and sell it. */
interface Trades {
  useItem: (id: number, count: number) => void;
  buyGoods: (shopId: number, goodsId: number, count: number) => void;
  /** Returns how many the player has already bought. */
  goodsBought: (shopId: number, goodsId: number) => number;
  /** Event after which the result of `goodsBought` may have changed. */
  goodsChanged: EventName;
  buyTrialTries: (count: number) => void;
  trialTriesBought: () => number;
  trialTriesChanged: EventName;
  buyFromMerchant: (goodsId: number, count: number) => void;
  merchantGoodsBought: (goodsId: number) => number;
  /** Whether the merchant still sells the item at this price, and the event after which that may have changed. */
  merchantSells: (goods: { id: number; msg: { price: KV; commodity: KV } }) => boolean;
  merchantChanged: EventName;
  /** Whether the drop event has ended, so that its currency is no longer available. */
  dropsOver: () => boolean;
}

declare module '../../core/contributions' {
  interface Contributions {
    /** Functions that item popups need from the modules that use and sell items. */
    trades?: Partial<Trades>;
  }
}

/** Returns the contributions of all modules. If no module sells something, a toast says so. */
export function trades(): Pick<Trades, 'useItem' | 'buyGoods' | 'buyTrialTries' | 'buyFromMerchant'> & Partial<Trades> {
  const missing = {
    useItem: toastComingSoon,
    buyGoods: toastComingSoon,
    buyTrialTries: toastComingSoon,
    buyFromMerchant: toastComingSoon,
  };
  return Object.assign(missing, ...contributions.all('trades'));
}
