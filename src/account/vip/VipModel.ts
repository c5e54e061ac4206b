import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import type { RowOf } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import { merge } from '../../core/merge';
import { grants, type Privilege, VipConfig } from './VipConfig';

export interface VipMissionState {
  id: number;
  /** Whether it is finished, its progress, and whether the reward was claimed. */
  f: number;
  p: number;
  r: number;
}

export interface VipGift {
  picture: string;
  /** Items of the pack. */
  stage: KV[];
  orgPrice: KV;
  disPrice: KV;
}

/** The player's VIP level as the server sends it. */
export type VipInfo = Partial<Pick<VipModel, 'vip' | 'ms' | 'giftVos' | 'alBuy' | 'red'>>;

export const SYSTEM = 18;

/** Model of the player's VIP level and its privileges. The table row of a level contains all of them. */
export class VipModel extends BaseModel {
  vip = 0;
  /** Missions of the next level. */
  ms: VipMissionState[] = [];
  /** Gift packs by level, and levels whose pack was bought. */
  giftVos: Record<number, VipGift> = {};
  alBuy: number[] = [];
  /** Whether there are gift packs that the player has not seen. */
  red: number | boolean = 0;

  updateInfo(body: VipInfo): void {
    merge(this, body, { only: ['vip', 'ms', 'giftVos', 'alBuy', 'red'] });
  }

  updateMs({ u = [] }: { u?: VipMissionState[] }): void {
    for (const mission of u) this.updatem(mission);
  }

  updatem(mission: VipMissionState): void {
    this.ms = this.ms.map(known => (known.id === mission.id ? mission : known));
  }

  // ---- privileges --------------------------------------------------------------------------------------------------

  get #row(): RowOf<'vip_base'> | undefined {
    return this.vip > 0 ? VipConfig.base[this.vip] : undefined;
  }

  #list(column: Privilege['k']): KV[] {
    return grants(this.#row, column) ? GameUtils.str2kv(String(this.#row![column])) : [];
  }

  getVipLv(): number {
    return this.vip;
  }
  /** Whether fights can run at double speed. */
  getSpeed2(): boolean {
    return grants(this.#row, 'speed2');
  }
  /** Whether fights can run at triple speed. */
  getSpeed3(): boolean {
    return grants(this.#row, 'speed3');
  }
  /** Returns the additional paid refreshes by shop. */
  getShop(): KV[] {
    return this.#list('shop');
  }
  /** Returns how many more tries of the daily dungeons can be bought each day. */
  getDaily(): number {
    return this.#row?.daily ?? 0;
  }
  /** Returns for how many more minutes the campaign's rewards accumulate. */
  getToplimit(): number {
    return this.#row?.toplimit ?? 0;
  }
  /** Returns the bonus to the campaign's rewards, as a share for each item. */
  getProfit(): KV[] {
    return this.#list('profit');
  }
  /** Returns the bonus to coins from exchanges, as a share. */
  getExchange(): number {
    return Number(Number(this.#row?.exchange ?? 0).toFixed(4));
  }
  /** Returns the number of additional places for generals. */
  getHero(): number {
    return this.#row?.hero ?? 0;
  }

  /** Whether a level is the first with this privilege. */
  isNew(level: number, { k }: Pick<Privilege, 'k'>): boolean {
    return level <= 1 || !grants(VipConfig.base[level - 1], k);
  }

  needRed(): boolean {
    if (!GameUtils.systemCanOpen(SYSTEM, false) || this.vip >= VipConfig.topLevel) return false;
    return this.ms.some(({ f, r }) => f && !r) || Boolean(this.red);
  }
}

export const vip = (): VipModel => App.UserData.vipModel;
