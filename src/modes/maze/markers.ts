import { pairs } from '../../core/kv';
import { ItemConfig, Row, withSkin } from '../../ui';
import type { BoardCell } from '../shared/board/Board';
import { BoardWalker } from '../shared/board/Walker';

/** An object in the maze. Its name is that of its cell. */
export interface Marker extends BoardCell {
  icon: string;
  /** Rewards, of which the first two are shown. */
  reward?: string;
  isGuard?: boolean;
  /** Effect around the object. */
  light?: string;
}

/** Distance of an effect's centre from the corner of its group. */
const EFFECT_CENTRE = 37;

/** A box, guards, or the exit. */
export class SurvivalCeilAward extends withSkin(Row<Marker>, 'SurvivalCeilAwardSkin') {
  get pos(): string {
    return this.data.name;
  }

  protected draw({ icon, reward = '', isGuard = false, light }: Marker): void {
    this.icon.source = icon;
    this.zhenzhao.visible = isGuard;
    const gains = pairs(reward).filter(({ k }) => ItemConfig.getItemData(k));
    const places = [
      [this.it1Gp, this.it1bg, this.it1],
      [this.it2Gp, this.it2bg, this.it2],
    ] as const;
    this.gp.visible = gains.length > 0;
    for (const [index, [group, frame, picture]] of places.entries()) {
      const item = ItemConfig.getItemData(gains[index]?.k ?? 0);
      group.visible = group.includeInLayout = Boolean(item);
      if (!item) continue;
      frame.source = ItemConfig.getQualityImage(item.quality);
      picture.source = ItemConfig.getItemIcon(item.id);
    }
    if (light) this.scope.clip(this.effGp, light, { x: EFFECT_CENTRE, y: EFFECT_CENTRE });
  }
}

/** The player. */
export class SurvivalCeilIcon extends withSkin(BoardWalker, 'SurvivalCeilIconSkin') {}
