import { ItemRenderer } from '../../../engine';
import { withSkin } from '../../../ui';
import type { BoardCell } from './Board';

/** One may step on it; one has been there; woods or walls; nobody knows yet. */
type Ground = 'open' | 'trodden' | 'wall' | 'hidden';

export interface TileCell extends BoardCell {
  ground: Ground;
  /** The picture of what lies or stands there. */
  thing?: string;
}

/** The plainest cell: ground of some land, and what is on it. A mode with another look takes another skin, or class. */
export const tileOf = (land: 'spring' | 'autumn' | 'desert' | 'snow' | 'dusk') =>
  class Tile extends withSkin(ItemRenderer<TileCell>, 'BoardTileSkin') {
    protected override dataChanged(): void {
      const { ground, thing } = this.data;
      this.ground.source = `cell_${land}_${ground}_png`;
      this.thing.visible = Boolean(thing);
      if (thing) this.thing.source = thing;
    }
  };
