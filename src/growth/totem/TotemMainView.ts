import { ShopConfig } from '../../account/shop/ShopConfig';
import { ShopEvent } from '../../account/shop/ShopEvent';
import { leadToGoods, payFor } from '../../common';
import { type Cost, ownedCount, payAll } from '../../common/gear';
import { ITEM_WINDOW, ItemMode } from '../../common/items/window';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { GameEvent } from '../../core/EventMgr';
import type { RowOf } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import type { WideLayout } from '../../core/views/BaseUiView';
import { type Group, type Label, type List, Rows } from '../../engine';
import {
  type AttributeLine,
  attributes,
  type CostData,
  DialogView,
  ItemConfig,
  ItemCostItemRenderer,
  StringUtils,
  shareText,
  withSkin,
} from '../../ui';
import { TotemConfig } from './TotemConfig';
import { TotemEffectData, TotemEvent } from './TotemEvent';
import type { Totem } from './TotemModel';
import { TotemProxy } from './TotemProxy';
import type { TotemSelectItemRenderer } from './TotemSelectItemRenderer';
import { TotemUtils } from './TotemUtils';

/** Shop that sells the first of the two cost items of a step. */
const CURRENCY_SHOP = 401;

/** Colours of attributes, and of costs. */
const PLAIN_COLOUR = '#66615C';
const SPECIAL_COLOUR = '#479000';
const COMING_COLOUR = '#B72719';
const ENOUGH_COLOUR = '#479000';
const LACK_COLOUR = '#AD1800';
/** Width and text size that align names of two and of four letters. */
const NAME_SIZE = { width: 65, size: 20 };

const FLASH = 'v1_img_kuang_jinengbai_110';

type Special = RowOf<'military_spdata'>;

/** Returns the active special attribute of a group at a level, and the next one. */
function specialsAt(group: number, level: number): { now?: Special; next?: Special } {
  const rows = Object.values(TotemConfig.totem_spData).filter(({ spattrid }) => spattrid === group);
  return {
    now: rows.filter(({ reqbooklv }) => reqbooklv <= level).at(-1),
    next: rows.find(({ reqbooklv }) => level < reqbooklv),
  };
}

