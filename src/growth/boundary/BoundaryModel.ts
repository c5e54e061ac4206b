import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { HeroConfig } from '../../hero/HeroConfig';
import { ItemConfig } from '../../ui';
import { BoundaryConfig } from './BoundaryConfig';
import { BoundaryConst } from './BoundaryConst';
import { type BoundaryNews, BoundaryVo } from './BoundaryVo';

/** Message type of the activation. */
export const ACTIVATE = 6002;
/** How many levels above `boundaryLv`, where the boundary begins, are available without additional stars. */
const BASE_LEVELS = 30;

/** Model of the boundary: a level that all generals share. It depends on the stars of six generals, the bearers. */
export class BoundaryModel extends BaseModel {
  data?: BoundaryVo;

  updateByServer(news: BoundaryNews, message: number): void {
    if (this.data) this.data.updateActData(news);
    else this.data = new BoundaryVo(news);
    this.notify(message);
  }

  notify(message: number): void {
    App.EventMgr.event(BoundaryConst.BOUNDARY_UPDATE);
    if (message === ACTIVATE) App.EventMgr.event(BoundaryConst.BOUNDARY_ACTIVATE);
  }

  /** Returns the highest shared level. Each star that a bearer has gained after his awakening raises the limit. */
  getMaxLevel(): number {
    const extraStars = (this.data?.bearers ?? []).map(({ sr }) => Math.max(0, sr - HeroConfig.wakeStar));
    const stars = extraStars.reduce((sum, count) => sum + count, 0);
    return BoundaryConfig.setting('boundaryLv') + BASE_LEVELS + BoundaryConfig.setting('added') * stars;
  }

  /** Costs of the next level, or `undefined` at the highest one. */
  get costs() {
    const level = this.data?.lv ?? 0;
    return level < this.getMaxLevel() ? BoundaryConfig.costs(level) : undefined;
  }

  getRed(): boolean {
    if (!this.data) return false;
    const { a: isActivated, complete } = this.data;
    if (!isActivated) return complete;
    return this.costs?.every(({ k, v }) => ItemConfig.getItemCount(k) >= v) ?? false;
  }
}
