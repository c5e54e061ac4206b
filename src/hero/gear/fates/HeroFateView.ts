import { explain, payFor } from '../../../common';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import type { GameEvent } from '../../../core/EventMgr';
import { ui } from '../../../core/ui';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { type Group, ItemRenderer } from '../../../engine';
import {
  type Button,
  ChatNewConfig,
  type CommonListBase,
  type IconData,
  ItemConfig,
  ItemIconView,
  listIn,
  withSkin,
} from '../../../ui';
import { HeroEvent } from '../../HeroEvent';
import { HeroFateConfig } from '../../HeroFateConfig';
import { HeroProxy } from '../../HeroProxy';
import { fateCell } from './FateItemRenderer';
import { fatesOf, firstOpenPool, isOpen, LAST_POOL, nextDraw } from './pools';

const CHOICE_VIEW = 30164;
const DETAILS_VIEW = 30163;
const WORN_MODE = 2;
const RESONANCES_VIEW = 30165;

const ENOUGH = '70A53D';
const SHORT = 'CF4634';
/** Background effect behind the general's fates. */
const SKY = { x: 330, y: 98, animationName: 'bf', playNum: 0 };
const GRID = { requestedColumnCount: 4, horizontalGap: 26, verticalGap: 6 };
const ROW = { cells: 4, height: 124, gap: 6 };
/** Pictures of the middle tab, by pool. The tabs at both ends use `OUTER_PICTURES`. */
const INNER_PICTURES: Record<number, [chosen: string, other: string]> = {
  2: ['gq_btn_gqfjan3_png', 'gq_btn_gqfjan2_png'],
};
const OUTER_PICTURES = ['gq_btn_spfjan_png', 'gq_btn_gqfjan_png'] as const;

interface Slot {
  /** Number of the slot. */
  id: number;
  /** Id of the worn fate, and the general's star. */
  fId?: number;
  star: number;
  red: boolean;
}

/** One of a general's three fate slots. */
export class HeroFateItemRenderer extends withSkin(ItemRenderer<Slot>, 'HeroFateItemSkin') {
  get isLocked(): boolean {
    return this.data.star < (HeroFateConfig.getLockS()[this.data.id] ?? 0);
  }

  protected override dataChanged(): void {
    const { id, fId, red } = this.data;
    const fate = this.isLocked ? undefined : HeroFateConfig.getItemData(fId ?? 0);
    this.icon.visible = Boolean(fate);
    if (fate) this.icon.data = fateCell({ id: fate.id, isBottom: false, popItemTips: false });
    this.imgSign.visible = !fate && (this.isLocked || red);
    this.imgSign.source = this.isLocked ? 'com_img_suo_png' : 'com_img_jiah_png';
    this.imgRed.visible = !this.isLocked && red;
    this.labName.textColor = ChatNewConfig.getChatQualityColor(fate?.quality ?? 1, true);
    if (fate) this.labName.text = fate.name;
    else if (this.isLocked) this.labName.textFlow = App.tr2(id === 2 ? 17503 : 17504);
    else this.labName.textFlow = App.tr2(red ? 17505 : 17540);
  }
}

