import { SlotDetailsView, showWearers } from '../../../common/gear';
import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { ColorUtils, withSkin } from '../../../ui';
import type { Soul } from '../../Hero';
import { HeroConst } from '../../HeroConst';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { rowOf } from './souls';

const BAG_VIEW = 30148;

/** Shows the effect of a war soul, and the generals who may wear it. */
export class HeroDetailsSoulDetailsView extends withSkin(SlotDetailsView<Soul>, 'HeroDetailsSoulDetailsSkin') {
  protected override readonly dialog = { title: 1567 };
  protected readonly redrawOn = [HeroEvent.SOUL_PUT_FIN, HeroEvent.SOUL_PUT_OFF_FIN];
  #soul!: Soul;
  /** The general who wears the soul, and the slot. */
  #worn?: { hero: number; slot: number };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTips.text = App.tr(1563);
    this.labWearers.text = App.tr(10517);
    this.labEverybody.text = App.tr(2302);
    this.btnTake.label = App.tr(1564);
  }

  override open(soul?: Soul, mode: number = HeroConst.PREVIEW): void {
    super.open();
    if (!soul) {
      console.warn('武魂数据提供不完整');
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    this.#soul = soul;
    this.#worn = mode === HeroConst.DETAILS ? this.#find(soul.id) : undefined;
    if (mode === HeroConst.DETAILS && !this.#worn) {
      ui.toast(App.tr(1560));
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    this.scope.tap(this.btnSwap, this.#swap, this);
    this.scope.tap(this.btnTake, this.#takeOff, this);
    this.follow();
  }

  #find(soul: number): { hero: number; slot: number } | undefined {
    const { hero: model } = App.UserData;
    const hero = model.get(model.wearSouls[soul]);
    const slot = Object.entries(hero?.ps ?? {}).find(([, id]) => id === soul)?.[0];
    return hero && slot ? { hero: hero.id, slot: Number(slot) } : undefined;
  }

  protected piece(): Soul | undefined {
    const { hero } = App.UserData;
    return this.#worn ? hero.ss_[hero.get(this.#worn.hero)?.ps?.[this.#worn.slot] ?? 0] : this.#soul;
  }

  protected draw(soul: Soul): void {
    const row = rowOf(soul);
    if (!row) return;
    this.icon.data = { itemData: row, isBottom: false, popItemTips: false };
    ColorUtils.setTextColorByQuality(this.labName, row.name, row.quality);
    this.labScore.text = App.tr(10519, row.strength);
    this.labDesc.textFlow = App.tr3(row.desc);
    showWearers(this.listWearers, this.labEverybody, row.applyhero);
    const worn = this.#worn;
    this.btnTake.excluded = !worn;
    this.btnSwap.label = App.tr(worn ? 1565 : 1586);
    this.btnSwap.setRedPoint(Boolean(worn && App.UserData.hero.canSoulWear(worn.hero, worn.slot)));
  }

  #swap(): void {
    if (this.#worn) App.ViewMgr.open(BAG_VIEW, undefined, this.#worn.hero, this.#worn.slot);
    else this.closeSelf();
  }

  #takeOff(): void {
    void HeroProxy.inst().soulPutOff(this.#worn!.hero, this.#worn!.slot);
    this.closeSelf();
  }
}
