import { SlotDetailsView, showSources, showWearers } from '../../common/gear';
import { App } from '../../core/App';
import { pleaseWait } from '../../core/locks';
import type { Scope } from '../../core/scope';
import { ui } from '../../core/ui';
import { HeroProxy } from '../../hero/HeroProxy';
import { withSkin } from '../../ui';
import { SymbolConfig, type Talisman } from './SymbolConfig';
import { SymbolConst } from './SymbolEvent';
import { levelText, SPARE_CHANGES, showAttributes, showTalents, showTalisman, starText } from './words';

const CHOICE_VIEW = 47710;
const UPGRADE_VIEW = 47711;
const STAR_VIEW = 47712;

/** Details of a talisman: attributes from its level and star, its talents, and the generals who can wear it. */
export class SymbolDetailsView extends withSkin(SlotDetailsView<Talisman>, 'SymbolDetailsSkin', 'release_bigbanner') {
  protected override readonly dialog = { title: 17213 };
  protected readonly redrawOn = SPARE_CHANGES;
  #talisman!: Talisman;
  /** The general who wears the talisman, and the slot. */
  #worn?: { hero: number; slot: number };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labLevelTitle.text = App.tr(17206);
    this.labStarTitle.text = App.tr(17207);
    this.labWearers.text = App.tr(17208);
    this.labEverybody.text = App.tr(2302);
    this.labTips.text = App.tr(17255);
    this.labPath.text = App.tr(11621);
    // `btnTake` takes the talisman off.
    this.btnTake.label = App.tr(17211);
    this.btnUpgrade.label = App.tr(17209);
    this.btnStar.label = App.tr(17210);
  }

  /** If only the type is given, shows a talisman without levels and stars. */
  override open(
    talisman?: Partial<Talisman> & Pick<Talisman, 'tid'>,
    mode: number = SymbolConst.PREVIEW,
    hero = 0,
    slot = 0,
  ): void {
    super.open();
    if (!talisman) {
      console.warn('兵符数据提供不完整');
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    const { id = 0, tid, lv = 0, star = 0, step = 0 } = talisman;
    this.#talisman = { id, tid, lv, star, step };
    this.#worn = mode === SymbolConst.DETAILS ? { hero, slot } : undefined;
    this.scope.tap(this.btnSwap, this.#swap, this);
    this.scope.tap(this.btnTake, this.#takeOff, this);
    this.scope.tap(this.btnUpgrade, this.#upgrade, this);
    this.scope.tap(this.btnStar, this.#upStar, this);
    this.follow();
  }

  protected piece(): Talisman | undefined {
    if (!this.#worn) return this.#talisman;
    const { hero, symbol } = App.UserData;
    return symbol.get(hero.get(this.#worn.hero)?.psy?.[this.#worn.slot] ?? 0);
  }

  protected draw(talisman: Talisman, drawScope: Scope): void {
    this.#talisman = talisman;
    const row = SymbolConfig.symbol_base[talisman.tid];
    if (!row) return;
    showTalisman(this.icon, talisman);
    this.labScore.textFlow = App.tr2(17234, SymbolConfig.getScore(talisman));
    this.labLv.textFlow = levelText(talisman.lv);
    this.labStar.textFlow = starText(talisman);
    showAttributes(this.gLevel, SymbolConfig.getGradeAttribute(talisman));
    showAttributes(this.gStar, SymbolConfig.getStarAttribute(talisman));
    showTalents(this.listTalents, talisman);
    showWearers(this.listWearers, this.labEverybody, row.applyhero);
    showSources(drawScope, [this.one, this.two, this.three], row);
    this.#drawButtons(talisman.id);
  }

  #drawButtons(id: number): void {
    const worn = this.#worn;
    const { hero, symbol } = App.UserData;
    for (const button of [this.btnTake, this.btnUpgrade, this.btnStar]) button.excluded = !worn;
    this.btnSwap.label = App.tr(worn ? 17212 : 17217);
    this.btnSwap.setRedPoint(Boolean(worn && hero.canSymbolWear(worn.hero, worn.slot)));
    this.btnUpgrade.setRedPoint(symbol.canSymbolUpGrade(id));
    this.btnStar.setRedPoint(symbol.canSymbolUpStar(id));
  }

  #swap(): void {
    if (this.#worn) App.ViewMgr.open(CHOICE_VIEW, this.#worn.hero, this.#worn.slot);
    else this.closeSelf();
  }

  #takeOff(): void {
    void HeroProxy.inst().heroSymbolPutoffReq(this.#worn!.hero, this.#worn!.slot);
    this.closeSelf();
  }

  #upgrade(): void {
    if (HeroProxy.inst().isPuttingOn) ui.toast(pleaseWait());
    else if (this.#talisman.lv >= SymbolConfig.maxLevel) ui.toast(App.tr(17276));
    else App.ViewMgr.open(UPGRADE_VIEW, this.#talisman.id);
  }

  #upStar(): void {
    if (HeroProxy.inst().isPuttingOn) ui.toast(pleaseWait());
    else if (SymbolConfig.isTopStar(this.#talisman)) ui.toast(App.tr(17277));
    else App.ViewMgr.open(STAR_VIEW, this.#talisman.id);
  }
}
