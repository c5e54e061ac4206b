import { App } from '../../core/App';
import type { Scope } from '../../core/scope';
import { classes, type Group, type Image, type Label, type Rect } from '../../engine';
import { Row } from '../row';
import { StringUtils } from '../text/StringUtils';
import { ItemConfig } from './ItemConfig';
import type { IconData, ItemIconView } from './ItemIconView';

export interface ChoiceData extends IconData {
  /** Despite the name, whether the cell can be selected; it need not be. A selected cell is shaded. */
  requireSelection?: boolean;
  /** Text for the only general who can use the item. */
  exclusiveName?: string;
  /** Set if the item is shown as content of a box. */
  isBox?: number;
  /** Whether to mark the item because it can gain a star. */
  isStarUp?: boolean;
  /** For stacks: how many pieces are selected, and how many there are. */
  selCount?: number;
  allCount?: number;
}

const PULSE_MS = 750;
const SMALL_SCALE = 0.9;
const LARGE_SCALE = 1.05;

/** Pulses the mark and the glow of an item that can gain a star. */
export function pulseStars(scope: Scope, mark?: Image, glow?: Image): void {
  for (const [star, dim, bright] of [[mark, 1, 1] as const, [glow, 0, 0.5] as const]) {
    if (!star) continue;
    Object.assign(star, { scale: SMALL_SCALE, alpha: dim });
    scope
      .tween(star, { loop: true })
      .to({ scale: LARGE_SCALE, alpha: bright }, PULSE_MS, 'sineInOut')
      .to({ scale: SMALL_SCALE, alpha: dim }, PULSE_MS, 'sineInOut');
  }
}

/** An item that can be selected. The first tap selects it, the next one shows its details. */
export class SelectItemIconView<T extends ChoiceData = ChoiceData> extends Row<T> {
  declare icon: ItemIconView;
  /** Covers the icon, so that the first tap doesn't reach it. */
  declare sele: Rect;
  declare labName?: Label;
  declare starUp?: Image;
  declare starUp1?: Image;
  declare grpCount?: Group;
  declare labCount?: Label;

  constructor(skin = 'SelectItemIconSkin') {
    super();
    this.skinName = skin;
  }

  protected draw(data: T): void {
    this.icon.data = data;
    this.#shade();
    if (this.labName) {
      this.labName.visible = data.exclusiveName !== undefined;
      this.labName.text = data.exclusiveName ?? '';
    }
    this.#drawStars();
    this.#drawCount();
  }

  override invalidateState(): void {
    super.invalidateState();
    if (this.data) this.#shade();
  }

  override getCurrentState(): string {
    return this.data?.requireSelection ? super.getCurrentState() : 'up';
  }

  #shade(): void {
    const { requireSelection } = this.data;
    if (requireSelection) this.icon.comp?.setPicked(this.selected || Boolean(this.data.isGet));
    this.sele.touchEnabled = Boolean(requireSelection && !this.selected);
  }

  #drawStars(): void {
    const on = Boolean(this.data.isStarUp);
    for (const star of [this.starUp, this.starUp1]) if (star) star.visible = on;
    if (on) pulseStars(this.scope, this.starUp, this.starUp1);
  }

  #drawCount(): void {
    const { allCount = 0, selCount = 0 } = this.data;
    if (!this.grpCount || !this.labCount) return;
    this.grpCount.visible = allCount >= 1;
    this.labCount.text = [selCount, allCount].map(count => StringUtils.getResourcesStr(count)).join('/');
  }
}

/** A selectable artifact with the general it belongs to. */
export class SelectSQItemIconView extends SelectItemIconView {
  declare zhuanshu: Label;

  constructor() {
    super('SelectSQItemIconSkin');
  }

  protected override draw(data: ChoiceData): void {
    super.draw(data);
    this.zhuanshu.text = data.itemData.hero ? App.tr(10801, ItemConfig.getItemName(data.itemData.hero)) : '';
  }
}

classes.add({ SelectItemIconView, SelectSQItemIconView });
