import { App } from '../../core/App';
import { screen } from '../../core/screen';
import { BaseUiView } from '../../core/views/BaseUiView';
import { ItemRenderer, type ItemTap, type Label, type List, Rows, TileLayout, UIEvent } from '../../engine';
import { HeroProxy } from '../../hero/HeroProxy';
import type { BagEquipOutSkin, BagEquipSoldSkin, EquipOutYLSkin } from '../../skins.gen';
import {
  ColorUtils,
  CommonListBase,
  type IconData,
  ItemConfig,
  ItemIconView,
  type ItemRow,
  pairs,
  StringUtils,
} from '../../ui';
import { BagProxy } from './BagProxy';

const PREVIEW = 20721;
const COIN = ItemConfig.resourceIds.coin;

/** Equipment that nobody wears, of these qualities and stars; an empty list means any. */
export function freeEquips(qualities: readonly number[], stars: readonly number[]): { row: ItemRow; count: number }[] {
  const among = (list: readonly number[], value: unknown) => !list.length || list.includes(Number(value));
  return Object.values(App.UserData.hero.es_).flatMap(({ i, c }) => {
    const row = ItemConfig.getItemData(i);
    const fits = row && c > 0 && among(qualities, row.quality) && among(stars, row['star']);
    return fits ? [{ row, count: c }] : [];
  });
}

/** What so many pieces bring in coins. */
export const coinsFor = (equips: readonly { row: ItemRow; count: number }[]): number =>
  equips
    .flatMap(({ row, count }) => pairs(row['price']).map(({ k, v }) => (k === COIN ? v * count : 0)))
    .reduce((sum, coins) => sum + coins, 0);

// ---- what to sell ----------------------------------------------------------------------------------------------------

interface Choice {
  id: number;
  text: string;
  textColor: number;
  sele: boolean;
}

export class EquipOutItemRenderer extends ItemRenderer<Choice> {
  declare text: Label;

  constructor() {
    super();
    this.skinName = 'ChoseItemSKin';
  }

  protected override dataChanged(): void {
    const { text, textColor, sele } = this.data;
    Object.assign(this.text, { text, textColor });
    this.currentState = sele ? 'seleed' : 'unseleed';
  }
}

const INK = 0x6b5945;
const QUALITIES: [text: number, colour: number][] = [
  [3320, INK],
  [3321, 0x367607],
  [3322, 0x068392],
  [3323, 0x890b8a],
  [3324, 0xb64f01],
  [3325, 0xad1800],
];

/** Chooses the qualities and stars of what shall go. */
export class BagEquipOutView extends BaseUiView {
  constructor() {
    super();
    this.skinName = 'BagEquipOutSkin';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tipTxt.text = App.tr(3327);
    this.xzpz.text = App.tr(3328);
    this.xzxj.text = App.tr(3329);
    this.eventBtn.label = App.tr(3330);
    for (const list of this.#lists) Object.assign(list, { renderer: EquipOutItemRenderer, selectable: false });
  }

  get #lists(): List[] {
    return [this.pzList, this.xjList];
  }

  override open(): void {
    super.open();
    this.#clear();
    for (const part of [this.closeBtn, this.backBtn, this.balck]) this.scope.tap(part, this.closeSelf, this);
    for (const list of this.#lists) this.scope.listen(list, UIEvent.ITEM_TAP, this.#toggle, list);
    this.scope.tap(this.eventBtn, this.#preview, this);
  }

  #chosen: number[][] = [[], []];

  #clear(): void {
    this.#chosen = [[], []];
    this.pzList.rows = new Rows(
      QUALITIES.map(([text, textColor], index) => ({ id: index + 1, text: App.tr(text), textColor, sele: false })),
    );
    this.xjList.rows = new Rows(
      QUALITIES.map((_, index) => ({ id: index + 1, text: App.tr(3326, index + 1), textColor: INK, sele: false })),
    );
  }

  #toggle = ({ data, currentTarget }: { data?: ItemTap<Choice>; currentTarget: unknown }): void => {
    const index = currentTarget === this.pzList ? 0 : 1;
    const { item } = data!;
    const chosen = this.#chosen[index]!;
    this.#chosen[index] = item.sele ? chosen.filter(id => id !== item.id) : [...chosen, item.id];
    item.sele = !item.sele;
    this.#lists[index]!.rows.itemUpdated(item);
  };

  /** The preview gets lists of its own: these here are emptied for the next choice. */
  #preview(): void {
    const [qualities, stars] = this.#chosen as [number[], number[]];
    if (!(qualities.length || stars.length) || !freeEquips(qualities, stars).length) {
      screen.toast(App.tr(3337));
      return;
    }
    App.ViewMgr.open(PREVIEW, qualities, stars);
    this.#clear();
  }
}

