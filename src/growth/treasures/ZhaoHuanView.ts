import { explain } from '../../common';
import { ActivityIds } from '../../common/activity/ActivityConst';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { type KV, pairs } from '../../core/kv';
import { BaseUiView } from '../../core/views/BaseUiView';
import { RECHARGE_WINDOW } from '../../core/views/screens';
import type { Image, Label } from '../../engine';
import { Feature, platform } from '../../start/platform';
import { ItemConfig, StringUtils, standTreasure, withSkin } from '../../ui';
import { drawPrice, drawTreasures } from './draw';
import { GuoQiConfig } from './GuoQiConfig';
import { GuoQiEvent } from './GuoQiEvent';

const POOLS_VIEW = 30706;
const MAX_GOLD_DRAWS = 10;

/** Interval between the treasures on show, and how long each one fades and stays. */
const SHOW = { every: 3000, fade: 500, stay: 2000 };

/** Tab for drawing treasures: sometimes for free, otherwise for tickets or gold. */
export class ZhaoHuanView extends withSkin(BaseUiView, 'ZhaoHuanSkin') {
  #shownIndex = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.oneBtn.label = App.tr(1170);
    this.tenBtn.label = App.tr(1171);
    this.xiangqingBtn.label = App.tr(1141);
    this.tequan.textFlow = App.tr2(1137);
  }

  override open(): void {
    super.open();
    this.scope.tap(this.oneBtn, this.oneEvent, this);
    this.scope.tap(this.tenBtn, this.tenEvent, this);
    this.scope.tap(this.tequan, this.jumpView, this);
    this.scope.tap(this.tipBtn, this.openTip, this);
    this.scope.tap(this.xiangqingBtn, () => App.ViewMgr.open(POOLS_VIEW));
    this.scope.on([GuoQiEvent.GUOQI_ZMGX, GuoQiEvent.GUOQI_RED, CommEvent.DAOJU_GX], this.update, this);
    this.update();
    this.#shownIndex = 0;
    this.showGQModel();
    this.scope.every(SHOW.every, this.showGQModel, this);
  }

  update(): void {
    const { rn, gn, pd } = App.UserData.guoqi.guoqiData;
    const [ticket] = pairs(GuoQiConfig.getExpend()) as [KV];
    this.costicon.source = ItemConfig.getItemIcon(ticket.k);
    this.cost.text = StringUtils.getResourcesStr(ItemConfig.getItemCount(ticket.k));
    this.tip.text = App.tr(1136, gn, MAX_GOLD_DRAWS);
    this.tequan.visible = pd <= 0 && platform.checkFuncON(Feature.shops);
    this.tishi.text = pd > 0 ? App.tr(4523, pd) : App.tr(1138);
    this.tipBtn.visible = pd > 0;
    this.oneBtn.setRedPoint(rn > 0);
    // Despite its name, `tencost0` is the price of a single draw.
    this.#showPrice(this.costIcon0, this.tencost0, drawPrice(1));
    this.#showPrice(this.costIcon, this.tencost, drawPrice(10));
    this.#showFree();
  }

  #showPrice(icon: Image, label: Label, { k, v }: KV): void {
    icon.source = ItemConfig.getItemIcon(k);
    label.text = String(v);
    label.textColor = ItemConfig.getItemCount(k) >= v ? 0x7a4418 : 0xad1800;
  }

  /** Shows the free draws, or the time until the next one. When that time is over, the server sends a push. */
  #showFree(): void {
    const { cd, guoqiData } = App.UserData.guoqi;
    const mustPay = guoqiData.rn <= 0;
    // `time` is the number of free draws, `time0` the countdown.
    this.time.visible = !mustPay;
    this.time.text = App.tr(1140, guoqiData.rn);
    this.costIcon0.visible = this.tencost0.visible = mustPay;
    this.time0.visible = mustPay && guoqiData.cd > 0;
    if (this.time0.visible) this.scope.countdown(this.time0, cd, { form: 1, text: 1139 });
    else App.TimerManager.removeAll(this.time0);
  }

  oneEvent(): void {
    drawTreasures(1);
  }

  tenEvent(): void {
    drawTreasures(10);
  }

  jumpView(): void {
    App.ViewMgr.open(RECHARGE_WINDOW, ActivityIds.TeQuan);
  }

  openTip(): void {
    explain(App.tr(9419), App.tr(9420));
  }

  /** Shows the next treasure. */
  showGQModel(): void {
    const tids = GuoQiConfig.setting('showId').split(';').map(Number);
    const row = GuoQiConfig.getGuoQiMsg(tids[this.#shownIndex % tids.length]!);
    this.#shownIndex++;
    if (!row) return;
    standTreasure(this.scope, this.gqbox, row.model, 2).shadow.visible = false;
    this.gqname.text = row.name;
    this.gqbox.alpha = 0;
    this.scope
      .tween(this.gqbox)
      .to({ alpha: 1 }, SHOW.fade)
      .wait(SHOW.stay)
      .to({ alpha: 0 }, SHOW.every - SHOW.stay - SHOW.fade);
  }
}
