import { GameData } from '../../core/GameData';
import { Scope } from '../../core/scope';
import { classes, ItemRenderer, UIEvent } from '../../engine';
import { ItemConfig, withSkin } from '../../ui';

/** A price: a text, the picture of the currency, and the amount. */
export class CostLabelItemRenderer extends withSkin(
  ItemRenderer<{ head?: string; costid: number; costNum: number | string }>,
  'CostLabelSkin',
) {
  protected override dataChanged(): void {
    const { head, costid, costNum } = this.data;
    if (head !== undefined) this.txt1.text = head;
    this.coinx1.source = ItemConfig.getItemIcon(costid);
    this.txt2.text = String(costNum);
  }
}

interface HeadData {
  /** Id of the portrait; without one the place stays empty. */
  id?: number | string;
  scale?: number;
  /** Whether an animated portrait moves: 1 (the default) for yes. */
  isEff?: number;
}

const MIDDLE = 50;

/** A player's portrait, which may be animated. */
export class CommHeadItemRenderer extends withSkin(ItemRenderer<HeadData>, 'CommHeadItemRendererSkin') {
  readonly #scope = new Scope();

  constructor() {
    super();
    this.on(UIEvent.REMOVED, () => this.#scope.clear(), this);
  }

  protected override dataChanged(): void {
    const { id = '', scale = 1, isEff = 1 } = this.data;
    const { icon = '', eff = '' } = GameData.config['avatar_icon']?.[id] ?? {};
    const moves = Boolean(eff) && isEff === 1;
    this.scale = scale;
    this.#scope.clear();
    this.head.source = icon;
    this.head.visible = !moves;
    if (moves) this.#scope.clip(this.gp, eff, { x: MIDDLE, y: MIDDLE });
  }
}

classes.add({ CostLabelItemRenderer, CommHeadItemRenderer });