export interface BagEquipOutView extends BagEquipOutSkin {}

// ---- what will go ----------------------------------------------------------------------------------------------------

export class EquipOutYLView extends BaseUiView {
  #grid?: CommonListBase<IconData>;

  constructor() {
    super();
    this.skinName = 'EquipOutYLSkin';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tipTxt.text = App.tr(3333);
    this.qxBtn.label = App.tr(5122);
    this.qdBtn.label = App.tr(5121);
    this.geiIcon.source = ItemConfig.getItemIcon(COIN);
  }

  override open(qualities: number[], stars: number[]): void {
    super.open();
    for (const part of [this.closeBtn, this.backBtn, this.black, this.qxBtn])
      this.scope.tap(part, this.closeSelf, this);
    this.scope.tap(this.qdBtn, () => BagProxy.inst().sellEquips(qualities.join(), stars.join()));
    const equips = freeEquips(qualities, stars);
    this.text.text = App.tr(3334, StringUtils.getResourcesStr(coinsFor(equips)));
    this.#grid ??= this.#makeGrid();
    this.#grid.open();
    this.#grid.refreshList(equips.map(({ row, count }) => ({ itemData: row, count, scale: 0.8 })));
  }

  #makeGrid(): CommonListBase<IconData> {
    const { width, height } = this.scro;
    const layout = Object.assign(new TileLayout(), { horizontalGap: 12, verticalGap: 12 });
    const grid = new CommonListBase<IconData>({
      render: ItemIconView,
      layout,
      tileDist: 1,
      canScroller: true,
      width,
      height,
    });
    this.scro.addChild(grid);
    return grid;
  }

  override close(): void {
    this.#grid?.close();
    super.close();
  }
}

export interface EquipOutYLView extends EquipOutYLSkin {}

// ---- some of one kind --------------------------------------------------------------------------------------------------

export class BagEquipSoldView extends BaseUiView {
  #row!: ItemRow;
  #free = 0;

  constructor() {
    super();
    this.skinName = 'BagEquipSoldSkin';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.dlg.title = App.tr(7917);
    this.shuliang.text = App.tr(7918);
    this.useBtn.label = App.tr(1566);
  }

  override open(row: ItemRow, free: number): void {
    super.open();
    this.#row = row;
    this.#free = free;
    this.dlg.open();
    this.scope.add(() => this.dlg.close());
    this.scope.listen(this.dlg, UIEvent.CLOSE, this.closeSelf, this);
    this.slider.miniNum = 0;
    this.slider.maxiNum = free;
    this.slider.openListener();
    this.scope.add(() => this.slider.removeListener());
    this.slider.setSliderChangeHandler(this.#refresh, this);
    this.scope.tap(this.jia, () => this.#step(1));
    this.scope.tap(this.jian, () => this.#step(-1));
    this.scope.tap(this.useBtn, this.#sell, this);
    this.itemicon.data = { itemData: row, isBottom: false, popItemTips: false, count: free };
    ColorUtils.setTextColorByQuality(this.itemName, row.name, row.quality || 1);
    this.intro.textFlow = App.tr3(row['desc'] ?? '');
    this.slider.sliderValue = Math.min(1, free);
  }

  get #amount(): number {
    return Math.round(this.slider.sliderValue);
  }

  get #price() {
    const { k, v } = pairs(this.#row['price'])[0]!;
    return { k, v: v * this.#amount };
  }

  #refresh(): void {
    const { k, v } = this.#price;
    this.num.text = String(this.#amount);
    this.costnum.text = StringUtils.getResourcesStr(v);
    this.costicon.source = ItemConfig.getItemIcon(k);
  }

  #step(by: number): void {
    const next = this.#amount + by;
    if (next >= 0 && next <= this.#free) this.slider.sliderValue = next;
  }

  #sell(): void {
    if (!this.#amount) {
      screen.toast(App.tr(7919));
      return;
    }
    const { k, v } = this.#price;
    const sell = async () => {
      if (await HeroProxy.inst().equipSold(this.#row.id, this.#amount)) this.closeSelf();
    };
    App.EventMgr.event('SHOW_CommonTipsForm', {
      str: App.tr(3335, v, ItemConfig.getItemName(k)),
      callback: sell,
      obj: this,
    });
  }

  override hasShade(): boolean {
    return true;
  }

  override setShadeVisible(visible: boolean): void {
    this.dlg.rectBg.visible = visible;
  }
}

export interface BagEquipSoldView extends BagEquipSoldSkin {}