/** Screen of the totems, which strengthen all generals. They are activated, raised step by step, and advanced. */
export class TotemMainView extends withSkin(DialogView, 'TotemMainSkin', 'release_totem') {
  override readonly wide: WideLayout = { behind: 'ornament' };
  protected override readonly dialog = {
    help: { part: 'btnTip', title: 12115, text: 12116 },
  };
  /** Id of the selected totem. With 0, the first one with a red dot is selected. */
  #type = 0;
  /** The level that the bar shows. If it is `undefined`, the bar is set without an animation. */
  #level?: number;
  /** Whether the view was drawn since it opened. If so, icons change their colour with a delay. */
  #isDrawn = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const texts: [Label, number][] = [
      [this.labTitle, 12100],
      [this.labNextTitle, 12101],
      [this.labActive, 12102],
      [this.labAdvance, 12109],
      [this.labActivePath, 12104],
      [this.labAdvancePath, 12104],
      [this.labActiveCost, 12114],
      [this.labGradeCost, 12114],
      [this.labAdvanceCost, 12114],
      [this.labMax, 12118],
    ];
    for (const [label, text] of texts) label.text = App.tr(text);
    this.btnActive.label = App.tr(12103);
    this.btnGradeOne.label = App.tr(12106);
    this.btnGradeTen.label = App.tr(12107);
    this.btnGradeFifty.label = App.tr(12108);
    this.btnAdvance.label = App.tr(12110);
    for (const link of [this.labActivePath, this.labAdvancePath]) StringUtils.underlineText(link);
    this.progressGrade.slideDuration = 0;
    this.progressGrade.labelVis = false;
    for (const list of [this.listActiveCost, this.listGradeCost, this.listAdvanceCost])
      list.renderer = ItemCostItemRenderer;
  }

  override open(): void {
    super.open();
    this.#type = 0;
    this.#level = undefined;
    this.#isDrawn = false;
    this.scope.tap(this.btnActive, () => this.#activate());
    this.scope.tap(this.btnAdvance, () => this.#advance());
    this.scope.tap(this.btnGradeOne, () => this.#upgrade(1));
    this.scope.tap(this.btnGradeTen, () => this.#upgrade(10));
    this.scope.tap(this.btnGradeFifty, () => this.#upgrade(50));
    for (const link of [this.labActivePath, this.labAdvancePath]) this.scope.tap(link, this.#showSources, this);
    this.scope.on(TotemEvent.SELECT_TOTEM, ({ data }: GameEvent<number>) => this.#select(data));
    this.scope.on([TotemEvent.TOTEM_UPDATE_DATA, CommEvent.DAOJU_GX, ShopEvent.SHOP_BUY], this.#show, this);
    this.scope.on([TotemEvent.ACTIVE_TOTEM, TotemEvent.ADVANCE_TOTEM], this.#celebrate, this);
    this.#show();
  }

  get #types(): number[] {
    return Object.keys(TotemConfig.totem_book).map(Number);
  }
  get #totem(): Totem | null {
    return App.UserData.totem.getTotemDataByType(this.#type);
  }
  /** Table row of the selected totem. */
  get #book(): RowOf<'military_book'> {
    return TotemConfig.totem_book[this.#type]!;
  }
  get #icons(): TotemSelectItemRenderer[] {
    return this.grpSelect.children as TotemSelectItemRenderer[];
  }

  #select(type: number): void {
    this.#type = type;
    this.#level = undefined;
    this.#show();
  }

  /** Redraws everything. It also runs when only the costs have changed; the bar does not move then. */
  #show(): void {
    this.#type ||= this.#types.find(type => TotemUtils.checkRedByType(type)) ?? 1;
    const totem = this.#totem;
    const before = this.currentState;
    // `active` offers to activate a totem, `grade` to raise its level step by step, and `advance` to advance it.
    this.currentState = totem
      ? TotemUtils.checkAdvance(totem) && !this.#isTop(totem)
        ? 'advance'
        : 'grade'
      : 'active';
    if (before === 'advance' && this.currentState === 'grade') this.#level = undefined;
    this.#showIcons();
    this.#showPicture();
    this.#showStock();
    this.#showAttributes(totem?.lv ?? 0);
    if (!totem) this.#showActivation();
    else if (this.currentState === 'advance') this.#showAdvance(totem);
    else this.#showGrade(totem);
    this.#isDrawn = true;
  }

  #isTop({ lv }: Totem): boolean {
    return lv >= TotemConfig.maxLV;
  }

  // ---- current state -----------------------------------------------------------------------------------------------

  #showIcons(): void {
    for (const [index, icon] of this.#icons.entries()) {
      const type = this.#types[index];
      icon.excluded = !type;
      if (!type) continue;
      const totem = App.UserData.totem.getTotemDataByType(type);
      icon.data = {
        type,
        lv: totem?.lv ?? 0,
        iconStr: `tut_img_ss${String.fromCharCode(96 + type)}_png`,
        isSelect: type === this.#type,
        isActive: Boolean(totem),
        isAdvance: Boolean(totem && TotemUtils.checkAdvance(totem)),
        isRed: TotemUtils.checkRedByType(type),
      };
      icon.playActiveAnimation(this.#isDrawn);
    }
  }

  /** Shows the totem, with its light effect if it is active. */
  #showPicture(): void {
    this.imgIcon.source = `tut_img_ss${this.#type}_png`;
    const light = this.#totem ? TotemEffectData[this.#type] : undefined;
    for (const other of Object.values(TotemEffectData))
      if (other !== light) App.MCUtils.removeEffect(this.grpIconEffect, other);
    if (light && !this.grpIconEffect.getChildByName(light)) this.scope.clip(this.grpIconEffect, light);
  }

  #showStock(): void {
    const [[stepItem] = [0]] = TotemConfig.getExpends();
    this.imgGrade.source = ItemConfig.getItemIcon(stepItem);
    this.labGradeNum.text = StringUtils.getResourcesStr(ItemConfig.getItemCount(stepItem));
    this.imgActive.source = ItemConfig.getItemIcon(this.#book.upitem);
    this.labActiveNum.text = StringUtils.getResourcesStr(ItemConfig.getItemCount(this.#book.upitem));
  }

  #showAttributes(level: number): void {
    const top = TotemConfig.maxLV;
    const attributesAt = (row: number): AttributeLine[] => {
      const added = GameUtils.str2kv(TotemConfig.totem_lvData[row]?.addattr);
      return attributes(GameUtils.mergekvs(GameUtils.str2kv(this.#book.baseattr), added));
    };
    const { now, next } = specialsAt(this.#book.spattrid, level);
    const special = now ?? next;
    this.#lines(
      this.grpAttr,
      attributesAt(level || 1).map(line => ({ ...line, text: level ? line.text : '0' })),
      special && this.#special(12113, special, now ? undefined : '0%'),
    );
    this.#lines(this.grpNextAttr, attributesAt(Math.min(level + 1, top)), next && this.#special(12117, next));
    this.grpNextLv.excluded = this.imgArrow.excluded = level >= top;
  }

  #lines(group: Group, lines: AttributeLine[], special?: string): void {
    const texts = lines.slice(0, 4).map(({ name, text }) => App.tr(12113, justify(name), text, PLAIN_COLOUR));
    for (const [index, label] of (group.children as Label[]).entries()) {
      const line = index === 4 ? special : texts[index];
      label.textFlow = line ? StringUtils.formatTextFlow(line) : [];
    }
  }

  #special(text: number, { attr, reqbooklv }: Special, value?: string): string {
    const [line] = attributes(attr);
    const { v } = GameUtils.str2kv1(attr);
    return App.tr(text, justify(line!.name), value ?? shareText(v), SPECIAL_COLOUR, reqbooklv, COMING_COLOUR);
  }

  // ---- next step ---------------------------------------------------------------------------------------------------

  get #activationCost(): Cost {
    return { k: this.#book.upitem, v: this.#book.activenum };
  }

  #showActivation(): void {
    showPrice(this.listActiveCost, [this.#activationCost]);
    this.btnActive.setRedPoint(enough(this.#activationCost));
  }

  #advanceCost(totem: Totem): Cost {
    return { k: this.#book.upitem, v: TotemUtils.advanceCost(totem) };
  }

  #showAdvance(totem: Totem): void {
    showPrice(this.listAdvanceCost, [this.#advanceCost(totem)]);
    this.btnAdvance.setRedPoint(enough(this.#advanceCost(totem)));
  }

  #showGrade(totem: Totem): void {
    const top = this.#isTop(totem);
    const counter = Number(TotemConfig.setting('counter'));
    const multiples = TotemConfig.getMultiples();
    const multipleIndex = Math.min(multiples.length - 1, Math.floor(totem.upt / counter));
    this.labGrade.textFlow = App.tr2(12105, counter - (totem.upt % counter), multiples[multipleIndex]);
    this.labMax.visible = top;
    this.labGradeProgress.visible = !top;
    this.labGrade.excluded = this.grpGradeCost.excluded = this.grpGradeBtn.excluded = top;
    this.#moveBar(totem, top);
    showPrice(this.listGradeCost, priceOf(1));
    this.btnGradeOne.setRedPoint(!top && TotemUtils.canUpgrade(1));
    this.btnGradeTen.setRedPoint(!top && TotemUtils.canUpgrade(10));
    this.btnGradeFifty.setRedPoint(!top && TotemUtils.canUpgrade(50));
  }

  #moveBar({ lv, exp }: Totem, top: boolean): void {
    const bar = this.progressGrade;
    const needed = Number(TotemConfig.totem_lvData[lv]?.reqexp ?? 0);
    const value = top ? needed : exp;
    const showNumbers = () => {
      this.labGradeProgress.textFlow = App.tr2(12111, bar.value, bar.maximum);
    };
    if (this.#level === undefined) bar.setProgressValue(value, needed);
    else if (bar.newValue !== value || bar.newMaxValue !== needed)
      bar.playAnimation(value, needed, lv > this.#level, showNumbers);
    this.#level = lv;
    showNumbers();
  }

  // ---- actions -----------------------------------------------------------------------------------------------------

  #activate(): void {
    payFor(this.#activationCost, { pay: () => void TotemProxy.inst().activeReq(this.#type) });
  }

  #advance(): void {
    const totem = this.#totem;
    if (totem) payFor(this.#advanceCost(totem), { pay: () => void TotemProxy.inst().advanceReq(this.#type) });
  }

  #upgrade(steps: number): void {
    const price = priceOf(steps);
    const [first] = price as [KV];
    const offerMissing = (id: number) => (id === first.k ? this.#sell(first) : leadToGoods(id));
    payAll(price, () => TotemProxy.inst().upGradeReq(this.#type, steps), offerMissing);
  }

  /** Offers to buy the missing amount of the first cost item. */
  #sell(cost: KV): void {
    const data = ShopConfig.getOtherMsg(CURRENCY_SHOP, Number(TotemConfig.setting('sellItem')));
    if (data) App.ViewMgr.open(ITEM_WINDOW, ItemMode.BUY, { id: CURRENCY_SHOP, data, num: cost.v - ownedCount(cost) });
    else leadToGoods(cost.k);
  }

  #showSources(): void {
    App.ViewMgr.open(ITEM_WINDOW, ItemMode.READ, ItemConfig.getItemData(this.#book.upitem));
  }

  #celebrate(): void {
    const icon = this.#icons[this.#types.indexOf(this.#type)];
    if (!icon) return;
    const { x, y } = icon.localToStage(icon.width / 2, icon.height / 2);
    const position = this.grpEffect.stageToLocal(x, y);
    App.MCUtils.removeEffect(this.grpEffect, FLASH);
    this.scope.clip(this.grpEffect, FLASH, { ...position, times: 1 });
  }
}

const justify = (name: string): string => StringUtils.setLabelJustify(name, NAME_SIZE.width, NAME_SIZE.size);
const enough = (cost: Cost): boolean => ownedCount(cost) >= cost.v;
const priceOf = (steps: number): KV[] => TotemConfig.getExpends().map(([k, count]) => ({ k, v: count * steps }));

/** Shows costs in a colour that tells whether the player has enough. */
function showPrice(list: List, costs: readonly Cost[]): void {
  list.rows = new Rows<CostData>(
    costs.map(cost => ({
      ...cost,
      own: ownedCount(cost),
      format: `<font color="${enough(cost) ? ENOUGH_COLOUR : LACK_COLOUR}">{0}</font>`,
    })),
  );
}
