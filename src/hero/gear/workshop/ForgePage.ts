import { payFor } from '../../../common';
import { App } from '../../../core/App';
import { pairs } from '../../../core/kv';
import { ui } from '../../../core/ui';
import type { Label } from '../../../engine';
import type { ProgressBar } from '../../../ui';
import { ColorUtils, ItemConfig, type ItemIconView, withSkin } from '../../../ui';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { playFusion } from './anvil';
import { type Recipe, recipes } from './crafts';
import { RecipePage, showCoins, showMissing } from './RecipePage';

const { coin } = ItemConfig.resourceIds;

/** Base of the pages that forge a piece from other equipment and an item. */
abstract class ForgePage extends withSkin(RecipePage, 'EquipForgeSkin') {
  protected readonly refreshOn = [HeroEvent.EQUIP_COUNT_UPDATE, HeroEvent.EQUIP_MERGE_FIN];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnForge.label = App.tr(21702);
    this.barEquip.slideDuration = this.barItem.slideDuration = 0;
  }

  protected rows(): Recipe[] {
    return recipes('equip_base', 'position', this.page, 'forging');
  }
  protected isRed({ id }: Recipe): boolean {
    return App.UserData.hero.canEquipForgeById(id);
  }

  override open(): void {
    super.open();
    this.scope.tap(this.btnForge, this.#forge, this);
    this.scope.on(HeroEvent.EQUIP_MERGE_FIN, this.#playFusion, this);
  }

  protected show(row: Recipe): void {
    const [equip, item] = pairs(row.forging) as [{ k: number; v: number }, { k: number; v: number }];
    this.result.data = { itemData: row, isBottom: false };
    ColorUtils.setTextColorByQuality(this.labResult, row.name, row.quality);
    const hasEquip = showIngredient(this.equip, this.labEquip, this.barEquip, equip.k, equip.v);
    const hasItem = showIngredient(this.item, this.labItem, this.barItem, item.k, item.v);
    this.imgEquip.visible = hasEquip;
    this.imgItem.visible = hasItem;
    this.imgReady.visible = hasEquip && hasItem;
    showCoins(this.itemCost, row.coin);
  }

  #forge(): void {
    const { row } = this;
    if (!row) return;
    const [equip, ...others] = pairs(row.forging);
    const price = [...others, { k: coin, v: row.coin }];
    if (App.UserData.hero.getEquipCount(equip!.k) < equip!.v) ui.toast(App.tr(21703));
    else payFor(price, { pay: () => HeroProxy.inst().equipForge(row.id), lack: showMissing });
  }

  #playFusion(): void {
    playFusion(
      this.scope,
      {
        inputs: [
          { group: this.gEquip, icon: this.equip, glow: this.imgEquipGlow },
          { group: this.gItem, icon: this.item, glow: this.imgItemGlow },
        ],
        gResult: this.gResult,
        gCentre: this.gCentre,
        rings: [this.ring1, this.ring2],
        lights: [this.light1, this.light2, this.light3, this.light4],
      },
      'zbdz_mc_txxsdl',
    );
  }
}

/** Shows an ingredient, and returns whether the player has enough of it. */
function showIngredient(icon: ItemIconView, name: Label, bar: ProgressBar, id: number, need: number): boolean {
  const itemData = ItemConfig.getItemData(id);
  const own = ItemConfig.getItemCount(id);
  if (itemData) icon.data = { itemData, scale: 0.7, isBottom: false };
  ColorUtils.setTextColorByQuality(name, itemData?.name ?? '', itemData?.quality || 1);
  Object.assign(bar, { maximum: need, value: own, labelFunction: () => `${own}/${need}` });
  return own >= need;
}

const pageClass = (page: number) =>
  class extends ForgePage {
    readonly page = page;
  };

export const EquipForge1View = pageClass(1);
export const EquipForge2View = pageClass(2);
export const EquipForge3View = pageClass(3);
export const EquipForge4View = pageClass(4);
