import { animate, ColorUtils, type IconData, type Key, Row, withSkin } from '../../ui';

export interface DrawnCell {
  item: IconData;
  isEff: boolean;
}

const SPARKLE = 'wjtx_mc_beig';
const SPARKLE_DELAY_MS = 830;

/** Animation of a turning card. The back covers the front until the card has turned. */
const TURN: [ms: number, scale: [number, number], front: number, back: number][] = [
  [0, [-1, 1.3], 0.3, 1],
  [30, [-1.5, 2], 0.42, 1],
  [110, [-0.04, 1.97], 0.88, 1],
  [30, [0.3, 0.8], 1, 0.67],
  [30, [0.7, 0.7], 1, 0.33],
  [80, [1.03, 1.03], 1, 0],
  [50, [1, 1], 1, 0],
];
export const TURN_MS = TURN.reduce((all, [ms]) => all + ms, 0);
const FRONT = TURN.map(([ms, scale, alpha]): Key => [ms, scale, alpha]);
const BACK = TURN.map(([ms, scale, , alpha]): Key => [ms, scale, alpha]);

/** Delay and animations of the lights, which have the colour of the item's quality. */
const LIGHT_DELAY_MS = 200;
const GLARE: Key[] = [
  [0, 2, 0],
  [110, 2, 0.6],
  [420, 2, 0],
];
const INNER_RING: Key[] = [
  [0, 0.23, 0.3],
  [110, 1, 0.2],
  [190, 1.25, 0],
];
const OUTER_RING: Key[] = [
  [0, 0.23, 0.8],
  [200, 1, 0.5],
  [310, 1.25, 0],
];

/** A drawn item. */
export class ObtainGoodsItemRenderer extends withSkin(Row<DrawnCell>, 'ObtainGoodsItemRendererSkin') {
  protected draw({ item, isEff }: DrawnCell): void {
    // `bg` is the icon of the item, and `imgGuShu` the back of its card.
    this.bg.data = item;
    const tint = ColorUtils.getHexFlyColorByQuality(item.itemData.quality);
    for (const light of [this.imgGuShu, this.imgZheGuang, this.imgGuanQuan, this.imgGuanQuan0]) light.tint = tint;
    animate(this.scope, this.bg, FRONT);
    animate(this.scope, this.imgGuShu, BACK);
    const delayed = { delay: LIGHT_DELAY_MS };
    for (const light of [this.imgZheGuang, this.imgGuanQuan, this.imgGuanQuan0]) light.alpha = 0;
    animate(this.scope, this.imgZheGuang, GLARE, delayed);
    animate(this.scope, this.imgGuanQuan, INNER_RING, delayed);
    animate(this.scope, this.imgGuanQuan0, OUTER_RING, delayed);
    if (isEff) this.scope.after(SPARKLE_DELAY_MS, () => this.scope.clip(this.group, SPARKLE, { x: 54, y: 54 }));
  }
}
