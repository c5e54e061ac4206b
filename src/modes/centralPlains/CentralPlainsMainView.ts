import { explain } from '../../common';
import { App } from '../../core/App';
import { BaseUiView, type WideLayout } from '../../core/views/BaseUiView';
import { TOP_BAR } from '../../core/views/screens';
import { UIEvent } from '../../engine';
import { withSkin } from '../../ui';
import { CentralPlainsEvent, centralPlains } from './mode';
import { factionName, MINUTES_AND_SECONDS } from './plains';

/** The two maps. */
const [CAMP, COUNTRY] = [47002, 47003];
const [TOP_TEN, PRIZES] = [47004, 47005];

/** Frame of both maps: points of the factions, time left, and buttons. It opens the map on which the player is. */
export class CentralPlainsMainView extends withSkin(BaseUiView, 'CentralPlainsMainSkin') {
  override readonly onDisconnect = 'leaves';
  override readonly wide: WideLayout = {};

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.ck.label = App.tr(14472);
    this.desc.label = App.tr(144003);
  }

  override open(): void {
    super.open();
    const { scope } = this;
    this.#showMoney(false);
    scope.onEnd(() => this.#showMoney(true));
    scope.tap(this.igRank, () => App.ViewMgr.open(TOP_TEN));
    scope.tap(this.rewardBtn, () => App.ViewMgr.open(PRIZES));
    scope.tap(this.desc, () => explain(App.tr(144003), App.tr(14413)));
    scope.tap(this.back, this.doBack, this);
    scope.listen(this.ck, UIEvent.CHANGE, () => App.EventMgr.event(CentralPlainsEvent.CHANGE_FOLLOW, this.ck.selected));
    centralPlains.follow(scope, () => this.#draw());
    this.#countDown();
  }

  override close(): void {
    for (const view of [CAMP, COUNTRY, TOP_TEN]) App.ViewMgr.close(view);
  }

  override goBack(): void {
    this.doBack();
  }

  doBack(): void {
    centralPlains.leave();
  }

  /** Shows or hides the currencies in the top bar, because the points of the factions are in their place. */
  #showMoney(on: boolean): void {
    const bar = App.ViewMgr.getOpenView(TOP_BAR);
    if (bar) bar.getMoneyBtn.visible = bar.getDamMoney.visible = on;
  }

  #draw(): void {
    // The player's faction is `con`, the points of all factions are in `conp`, and `p` are those of the player.
    const { world, map, con, conp, p } = centralPlains.data;
    for (const [index, label] of [this.weiIg, this.shuIg, this.wuIg, this.qunIg].entries())
      label.text = String(conp[index + 1] ?? 0);
    this.campdesc.textFlow = App.tr2(144001, factionName(con), p);
    if (!map) return;
    const [shownMap, otherMap] = world ? [COUNTRY, CAMP] : [CAMP, COUNTRY];
    this.ck.visible = this.ckbg.visible = world;
    if (App.ViewMgr.isOpen(shownMap)) return;
    this.ck.selected = false;
    App.ViewMgr.close(otherMap);
    App.ViewMgr.open(shownMap);
  }

  #countDown(): void {
    this.scope.countdown(this.timecount, centralPlains.data.cd, { text: 144002, form: MINUTES_AND_SECONDS });
  }
}
