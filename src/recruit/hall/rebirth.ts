import { App } from '../../core/App';
import { type KV, pairs } from '../../core/kv';
import { HeroConfig, type HeroRow } from '../../hero/HeroConfig';
import { HeroConst } from '../../hero/HeroConst';
import { HeroUtils, type MaterialPick } from '../../hero/HeroUtils';

interface Price {
  /** Always paid. */
  consume: string;
  /** Paid besides for a general of another country. */
  extra: string;
  order: string;
}

const priceOf = (star: number): Price => HeroConfig.hero_reincarnation[star]!;

/** The two items that rebirths take. */
export function rebirthItems(): number[] {
  const { consume, extra } = Object.values(HeroConfig.hero_reincarnation)[0] as Price;
  return [consume, extra].flatMap(price => pairs(price).map(({ k }) => k));
}

/** How many copies of the new general a rebirth takes, and at which star. */
export function materialOf(star: number): { star: number; count: number } {
  const { k, v } = pairs(priceOf(star).order)[0]!;
  return { star: k, count: v };
}

export function costOf(star: number, before: HeroRow, after: HeroRow): KV[] {
  const { consume, extra } = priceOf(star);
  return pairs(before.country === after.country ? consume : `${consume};${extra}`);
}

/** The general behind a place in the gallery. */
export const targetOf = (place: number): HeroRow => HeroConfig.hero_base[HeroConfig.hero_graphic[place]!.heroid]!;

/** Copies that could be given, the free ones first. */
export function copiesFor(oldId: number, newId: number): MaterialPick[] {
  const old = App.UserData.hero.get(oldId);
  if (!old) return [];
  const { id: heroid } = targetOf(newId);
  const { star } = materialOf(old.sr);
  return HeroUtils.getHeroStarSelectList({ heroid, star }, [oldId], HeroConst.Equals, heroid, star);
}
