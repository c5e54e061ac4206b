import { App } from '../../core/App';
import { handIns } from '../../core/handin';
import { screen } from '../../core/screen';

/** What the details of an item ask for, of whichever module does it. */
export interface Trades {
  useItem: (id: number, count: number) => void;
  buyGoods: (shopId: number, goodsId: number, count: number) => void;
  buyTrials: (count: number) => void;
  buyFromMerchant: (goodsId: number, count: number) => void;
}

declare module '../../core/handin' {
  interface HandIns {
    /** Requests of this module that popups of items send. */
    trades?: Partial<Trades>;
  }
}

export function trade<K extends keyof Trades>(kind: K, ...args: Parameters<Trades[K]>): void {
  const request = handIns.rows('trades').find(part => part[kind])?.[kind] as ((...args: unknown[]) => void) | undefined;
  if (request) request(...args);
  else screen.toast(App.tr(35));
}
