import { App } from '../../core/App';
import { type KV, pairs } from '../../core/kv';
import { HeroConfig, type HeroRow } from '../../hero/HeroConfig';
import { HeroConst } from '../../hero/HeroConst';
import { HeroUtils, type MaterialPick } from '../../hero/HeroUtils';

interface Price {
  /** Items that every reincarnation costs. */
  consume: string;
  /** Additional items if the new general is from another country. */
  extra: string;
  /** Star and number of the copies of the new general that are consumed, as "star:number". */
  order: string;
}

const priceOf = (star: number): Price => HeroConfig.hero_reincarnation[star]!;

/** Returns the ids of the two items that reincarnations cost. */
export function rebirthItems(): number[] {
  const { consume, extra } = Object.values(HeroConfig.hero_reincarnation)[0] as Price;
  return [consume, extra].flatMap(price => pairs(price).map(({ k }) => k));
}

/** Returns the number and star of the copies that a reincarnation consumes. */
export function materialOf(star: number): { star: number; count: number } {
  const { k, v } = pairs(priceOf(star).order)[0]!;
  return { star: k, count: v };
}

/** Returns the items that the reincarnation of a general with this star costs. Another country costs more. */
export function costOf(star: number, before: HeroRow, after: HeroRow): KV[] {
  const { consume, extra } = priceOf(star);
  return pairs(before.country === after.country ? consume : `${consume};${extra}`);
}

/** Returns the general of a gallery entry. */
export const targetOf = (galleryId: number): HeroRow =>
  HeroConfig.hero_base[HeroConfig.hero_graphic[galleryId]!.heroid]!;

/** Returns the copies that can be consumed, free ones first. */
export function copiesFor(oldId: number, galleryId: number): MaterialPick[] {
  const old = App.UserData.hero.get(oldId);
  if (!old) return [];
  const { id: heroid } = targetOf(galleryId);
  const { star } = materialOf(old.sr);
  return HeroUtils.getHeroStarSelectList({ heroid, star }, [oldId], HeroConst.Equals, heroid, star);
}
