import { explain } from '../../../common';
import { lightUp } from '../../../common/gear';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { ui } from '../../../core/ui';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { ItemRenderer, type ItemTap, Rows, UIEvent } from '../../../engine';
import {
  by,
  COUNTRY_TABS,
  ColorUtils,
  type CommonListBase,
  HeroTab1ItemRenderer,
  type IconData,
  type ItemRow,
  listIn,
  standFigure,
  UIUtils,
  withSkin,
} from '../../../ui';
import { HeroConfig, type HeroRow } from '../../HeroConfig';
import { HeroConst } from '../../HeroConst';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { HeroUtils } from '../../HeroUtils';
import { payStar } from '../costs';
import { MaterialSlots } from '../MaterialSlots';
import { strengthNow } from '../strength';

const COMPOSE_PAGE = 30119;
const RESULT = 30136;
const GRID = { requestedColumnCount: 5, horizontalGap: 14, verticalGap: 7, paddingTop: 8 };
/** Colour of the text in a slot that takes generals of several types. */
const ANYBODY_COLOUR = 5987157;
const LIGHT_AT = { x: -180, y: -500 };

interface Target {
  inf: HeroRow;
  /** Star of the composed general. */
  star: number;
  /** Number of available generals. */
  own: number;
  /** Number of required generals. */
  v: number;
}

const heroCell = (row: HeroRow, star: number): IconData => ({
  itemData: row,
  star,
  popItemTips: false,
  isShowLTIcon: false,
  topIcon: HeroConfig.countryIcons[row.country],
  textColor: ColorUtils.getHexColorByQuality(HeroConfig.getStarQuality(star)),
});

/** A general who can be composed, with the number of available materials. */
export class HeroMergeItemRenderer extends withSkin(ItemRenderer<Target>, 'HeroMergeItemSkin') {
  protected override dataChanged(): void {
    const { inf, star, own, v } = this.data;
    this.icon.data = { ...heroCell(inf, star), red: own >= v, scale: 0.9 };
    this.lab.text = `${Math.min(own, v)}/${v}`;
    this.#shade();
  }

  override invalidateState(): void {
    super.invalidateState();
    if (this.data) this.#shade();
  }

  #shade(): void {
    this.icon.comp?.setPicked(this.selected);
  }
}

interface SlotCell {
  item: IconData & { countText: string };
  selected: boolean;
}

/** A material slot below the composed general. */
export class HeroMergeItem2ItemRenderer extends withSkin(ItemRenderer<SlotCell>, 'HeroMergeItem2Skin') {
  protected override dataChanged(): void {
    const { item, selected } = this.data;
    this.icon.data = item;
    this.lab.text = item.countText;
    const { comp } = this.icon;
    UIUtils.setObjectVisible(false, comp?.img, comp?.labLv);
    UIUtils.setGrayFilter(comp?.imgIcon, !selected);
  }
}

