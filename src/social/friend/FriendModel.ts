import type { Friend } from '../../common';
import { BaseModel } from '../../core/base';
import { FriendConfig } from './FriendConfig';

/** Changes of the model's fields. Lists are complete, but `nf` adds friends, `rf` removes one, `ra` removes requests. */
export interface FriendNews {
  f?: Friend[];
  s?: number[];
  g?: Record<string, number>;
  rc?: Friend[];
  sa?: number[];
  a?: Friend[];
  b?: Friend[];
  ha?: number;
  hg?: number;
  hs?: number;
  nf?: Friend[];
  rf?: number;
  ra?: number[];
}

const LISTS = ['f', 's', 'g', 'rc', 'sa', 'a', 'b'] as const;
/** Lists of players, which load on demand. */
export type PlayerList = 'f' | 'rc' | 'a' | 'b';
const FLAGS = ['ha', 'hg', 'hs'] as const;

const same = (a: unknown, b: unknown): boolean => String(a) === String(b);

/** Model of the player's friends, requests, blocked players, and gifts. */
export class FriendModel extends BaseModel {
  f: Friend[] = [];
  /** Friends who have the player's gift of today, and friends who have sent one: 1 if it was claimed. */
  s: number[] = [];
  g: Record<string, number> = {};
  /** Suggested players, and players to whom a request was sent. */
  rc: Friend[] = [];
  sa: number[] = [];
  /** Players who have sent a request, and blocked players. */
  a: Friend[] = [];
  b: Friend[] = [];
  /** Lists that have loaded. The others may be empty only because they have not. */
  readonly loaded = new Set<PlayerList>();
  /** Whether there are requests, gifts to claim, and gifts to send. */
  ha = 0;
  hg = 0;
  hs = 0;

  /** Applies changes. A flag below 0 means "unchanged", unless `storesAllFlags` is set, as for pushes. */
  update(news: FriendNews, storesAllFlags = false): void {
    const target = this as Record<string, unknown>;
    for (const key of LISTS) if (news[key]) target[key] = news[key];
    for (const flag of FLAGS) {
      const value = news[flag];
      if (value !== undefined && value !== null && (storesAllFlags || value >= 0)) this[flag] = value;
    }
    if (news.nf) this.f = [...this.f.filter(({ id }) => !news.nf!.some(added => same(added.id, id))), ...news.nf];
    if (news.rf) this.removeFriend(news.rf);
    if (news.ra) this.a = this.a.filter(({ id }) => !news.ra!.some(removed => same(removed, id)));
  }

  isEmpty(list: PlayerList): boolean {
    return this.loaded.has(list) && !this[list].length;
  }

  removeFriend(id: number): void {
    this.f = this.f.filter(friend => !same(friend.id, id));
  }

  /** Whether the player has sent a friend request to this player. */
  isAddFriend(id: number): boolean {
    return this.sa.some(asked => same(asked, id));
  }

  /** Whether the friend has the player's gift of today. */
  isGiven(id: number): boolean {
    return this.s.some(given => same(given, id));
  }

  getGiftRed(): number {
    return this.hg;
  }

  getApplyRed(): number {
    return this.ha;
  }

  getGiveRed(): number {
    return this.hs;
  }

  getFriendRed(): boolean {
    return Boolean(this.hg || this.ha || this.hs);
  }

  /** Returns how many gifts were claimed today. */
  getGetGiftNum(): number {
    return Object.values(this.g).filter(Boolean).length;
  }

  getIsGetLimit(): boolean {
    return this.getGetGiftNum() >= Number(FriendConfig.getInitVale('getPowerMaxLimit'));
  }
}
