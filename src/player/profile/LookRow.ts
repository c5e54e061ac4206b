import type { CommHeadItemRenderer } from '../../common/items/widgets';
import { App } from '../../core/App';
import type { Group, Image, Label } from '../../engine';
import { attributes, ItemConfig, Row, UIUtils } from '../../ui';
import { SetUtils } from '../SetUtils';
import { AvatarEditType, type Look } from './appearance';

const HEAD_SCALE = 0.87;
const PERMANENT = -1;

/** Row of an appearance. Skins differ by type, and so do the parts that they have. */
export class LookRow extends Row<Look> {
  declare readonly gpImg: Group;
  declare readonly use: Image;
  declare readonly select: Image;
  declare readonly bg?: Image;
  declare readonly head?: Image;
  declare readonly headItem?: CommHeadItemRenderer;
  declare readonly attack?: Label;
  declare readonly time?: Label;

  protected draw({ id, icon, quality = 0, use, select, grey, attack }: Look): void {
    this.use.visible = use;
    this.select.visible = select;
    UIUtils.setGrayFilter(this.gpImg, grey);
    if (this.bg) this.bg.source = ItemConfig.getQualityImage(quality);
    if (this.head) this.head.source = icon;
    if (this.headItem) this.headItem.data = { id, scale: HEAD_SCALE, isEff: Number(!grey) };
    if (this.attack) this.attack.text = bonus(attack);
    if (this.time) this.#countDown(this.time);
  }

  #countDown(label: Label): void {
    const { type, time } = this.data;
    const show = () => {
      const isOver = time !== PERMANENT && time <= App.UserData.avatar.getLeadTime();
      // Text 1286 says that the player lacks the appearance (`time` is 0). Expired titles show it too, but expired chat
      // frames show a remaining time of 0 until the server removes them.
      if (isOver && (!time || type === AvatarEditType.HEADTITLE)) label.text = App.tr(1286);
      else SetUtils.judeTime(label, time, App.tr(1250));
      if (isOver) ticks.clear();
    };
    const ticks = this.scope.child();
    if (time !== PERMANENT) ticks.every(1000, show, label);
    show();
  }
}

/** Returns the text about what a title adds to the player's generals. */
function bonus(attribute?: string): string {
  return attributes(attribute, { percentLength: 0 })
    .map(({ name, text }) => App.tr(1269, name, text))
    .join('\n');
}