/** Shows a general's fates, and the pools from which new ones are drawn. */
export class HeroFateView extends withSkin(BaseUiView, 'HeroFateSkin', 'release_fate') {
  #id = 0;
  #pool = 0;
  #list!: CommonListBase<IconData>;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnDraw.label = App.tr(17513);
    this.labNone.text = App.tr(17536);
  }

  override open(id: number): void {
    super.open();
    this.#id = id;
    this.#pool = 0;
    this.#list = listIn(this.scope, this.itemGroup, { row: ItemIconView, grid: GRID });
    for (const slot of this.#slots) this.scope.tap(slot, () => this.#tapSlot(slot));
    for (const [index, button] of this.#pools.entries()) {
      const row = HeroFateConfig.manage[index + 1];
      button.label = row?.name ?? '';
      (this.gLocks.children[index] as Group).visible = !isOpen(row);
      this.scope.tap(button, () => this.#choose(index + 1));
    }
    this.scope.tap(this.btnDraw, this.#draw, this);
    this.scope.tap(this.btnHelp, () => explain(App.tr(17501), App.tr(17502)));
    this.scope.tap(this.btnResonance, () => App.ViewMgr.open(RESONANCES_VIEW));
    this.scope.skeleton(this.gSky, 'mx_db_cjtx1_1', SKY);
    const { FATE_ASTROLOGY, FATE_ACTIVE_HONK, HERO_FATE_PUTON, HERO_FATE_PUTOFF } = HeroEvent;
    this.scope.on(FATE_ASTROLOGY, ({ data }: GameEvent<number>) => this.#show(data));
    this.scope.on([FATE_ACTIVE_HONK, HERO_FATE_PUTON, HERO_FATE_PUTOFF, CommEvent.DAOJU_GX], () => this.#show());
    this.#choose(firstOpenPool());
    this.#show();
  }

  /** Shows another general. */
  set(id: number): void {
    this.#id = id;
    this.#choose(firstOpenPool());
    this.#show();
  }

  get #slots(): HeroFateItemRenderer[] {
    return this.gSlots.children as HeroFateItemRenderer[];
  }
  get #pools(): Button[] {
    return this.gPools.children as Button[];
  }
  get #row() {
    return HeroFateConfig.manage[this.#pool];
  }

  #choose(pool: number): void {
    if (!isOpen(HeroFateConfig.manage[pool])) {
      ui.toast(App.tr(17509));
      return;
    }
    if (pool === this.#pool) return;
    this.#pool = pool;
    for (const [index, button] of this.#pools.entries()) {
      const [chosen, other] = INNER_PICTURES[index + 1] ?? OUTER_PICTURES;
      button.bgStr = index + 1 === pool ? chosen : other;
    }
    this.#show();
    this.#list.scrollToTop();
  }

  #show(drawn?: number): void {
    const { hero: model } = App.UserData;
    const hero = model.get(this.#id);
    for (const [index, slot] of this.#slots.entries()) {
      const id = index + 1;
      slot.data = { id, fId: hero?.pfy?.[id], star: hero?.sr ?? 0, red: model.getIsCanWearFate(this.#id, id) };
    }
    for (const [index, button] of this.#pools.entries()) button.setRedPoint(model.getFateMangeRed(index + 1));
    this.btnResonance.setRedPoint(model.getResonanceRed());
    this.btnDraw.setRedPoint(model.getFateMangeRed(this.#pool));
    this.#showPool(drawn);
  }

  #showPool(drawn?: number): void {
    const pool = this.#row;
    this.gDraw.visible = Boolean(pool);
    if (!pool) return;
    const { hero } = App.UserData;
    const fates = fatesOf(pool);
    const complete = hero.getFateMangeIsGetAll(pool.id);
    this.itemGroup.visible = !complete;
    this.gNone.visible = complete;
    this.#list.refreshList(
      fates.map(id => fateCell({ id, scale: 0.9, isGet: hero.isGetFate(id), isTx: id === drawn })),
    );
    if (drawn !== undefined) this.#scrollTo(fates.indexOf(drawn));
    this.#showPrice();
  }

  #showPrice(): void {
    const pool = this.#row!;
    const { price, need, reached } = nextDraw(pool);
    const own = ItemConfig.getItemCount(pool.item);
    this.imgCost.source = ItemConfig.getItemIcon(pool.item);
    this.labCost.textFlow = App.tr2(17512, price);
    this.labOwn.textFlow = App.tr2(17511, own, price > own ? SHORT : ENOUGH);
    const colour = need > reached ? SHORT : ENOUGH;
    const [, star] = String(pool.condition).split(':');
    this.labNeed.textFlow =
      pool.id === LAST_POOL ? App.tr2(17542, colour, reached, need) : App.tr2(17514, star, colour, reached, need);
  }

  /** Scrolls to the row with the new fate. */
  #scrollTo(index: number): void {
    const row = Math.floor(Math.max(0, index) / ROW.cells);
    const to = row ? ROW.height * row + ROW.gap * (row - 1) : 0;
    this.scope.frames(1, () => this.#list.setScrollV(to));
  }

  #draw(): void {
    const pool = this.#row;
    if (!pool) return;
    const { price, need, reached } = nextDraw(pool);
    const [, star] = String(pool.condition).split(':');
    if (App.UserData.hero.getFateMangeIsGetAll(pool.id)) ui.toast(App.tr(17536));
    else if (need > reached) ui.toast(pool.id === LAST_POOL ? App.tr(17541) : App.tr(17535, star));
    else payFor({ k: pool.item, v: price }, { pay: () => void HeroProxy.inst().fataAstologyReq(pool.id) });
  }

  #tapSlot({ data: { id, fId }, isLocked }: HeroFateItemRenderer): void {
    if (isLocked) ui.toast(App.tr(17510));
    else if (fId) App.ViewMgr.open(DETAILS_VIEW, fId, WORN_MODE, { id, heroId: this.#id });
    else App.ViewMgr.open(CHOICE_VIEW, this.#id, id);
  }
}
