import { ask } from '../../common';
import { rollText } from '../../common/items/contents';
import { closeOnceSpent } from '../../common/items/spent';
import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { type KV, pairs } from '../../core/kv';
import { HORN_SYSTEM } from '../../core/systems';
import { ui } from '../../core/ui';
import { HORN_WINDOW } from '../../core/views/screens';
import { Rows, type TileLayout, UIEvent } from '../../engine';
import {
  Amount,
  type ChoiceData,
  COUNTRY_TABS,
  DISMISSAL_JUMP,
  DialogView,
  DropConfig,
  fourSteps,
  HeroTab1ItemRenderer,
  ItemConfig,
  type ItemRow,
  JumpUtils,
  SelectItemIconView,
  SelectSQItemIconView,
  withSkin,
} from '../../ui';
import { SHARDS } from './BagConfig';
import { BagProxy } from './BagProxy';

/** Values of `effecttype` for the items that are used here. */
const MERGE = 1;
const CHOOSE = 2;
const CHOOSE_BY_COUNTRY = 5;
const HORN = 6;

/** Item types. */
const HERO = 2;
const ARTIFACT = 5;
const SOUL = 6;

/** Value of `roll` for items whose content the player chooses. */
const ROLL_CHOICE = 2;

const COLUMNS = 4;
const CELL = 108;
/** Gaps between rows. The one for artifacts is smaller, because their cells also name a general. */
const ROW_GAP = 15;
const ARTIFACT_GAP = 3;
/** Height of the window with at least ten entries. */
const FULL_HEIGHT = 939;
/** With fewer entries: by how much the window would be lower without any, and how much each row of entries adds. */
const SPARE_HEIGHT = { list: [532, 155], country: [462, 140] } as const;

/** A possible result, with its index in the table, by which the server identifies the choice. */
type Entry = ChoiceData & { place: number };

