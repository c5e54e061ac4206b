import { pairs } from '../../core/kv';
import { ItemConfig, Row, withSkin } from '../../ui';
import type { BoardCell } from '../shared/board/Board';
import { BoardWalker } from '../shared/board/Walker';

/** Something that stands in the maze, on the cell of its name. */
export interface Marker extends BoardCell {
  icon: string;
  /** Items that it brings, of which the first two are shown. */
  reward?: string;
  isGuard?: boolean;
  /** The light in which it stands. */
  light?: string;
}

/** So far from the corner of their group are the middles of lights. */
const LIGHT = 37;

/** A box, guards, or the way out. */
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
    if (light) this.scope.clip(this.effGp, light, { x: LIGHT, y: LIGHT });
  }
}

/** The player. */
export class SurvivalCeilIcon extends withSkin(BoardWalker, 'SurvivalCeilIconSkin') {}
