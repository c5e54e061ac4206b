import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { GameUtils } from '../../../core/GameUtils';
import type { KV } from '../../../core/kv';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { type Group, type Image, ItemRenderer, type ItemTap, type List, Rows, UIEvent } from '../../../engine';
import { type IconData, type ItemRow, standFigure, UIUtils, withSkin } from '../../../ui';
import type { Hero } from '../../Hero';
import { HeroConfig, type HeroRow } from '../../HeroConfig';
import { HeroConst } from '../../HeroConst';
import { HeroEvent } from '../../HeroEvent';
import { HeroUtils } from '../../HeroUtils';
import { palaceOf } from '../../screens/face';
import { openDetailsOnTap, showCosts } from '../costs';
import { MATERIAL_PICKER, MaterialSlots } from '../MaterialSlots';

const FIGURE = { scale: 1.2 };

interface SlotCell extends IconData {
  /** Number of chosen and required generals, as "1/2". */
  starText: string;
  /** Whether the slot is full. */
  ful: boolean;
}

/** A slot for generals to consume. */
export class HeroDetailsStarHeroIconItemRenderer extends withSkin(
  ItemRenderer<SlotCell>,
  'HeroDetailsStarHeroIconSkin',
) {
  protected override dataChanged(): void {
    const { starText, ful } = this.data;
    this.icon.data = this.data;
    this.lab.text = starText;
    const { comp } = this.icon;
    UIUtils.setObjectVisible(false, comp?.img, comp?.labLv);
    UIUtils.setGrayFilter(comp?.imgIcon, !ful);
  }
}

interface StepParts {
  /** Backgrounds of the general before and after the step. */
  imgLandB: Image;
  imgLandA: Image;
  /** Generals to consume, and items to pay. */
  listCost: List;
  listCost2: List;
}

/** Base of the pages where a general rises by consuming others and paying a price. */
export abstract class StarStepView extends BaseUiView {
  id = 0;
  slots!: MaterialSlots;

  /** The page to which pickers return, and whether free copies are selected automatically. */
  protected abstract readonly step: { returnPage: number; autoFill: boolean };

  get #parts(): StepParts {
    return this as unknown as StepParts;
  }

  protected get hero(): Hero {
    return App.UserData.hero.get(this.id)!;
  }

  protected get row(): HeroRow {
    return HeroConfig.hero_base[this.hero.tid]!;
  }

  /** Items that the next star costs. */
  protected get price(): KV[] {
    return GameUtils.str2kv(HeroConfig.hero_star[this.hero.sr]?.cost);
  }

  protected get isHighest(): boolean {
    return this.hero.sr >= this.row.starmax;
  }

  override open(id: number, _type: number = HeroConst.Details): void {
    super.open();
    this.id = id;
    const { listCost, listCost2 } = this.#parts;
    listCost.renderer = HeroDetailsStarHeroIconItemRenderer;
    this.scope.listen(listCost, UIEvent.ITEM_TAP, this.onClickCost, this);
    openDetailsOnTap(this.scope, listCost2);
    this.scope.on([CommEvent.DAOJU_GX, HeroEvent.EQUIP_COUNT_UPDATE], this.#refresh, this);
  }

  /** Updates the slots and the price when items or generals change, or after a reconnect. */
  #refresh(): void {
    if (!this.hero) return;
    this.slots.refresh();
    this.updateCost();
    this.showPrice();
  }

  /** Creates the slots for the next star. */
  updateMaterial(): void {
    const { hero, step, id } = this;
    const star = this.isHighest ? -1 : hero.sr;
    this.slots = new MaterialSlots(hero.tid, star, { ...step, risingId: id });
  }

  updateCost(): void {
    const red = App.UserData.hero.getHeroStarRed(this.id) && HeroUtils.checkStarCostEnough(this.id);
    const { slots } = this;
    this.#parts.listCost.rows = new Rows<SlotCell>(
      slots.materialType.map(({ star }, index) => {
        const ful = slots.isFull(index);
        const isStarted = slots.selectMaterialIds[index]!.length > 0;
        return {
          itemData: { ...slots.face(index), type: 2 } as ItemRow,
          popItemTips: false,
          scale: 0.9,
          // A partly filled slot hides the required star.
          star: ful || !isStarted ? star : 0,
          starText: slots.countText(index),
          ful,
          red: red && !ful,
        };
      }),
    );
    this.updateBtnRed();
  }

  updateBtnRed(): void {}

  protected showPrice(): void {
    const { listCost2 } = this.#parts;
    const { price } = this;
    listCost2.excluded = !price.length || this.isHighest;
    showCosts(listCost2, price, 'stock');
  }

  onClickCost({ data }: { data?: ItemTap }): void {
    this.slots.pick(data!.index, () => this.updateCost());
  }

  /** Shows the general on a pedestal, before or after the step. */
  protected showFigure(group: Group, light = ''): void {
    const { imgLandB, imgLandA } = this.#parts;
    imgLandB.source = imgLandA.source = palaceOf(this.row);
    standFigure(this.scope, group, this.row.stand, { ...FIGURE, light });
  }

  override close(): void {
    App.ViewMgr.close(MATERIAL_PICKER);
    this.#parts.listCost.rows = this.#parts.listCost2.rows = new Rows();
    super.close();
  }
}