/** Composes a general of a high star from others. */
export class HeroMergeView extends withSkin(BaseUiView, 'HeroMergeSkin') {
  #list!: CommonListBase<Target>;
  #target?: Target;
  #slots?: MaterialSlots;
  /** The slots whose generals were sent last. */
  #sentSlots?: MaterialSlots;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.label = App.tr(2304);
    this.labTips.text = App.tr(2306);
    this.listBtn.renderer = HeroTab1ItemRenderer;
    this.listBtn.rows = new Rows(COUNTRY_TABS);
  }

  override open(): void {
    super.open();
    this.listBtn.selectedIndex = 0;
    this.#list = listIn(this.scope, this.itemGroup, { row: HeroMergeItemRenderer, grid: GRID });
    this.scope.listen(this.listBtn, UIEvent.CHANGE, this.#showCountry, this);
    this.scope.listen(this.#list.itemList, UIEvent.ITEM_TAP, ({ data }: { data?: ItemTap<Target> }) =>
      this.#choose(data!.item),
    );
    this.scope.tap(this.btn, this.#compose, this);
    this.scope.tap(this.btnInfo, () => explain(App.tr(2309), App.tr(2310)));
    for (const [index, part] of this.#parts.entries()) this.scope.tap(part, () => this.#pick(index));
    this.scope.on(HeroEvent.COMPOSE_FIN, this.#onComposed, this);
    this.scope.on(HeroEvent.UPGRADE_FIN, this.#clearSelection, this);
    this.scope.on(HeroEvent.UPSTAR_FIN, this.#clearSelection, this);
    this.scope.on([CommEvent.DAOJU_GX, HeroEvent.EQUIP_COUNT_UPDATE], this.#refresh, this);
    this.#showCountry();
  }

  get #parts(): HeroMergeItem2ItemRenderer[] {
    return this.gEquips.children as HeroMergeItem2ItemRenderer[];
  }

  // ---- the target --------------------------------------------------------------------------------------------------

  #showCountry(): void {
    const [first] = this.#fill();
    this.#list.scrollToTop();
    this.#choose(first);
  }

  #fill(): Target[] {
    const targets = targetsOf(this.listBtn.selectedIndex);
    const at = targets.findIndex(({ inf }) => inf === this.#target?.inf);
    this.#list.refreshList(targets);
    this.#list.itemList.selectedIndex = at;
    return targets;
  }

  #refresh(): void {
    this.#target = this.#fill().find(({ inf }) => inf === this.#target?.inf);
    if (!this.#target) return;
    this.#slots!.refresh();
    this.#showSlots();
  }

  #choose(target?: Target): void {
    this.#target = target;
    this.#slots =
      target &&
      new MaterialSlots(target.inf.id, target.star - 1, {
        returnPage: COMPOSE_PAGE,
        autoFill: true,
        firstSlotRises: true,
      });
    this.#list.itemList.selectedIndex = target ? this.#list.dataSource.getItemIndex(target) : -1;
    this.#show();
  }

  /** Clears the selection, because the chosen generals may have been consumed or upgraded on another screen. */
  #clearSelection(): void {
    this.#choose();
    this.#fill();
  }

  #show(): void {
    const target = this.#target;
    UIUtils.setObjectVisible(Boolean(target), this.gName, this.gStars, this.gEquips, this.gMold);
    this.gNorole.visible = !target;
    this.btn.setEnabled(Boolean(target));
    if (!target) return;
    const { inf, star } = target;
    const { starnum, staricon } = HeroConfig.hero_star[star]!;
    HeroUtils.setImages(this.gStars, starnum, staricon);
    this.imgCountry.source = HeroConfig.countryIcons[inf.country] ?? '';
    this.labName.text = inf.name;
    standFigure(this.scope, this.gMold, inf.stand, { scale: 1.25 });
    this.#showSlots();
  }

  // ---- the materials -----------------------------------------------------------------------------------------------

  #showSlots(): void {
    const slots = this.#slots!;
    const { own, v } = this.#target!;
    for (const [index, part] of this.#parts.entries()) {
      part.excluded = index >= slots.materialType.length;
      if (!part.excluded) part.data = this.#slotCell(slots, index, own >= v);
    }
    this.btn.setRedPoint(slots.chosenCount >= slots.requiredCount);
  }

  #slotCell(slots: MaterialSlots, index: number, complete: boolean): SlotCell {
    const { type, star, heroid, givenid } = slots.materialType[index]!;
    const known = { [HeroConst.Equals]: heroid, [HeroConst.Given]: givenid }[type];
    const quality = HeroConfig.getStarQuality(HeroConfig.hero_base[known ?? 0]?.['star'] ?? 0);
    return {
      item: {
        itemData: { ...slots.face(index), type: 2 } as ItemRow,
        star,
        popItemTips: false,
        scale: 0.9,
        textColor: known ? ColorUtils.getHexColorByQuality(quality) : ANYBODY_COLOUR,
        countText: slots.countText(index),
        red: complete && slots.couldFill(index),
      },
      selected: slots.isFull(index),
    };
  }

  #pick(index: number): void {
    this.#slots?.pick(index, () => this.#showSlots());
  }

  #compose(): void {
    const slots = this.#slots!;
    const [id] = slots.selectMaterialIds[0] ?? [];
    if (!id || slots.chosenCount < slots.requiredCount) {
      ui.toast(App.tr(2311));
      return;
    }
    // The first slot has the general who rises. The others are consumed.
    const [, ...material] = slots.text.split(';');
    const pay = () => {
      const { power, stats } = strengthNow(id);
      this.#sentSlots = slots;
      const request = HeroProxy.inst().compose(id, material.join(';'));
      this.scope.wait(request, reply => reply && App.ViewMgr.open(RESULT, id, power, stats));
    };
    payStar([], slots.price, pay);
  }

  /** Plays the success, and clears the selection, unless the player has chosen another target since. */
  #onComposed(): void {
    if (this.#slots === this.#sentSlots) {
      this.#target = undefined;
      this.#showCountry();
    } else this.#refresh();
    lightUp(this.scope, this.groupTx, LIGHT_AT);
    Object.assign(this.imgTx1, { alpha: 0.5, scaleY: 1 });
    Object.assign(this.imgTx2, { alpha: 1, scaleY: 1 });
    this.scope.tween(this.imgTx1).to({ alpha: 0, scaleY: 3 }, 500);
    this.scope.tween(this.imgTx2).to({ alpha: 0, scaleY: 3 }, 650);
    this.scope.tween(this.imgTx0).to({ alpha: 0.2 }, 160).to({ alpha: 0 }, 540);
  }
}

/** Returns the generals who can be composed, each at the highest star possible. Those with all materials come first. */
function targetsOf(country: number): Target[] {
  const low = Math.min(...HeroConfig.composeStar);
  const top = Math.max(...HeroConfig.composeStar);
  return Object.values(HeroConfig.hero_base)
    .filter(row => !row.isshield && (!country || row.country === country) && row.starmax >= low)
    .map(inf => {
      const star = Math.min(inf.starmax, top);
      return { inf, star, ...HeroUtils.getUpstarProgress(inf.id, star) };
    })
    .sort(
      by(
        ({ own, v }) => Number(own !== v),
        ({ star }) => star,
        ({ inf }) => inf.id,
      ),
    );
}
