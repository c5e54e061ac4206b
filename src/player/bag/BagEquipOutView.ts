import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { ItemRenderer, type List, Rows } from '../../engine';
import { DialogView, Picks, withSkin } from '../../ui';
import { freeEquips } from './freeEquips';

const PREVIEW = 20721;

interface FilterOption {
  id: number;
  text: string;
  textColor: number;
}

export class EquipOutItemRenderer extends withSkin(ItemRenderer<FilterOption>, 'ChoseItemSKin') {
  protected override dataChanged(): void {
    const { text, textColor } = this.data;
    Object.assign(this.text, { text, textColor });
  }

  override getCurrentState(): string {
    return this.selected ? 'seleed' : 'unseleed';
  }
}

const TEXT_COLOUR = 0x6b5945;
const QUALITIES: [text: number, colour: number][] = [
  [3320, TEXT_COLOUR],
  [3321, 0x367607],
  [3322, 0x068392],
  [3323, 0x890b8a],
  [3324, 0xb64f01],
  [3325, 0xad1800],
];
const qualities = (): FilterOption[] =>
  QUALITIES.map(([text, textColor], index) => ({ id: index + 1, text: App.tr(text), textColor }));
/** There are as many stars as qualities. */
const stars = (): FilterOption[] =>
  QUALITIES.map((_, index) => ({ id: index + 1, text: App.tr(3326, index + 1), textColor: TEXT_COLOUR }));

/** Dialog that selects equipment to sell, by quality and stars. */
export class BagEquipOutView extends withSkin(DialogView, 'BagEquipOutSkin') {
  protected override readonly dialog = { shade: 'balck' };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tipTxt.text = App.tr(3327);
    this.xzpz.text = App.tr(3328);
    this.xzxj.text = App.tr(3329);
    this.eventBtn.label = App.tr(3330);
    this.pzList.rows = new Rows(qualities());
    this.xjList.rows = new Rows(stars());
    for (const list of [this.pzList, this.xjList]) list.renderer = EquipOutItemRenderer;
  }

  override open(): void {
    super.open();
    const picksIn = (list: List) => new Picks<FilterOption>(this.scope, list, { most: QUALITIES.length });
    const chosen = [picksIn(this.pzList), picksIn(this.xjList)];
    this.scope.tap(this.eventBtn, () => this.#preview(chosen));
  }

  /** Opens the preview, and clears the selection. */
  #preview(chosen: Picks<FilterOption>[]): void {
    const [qualities, stars] = chosen.map(({ entries }) => entries.map(({ id }) => id)) as [number[], number[]];
    if (!(qualities.length || stars.length) || !freeEquips(qualities, stars).length) {
      ui.toast(App.tr(3337));
      return;
    }
    App.ViewMgr.open(PREVIEW, qualities, stars);
    for (const picks of chosen) picks.clear();
  }
}
