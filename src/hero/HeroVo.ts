import { App } from '../core/App';
import { BaseVo } from '../core/base';
import { GameUtils } from '../core/GameUtils';
import { Log } from '../core/Log';
import type { Hero } from './Hero';
import type { HeroRow } from './HeroConfig';
import { HeroConfig } from './HeroConfig';
import type { HeroModel } from './HeroModel';
import { gains, type Strength, strengthOf } from './power';

const NOBODY: Strength = { attribute: [], _4v: GameUtils.getAttr4v([]), allPower: 0 };

/** Attributes and combat power of the player's generals, cached until a change. */
export class HeroVo extends BaseVo<Hero> {
  /** Strength of each general before the changes that have not been shown yet. */
  changing = new Map<number, Strength>();

  constructor(readonly model: HeroModel) {
    super();
  }

  /** Selects a general, so that the other members describe him. If he is not in the roster, all values are empty. */
  get(id: number | string | undefined): this {
    const hero = this.model.get(id);
    if (hero) return this.set(hero.id, hero);
    Log.trace('异常不存在的武将id:', id);
    return this.clear();
  }

  /** Attributes and combat power of the selected general. */
  override get fenv(): Strength {
    return (super.fenv as Strength | undefined) ?? NOBODY;
  }

  getAllPower(): number {
    return this.fenv.allPower;
  }

  getInf(): HeroRow | undefined {
    return this.data && HeroConfig.hero_base[this.data.tid];
  }

  override update(): boolean {
    const hero = this.data!;
    const { model, changing } = this;
    const cached = this._fenv as Strength;
    if (cached.attribute && !changing.has(hero.id)) changing.set(hero.id, { ...cached });
    const after = strengthOf(hero, model, model.inShow(hero.id) ? model.lineUpBonus : undefined);
    Object.assign(cached, after);
    const old = changing.get(hero.id);
    if (old) App.CtrlMgr.getCtrl(10011)?.attributeChanged(gains(old, after));
    return true;
  }
}
