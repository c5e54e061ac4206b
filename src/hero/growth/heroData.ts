import { App } from '../../core/App';
import type { RowOf } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import { HeroConfig } from '../HeroConfig';
import { Attrib, HeroConst } from '../HeroConst';

/** Known data of another player's general. */
export interface KnownData {
  tid?: number;
  /** Level, star and rank. */
  lv?: number;
  sr?: number;
  sg?: number;
  power?: number;
  /** Attribute values by id. */
  atrHv?: Record<number, number>;
}

/** Data of any general that the screens of details show. */
export interface HeroData {
  tid: number;
  /** Level, star and rank. */
  lv: number;
  sr: number;
  sg: number;
  power: number;
  /** Attribute values by id. */
  values: Record<number, number>;
}

/** Returns a general of the gallery, with the attributes that the tables give for his star, level and rank. */
function fromGallery({ heroid: tid, star: sr, level: lv, rank: sg }: RowOf<'hero_graphic'>): HeroData {
  const all = HeroConfig.getIllustratedAttribute(tid, sr, lv, sg) ?? [];
  const power = HeroConfig.getIllustratedPower(tid, sr, lv, sg);
  return { tid, lv, sr, sg, power, values: valuesOf(GameUtils.getAttr4v(all), all) };
}

const valuesOf = (...lists: (readonly KV[])[]): Record<number, number> => GameUtils.kv2map(lists.flat());

/** Returns a general's data. The screen's mode decides whether `id` is that of a gallery entry, a type or a general. */
export function heroDataOf(mode: number, id: number, known: KnownData = {}): HeroData {
  const { tid = 0, lv = 1, sr = 1, sg = 0, power = 0, atrHv = {} } = known;
  if (mode === HeroConst.Illustrated) return fromGallery(HeroConfig.hero_graphic[id]!);
  if (mode === HeroConst.HeroShow) return fromGallery(HeroConfig.getHeroG(id, HeroConfig.hero_base[id]?.star ?? 0)!);
  const { hero: model } = App.UserData;
  const hero = mode === HeroConst.Details ? model.get(id) : undefined;
  if (!hero) return { tid, lv, sr, sg, power, values: atrHv };
  const { fenv } = model.heroVo.get(id);
  const values = valuesOf(fenv._4v, fenv.attribute);
  return { tid: hero.tid, lv: hero.lv, sr: hero.sr, sg: hero.sg, power: fenv.allPower, values };
}

const { ATK, ATK_ADD, HP, HP_ADD, PHY_DEF, PHY_DEF_ADD, MAG_DEF, MAG_DEF_ADD } = Attrib;

/** Ids of the attributes on the screens of details, in the displayed order. */
export const NORMAL_ATTRIBUTES = [ATK, ATK_ADD, HP, HP_ADD, PHY_DEF, PHY_DEF_ADD, MAG_DEF, MAG_DEF_ADD];
export const SPECIAL_ATTRIBUTES = Array.from({ length: 10 }, (_, step) => Attrib.CRIT_RATIO + step);

export const pairsOf = (ids: readonly number[], values: Record<number, number>): KV[] =>
  ids.map(k => ({ k, v: values[k] ?? 0 }));
