import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { type Hero, readIds, type Worn } from '../../hero/Hero';
import { BoundaryConfig } from './BoundaryConfig';

export const BOUNDARY_SYSTEM = 57;
/** A bearer of the boundary needs more stars than this number. */
const STARS_TO_EXCEED = 10;
const SLOTS = 6;

export type Bearer = Pick<Hero, 'id' | 'tid' | 'sr' | 'lv'>;

export const isUnlocked = (): boolean => GameUtils.systemCanOpen(BOUNDARY_SYSTEM, false);
export const hasEnoughStars = (bearer?: Bearer | null): boolean => (bearer?.sr ?? 0) > STARS_TO_EXCEED;

const FIELDS = ['lv', 'dm', 'se', 'sa', 'pt', 'a', 'sp'] as const;

/** Changed fields of the boundary, and of generals (`hl`). */
export type BoundaryNews = Partial<Pick<BoundaryVo, (typeof FIELDS)[number]>> & { hl?: Partial<Hero>[] };

/** State of the boundary, as the server sends it. */
export class BoundaryVo {
  /** The shared level. */
  lv = 0;
  /** The bearers by slot. */
  dm: Record<number, Bearer | null> = {};
  /** Slot of the bearer whose equipment is shared. `v` has its quality (`k`) and a value to show (`v`). */
  se?: { k: number; v: { k: number; v: number } };
  /** Slot of the bearer whose artifact level is shared, and that level. */
  sa?: { k: number; v: number };
  /** The shared equipment. */
  pt?: Worn;
  /** Whether the player has activated the boundary. */
  a?: boolean | number;
  /** The shared degree of awakening. All awakened generals have the talents up to it. */
  sp?: number;

  constructor(news: BoundaryNews) {
    this.updateActData(news);
  }

  updateActData(news: BoundaryNews): void {
    const changed = FIELDS.filter(key => news[key] !== undefined && news[key] !== null);
    Object.assign(this, Object.fromEntries(changed.map(key => [key, news[key]])));
    readIds(this.bearers);
    if (!isUnlocked() || !this.a || !this.se?.k) this.pt = undefined;
    if (news.hl) App.UserData.hero.shareLvInfo(news.hl);
  }

  get bearers(): Bearer[] {
    return Object.values(this.dm).filter(bearer => bearer !== null);
  }

  /** Whether all slots have a bearer with enough stars. */
  get complete(): boolean {
    const slots = Object.values(this.dm);
    return slots.length >= SLOTS && slots.every(hasEnoughStars);
  }

  /** Returns by how many levels the bearers raise the limit of all generals. */
  canAddLv(): number {
    return isUnlocked() ? BoundaryConfig.setting('gradeUp') * this.bearers.filter(hasEnoughStars).length : 0;
  }

  isInBoundary(hero: number): boolean {
    return isUnlocked() && Boolean(this.a) && this.bearers.some(({ id }) => id === hero);
  }

  getShareArtifactLv(): BoundaryVo['sa'] {
    return isUnlocked() && this.sa && this.sa.k > 0 ? this.sa : undefined;
  }
}
