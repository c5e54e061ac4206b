import { payFor } from '../../common';
import { lightUp, showCosts } from '../../common/gear';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { EventName } from '../../core/EventMgr';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import type { Display, Group, Label, List, TextRun } from '../../engine';
import { type Button, DialogView, ItemConfig, type ItemIconView, withSkin } from '../../ui';
import { SymbolConfig, type Talisman } from './SymbolConfig';
import { SymbolEvent } from './SymbolEvent';
import { SymbolProxy } from './SymbolProxy';
import { levelText, showAttributes, showTalents, showTalisman, starText } from './words';

/** Rules of one of the two ways to raise a talisman. */
interface GrowthRules {
  title: number;
  button: number;
  done: EventName;
  /** Whether every tap pays, however quick, as for levels. */
  eachTap: boolean;
  isTop: (talisman: Talisman) => boolean;
  /** Returns the talisman after the next step, and the cost of that step. */
  next: (talisman: Talisman) => { grown: Talisman; cost?: KV } | undefined;
  text: (talisman: Talisman) => TextRun[];
  attributes: (talisman: Talisman) => KV[];
  red: (id: number) => boolean;
  send: (id: number) => unknown;
}

/** Base of the views that raise a talisman: they show the result and the cost of the next step. */
abstract class GrowthView extends DialogView {
  declare icon: ItemIconView;
  declare labNow: Label;
  declare labScoreNow: Label;
  declare gLinesNow: Group;
  declare labNext: Label;
  declare labScoreNext: Label;
  declare gLinesNext: Group;
  declare gNext: Group;
  declare imgArrow: Display;
  declare labCost: Label;
  declare listCost: List;
  declare btn: Button;
  declare gFlash: Group;

  protected abstract readonly rules: GrowthRules;
  #id = 0;

  constructor() {
    super();
    this.setResGp('release_bigbanner');
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labCost.text = App.tr(17219);
  }

  override open(id: number): void {
    super.open();
    this.#id = id;
    this.frame!.title = App.tr(this.rules.title);
    this.scope.tap(this.btn, this.#grow, this);
    this.scope.on(CommEvent.DAOJU_GX, this.#show, this);
    this.scope.on(this.rules.done, () => {
      this.#show();
      lightUp(this.scope, this.gFlash);
    });
    this.#show();
  }

  get #talisman(): Talisman | undefined {
    return App.UserData.symbol.get(this.#id);
  }

  #show(): void {
    const talisman = this.#talisman;
    if (talisman) this.show(talisman);
    else this.scope.frames(1, this.closeSelf, this);
  }

  protected show(talisman: Talisman): void {
    const { rules } = this;
    const top = rules.isTop(talisman);
    const next = top ? undefined : rules.next(talisman);
    showTalisman(this.icon, talisman);
    this.labNow.textFlow = rules.text(talisman);
    this.labScoreNow.textFlow = App.tr2(17218, SymbolConfig.getScore(talisman));
    showAttributes(this.gLinesNow, rules.attributes(talisman));
    this.gNext.excluded = this.imgArrow.excluded = !next;
    this.labCost.parent!.visible = Boolean(next?.cost);
    showCosts(this.listCost, next?.cost ? [next.cost] : []);
    this.btn.setEnabled(!top);
    this.btn.label = App.tr(top ? 17256 : rules.button);
    this.btn.setRedPoint(!top && rules.red(talisman.id));
    if (!next) return;
    this.labNext.textFlow = rules.text(next.grown);
    this.labScoreNext.textFlow = App.tr2(17218, SymbolConfig.getScore(next.grown));
    showAttributes(this.gLinesNext, rules.attributes(next.grown));
  }

  #grow(): void {
    const talisman = this.#talisman;
    if (!talisman) return;
    const cost = this.rules.isTop(talisman) ? undefined : this.rules.next(talisman)?.cost;
    if (!cost) {
      ui.toast(App.tr(2300));
      this.closeSelf();
      return;
    }
    payFor(() => cost, {
      ask: App.UserData.symbol.wouldSpendRaised(talisman.id, cost)
        ? ({ k }) => [17278, ItemConfig.getItemName(k)]
        : undefined,
      eachTap: this.rules.eachTap,
      pay: () => this.rules.send(talisman.id),
      lack: id => App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, ItemConfig.getItemData(id)!),
    });
  }
}

export class SymbolUpgradeView extends withSkin(GrowthView, 'SymbolUpgradeSkin') {
  protected readonly rules: GrowthRules = {
    title: 17214,
    button: 17209,
    done: SymbolEvent.SYMBOL_UPGRADE,
    eachTap: true,
    isTop: ({ lv }) => lv >= SymbolConfig.maxLevel,
    next: talisman => ({
      grown: { ...talisman, lv: talisman.lv + 1 },
      cost: SymbolConfig.levelCost(talisman.lv + 1),
    }),
    text: ({ lv }) => levelText(lv),
    attributes: talisman => SymbolConfig.getGradeAttribute(talisman),
    red: id => App.UserData.symbol.canSymbolUpGrade(id),
    send: id => SymbolProxy.inst().upgradeReq(id),
  };
}

export class SymbolUpStarView extends withSkin(GrowthView, 'SymbolUpStarSkin') {
  protected readonly rules: GrowthRules = {
    title: 17220,
    button: 17210,
    done: SymbolEvent.SYMBOL_UP_STAR,
    eachTap: false,
    isTop: talisman => SymbolConfig.isTopStar(talisman),
    next(talisman) {
      const next = SymbolConfig.nextStar(talisman);
      return next && { grown: { ...talisman, star: next.star, step: next.step }, cost: next.cost };
    },
    text: starText,
    attributes: talisman => SymbolConfig.getStarAttribute(talisman),
    red: id => App.UserData.symbol.canSymbolUpStar(id),
    send: id => SymbolProxy.inst().upStarReq(id),
  };

  protected override show(talisman: Talisman): void {
    super.show(talisman);
    showTalents(this.listTalents, talisman);
  }
}