/** Dialog for an item that turns into others. Shows the results, the amount to use, and the choice if there is one. */
export class BagBoxsMsgView extends withSkin(DialogView, 'BagBoxsMsgSkin') {
  protected override readonly dialog = { title: 3307 };
  #row!: ItemRow;
  #amount!: Amount;
  /** Entries by country. The first list contains all of them. */
  #choices: Entry[][] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.shuliang.text = App.tr(3314);
    this.listBtn.renderer = HeroTab1ItemRenderer;
    this.listBtn.rows = new Rows(COUNTRY_TABS);
  }

  /** `batch` says whether the player can choose an amount. */
  override open(row: ItemRow, batch = false): void {
    super.open();
    this.#row = row;
    this.scope.listen(this.listBtn, UIEvent.CHANGE, this.#showCountry, this);
    this.scope.tap(this.useBtn, this.#use, this);
    closeOnceSpent(this, row.id);

    const byCountry = row.effecttype === CHOOSE_BY_COUNTRY;
    this.currentState = batch ? (byCountry ? 'type3' : 'type2') : 'type1';
    this.#choices = byCountry ? this.#countries() : [this.#contents()];
    const artifacts = byCountry && this.#choices[0]![0]?.itemData.type === ARTIFACT;
    this.list.renderer = artifacts ? SelectSQItemIconView : SelectItemIconView;
    (this.list.layout as TileLayout).verticalGap = artifacts ? ARTIFACT_GAP : ROW_GAP;
    this.listBtn.selectedIndex = 0;
    this.#showCountry();
    this.#fitHeight(batch && byCountry ? SPARE_HEIGHT.country : SPARE_HEIGHT.list);

    this.#setAmounts(batch);
    this.bide.textFlow = rollText(row);
    this.useBtn.label = App.tr(row.category === SHARDS ? 11701 : 3306);
  }

  // ---- results -----------------------------------------------------------------------------------------------------

  #contents(): Entry[] {
    const { effecttype, param, dropid } = this.#row;
    const chosen = effecttype === CHOOSE;
    const country = ({ k }: KV) => ItemConfig.getItemData(k)?.['country'] ?? 0;
    const entries = chosen ? pairs(param) : DropConfig.getReward2(dropid ?? 0).sort((a, b) => country(a) - country(b));
    const typesWithOwnTips = chosen ? [SOUL] : [SOUL, HERO];
    return entries.flatMap((entry, place) => this.#cell(entry, place, { textColor: 0x66615c }, typesWithOwnTips));
  }

  #countries(): Entry[][] {
    const lists: Entry[][] = COUNTRY_TABS.map(() => []);
    let place = 0;
    for (const group of String(this.#row.param).split('|')) {
      const [country = '', entries] = group.split(',');
      const cells = pairs(entries).flatMap(entry => this.#cell(entry, place++));
      lists[0]!.push(...cells);
      lists[Number(country)]?.push(...cells);
    }
    return lists;
  }

  /** Returns the cell of a known item. Types in `typesWithOwnTips` show their own tips, all others those of the bag. */
  #cell({ k, v }: KV, place: number, look: Partial<ChoiceData> = {}, typesWithOwnTips: number[] = []): Entry[] {
    const itemData = ItemConfig.getItemData(k);
    if (!itemData) return [];
    const isbag = typesWithOwnTips.includes(itemData.type ?? 0) ? undefined : 1;
    const isSelectable = this.#row.roll === ROLL_CHOICE;
    return [{ itemData, place, count: v, textSize: 22, isBox: 1, isbag, requireSelection: isSelectable, ...look }];
  }

  #showCountry(): void {
    const cells = this.#choices[Math.max(0, this.listBtn.selectedIndex)] ?? [];
    const columns = Math.min(COLUMNS, Math.max(1, cells.length));
    const layout = this.list.layout as TileLayout;
    layout.requestedColumnCount = columns;
    layout.paddingLeft = ((COLUMNS - columns) * (CELL + layout.horizontalGap)) / 2;
    this.list.selectedIndex = -1;
    this.list.rows = new Rows(cells);
  }

  /** Makes the window lower if there are few entries. */
  #fitHeight([room, rowHeight]: readonly [number, number]): void {
    const count = this.#choices[0]!.length;
    const spare = count < 10 ? room - rowHeight * Math.ceil(count / COLUMNS) : 0;
    this.box.height = this.view.dlgHeight = FULL_HEIGHT - spare;
  }

  // ---- amount ------------------------------------------------------------------------------------------------------

  #setAmounts(batch: boolean): void {
    const { id, effecttype, param, defaultnum, batchusenum = -1 } = this.#row;
    const owned = ItemConfig.getItemCount(id);
    // Shards merge into a general, who needs `param` of them.
    let most = batch && effecttype === MERGE ? Math.floor(owned / Number(param)) : owned;
    if (batch && batchusenum !== -1) most = Math.min(most, batchusenum);
    const start = batch && (effecttype === MERGE || defaultnum === 1) ? most : 1;
    this.#amount = new Amount(this.scope, { label: this.num, steps: fourSteps(this), most, start });
  }

  // ---- use ---------------------------------------------------------------------------------------------------------

  #use(): void {
    const { id, category, effecttype } = this.#row;
    if (category === SHARDS) this.#merge();
    else if (effecttype === CHOOSE || effecttype === CHOOSE_BY_COUNTRY) this.#useChoice();
    else if (effecttype !== HORN) void BagProxy.inst().useItem(id, this.#amount.value);
    else if (GameUtils.systemCanOpen(HORN_SYSTEM)) App.ViewMgr.open(HORN_WINDOW);
  }

  #merge(): void {
    const { hero } = App.UserData;
    const capacity = hero.getHeroAmount();
    if (hero.hs.length + this.#amount.value > capacity) ask(App.tr(1840), () => JumpUtils.jumpToView(DISMISSAL_JUMP));
    else if (ItemConfig.getItemCount(this.#row.id) < Number(this.#row.param)) ui.toast(App.tr(3344));
    else void BagProxy.inst().useItem(this.#row.id, this.#amount.value);
  }

  #useChoice(): void {
    const chosen: Entry | undefined = this.list.selectedItem;
    if (chosen) void BagProxy.inst().useItem(this.#row.id, this.#amount.value, chosen.place);
    else ui.toast(App.tr(3345));
  }
}
