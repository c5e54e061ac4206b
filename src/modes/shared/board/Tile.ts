import { ItemRenderer } from '../../../engine';
import { withSkin } from '../../../ui';
import type { BoardCell } from './Board';

/** Ground of a cell: walkable, already visited, blocked by woods or walls, or not yet explored. */
type Ground = 'open' | 'trodden' | 'wall' | 'hidden';

export interface TileCell extends BoardCell {
  ground: Ground;
  /** Picture of the object on the cell. */
  thing?: string;
}

/** Returns a simple cell class: the ground of a landscape with an object. Other looks need their own skin or class. */
export const tileOf = (land: 'spring' | 'autumn' | 'desert' | 'snow' | 'dusk') =>
  class Tile extends withSkin(ItemRenderer<TileCell>, 'BoardTileSkin') {
    protected override dataChanged(): void {
      const { ground, thing } = this.data;
      this.ground.source = `cell_${land}_${ground}_png`;
      this.thing.visible = Boolean(thing);
      if (thing) this.thing.source = thing;
    }
  };
