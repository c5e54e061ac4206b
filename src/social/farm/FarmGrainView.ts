import { ask } from '../../common';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import { DateUtils, escapeText, ItemConfig, Row, withSkin } from '../../ui';
import { FarmConfig } from './FarmConfig';
import { FarmEvent } from './FarmEvent';
import type { FarmModel } from './FarmModel';
import { FarmProxy } from './FarmProxy';
import { rob } from './robbing';
import type { Convoy } from './types';

const RECORDS = 48508;
const LOAD = 48509;
const ESCORT = 48506;

/** Lane of each convoy by its index. The middle of the road fills first. */
const LANES = [2, 3, 1, 4, 0];
const LANE_HEIGHT = 106;
const [START, END] = [-210, 624];
/** Speed in pixels per second. */
const SPEED = 50;
const REFRESH_SECONDS = 10;
const CLOCK = 1;

const REFUSALS: Record<number, number> = { 1: 18203, 2: 18204 };

const farm = (): FarmModel => App.UserData.farm;
const formatTime = (ms: number): string => DateUtils.formatByType(ms, CLOCK);

/** A cart on the road. */
export class FarmGrainItemRenderer extends withSkin(Row<Convoy>, 'FarmGrainItemSkin') {
  protected override draw({ n, sa, c, f, rn = 0 }: Convoy): void {
    this.lbName.text = `${n}.${sa}`;
    this.imgGrain.source = ItemConfig.getItemIcon(c);
    this.imgGuard.visible = Boolean(f);
    this.lbShow.textFlow = f ? App.tr2(18209) : App.tr2(18210, rn);
    this.lbShow.visible = this.lbShow.includeInLayout = Boolean(f) || rn > 0;
    this.scope.every(1000, this.updateTime, this);
    this.scope.tap(this, this.clickEvent, this);
    this.updateTime();
    this.showMove();
  }

  /** Moves to the end of the road, then continues from its beginning. */
  showMove(): void {
    const roll = () => {
      this.scope
        .tween(this)
        .to({ x: END }, ((END - this.x) * 1000) / SPEED)
        .call(() => {
          this.x = START;
          roll();
        });
    };
    roll();
  }

  updateTime(): void {
    const { left } = this.data;
    if (left.left() > 0) this.lbTime.text = formatTime(left.leftMs);
    else this.removeFromParent();
  }

  clickEvent(): void {
    const { id, f, r = 0, sa, n, sc, c, num } = this.data;
    // Refused are escorted convoys, those that the player has robbed, his own, and all when no robbery is left today.
    const refusal = f ? 17978 : r ? REFUSALS[r] : id === farm().my?.id ? 17979 : farm().ln > 0 ? undefined : 17993;
    if (refusal) ui.toast(App.tr(refusal));
    if (refusal || r) return;
    const gain = Math.min(FarmConfig.number('MaxBenefits'), Math.floor(num * FarmConfig.number('plunderProfit')));
    const question = App.tr(17954, escapeText(`${sa}.${n}`), sc, ItemConfig.getItemName(c), gain);
    ask(question, () => rob(id), { title: App.tr(17953) });
  }
}

/** Tab of the road: the player's own convoy, and those that he can rob. */
export class FarmGrainView extends withSkin(BaseUiView, 'FarmGrainSkin') {
  #refreshIn = 0;

  override open(): void {
    super.open();
    const { scope } = this;
    this.btnSet.label = App.tr(17943);
    this.btnStart.label = App.tr(17960);
    this.#refreshIn = 0;
    scope.tap(this.btnBg, () => App.ViewMgr.open(RECORDS, farm().rr > 0));
    scope.tap(this.btnChange, this.#refresh, this);
    scope.tap(this.btnSet, this.#openEscort, this);
    scope.tap(this.btnStart, this.#start, this);
    scope.on([FarmEvent.FARM_ENTER_TRANSPORT_GRAIN, FarmEvent.FARM_TRANSPORT_CHANGE], this.updateView, this);
    scope.on([FarmEvent.FARM_LOOK_ROB_REPORT, FarmEvent.FARM_PUSH, CommEvent.DAOJU_GX], this.#showOwn, this);
    scope.on(FarmEvent.FARM_TRANSPORT_PUSH, () => farm().my || this.#load());
    scope.on(FarmEvent.FARM_TRANSPORT_EMPLOY, this.#load, this);
    scope.every(1000, this.updateTime, this);
    scope.add(() => this.grpGrain.removeChildren());
    this.#showOwn();
    scope.load(this.#load, this);
  }

  #load(): void {
    void FarmProxy.inst().farmGrainReq();
  }

  updateTime(): void {
    this.#refreshIn = Math.max(0, this.#refreshIn - 1);
    this.#showOwn();
  }

  #showOwn(): void {
    const { my, rr, ln } = farm();
    const left = my?.left.leftMs ?? 0;
    this.lbNum.textFlow = App.tr2(17941, ln);
    this.grpCd.visible = left > 0;
    this.lbCd.text = formatTime(left);
    this.btnBg.setRedPoint(rr > 0);
    this.btnStart.setRedPoint(farm().getGrainSelectRed() > 0);
  }

  updateView(): void {
    const { cs } = farm();
    this.lbTime.textFlow = App.tr2(17942, FarmConfig.getInitVale('dutyFree'));
    this.grpGrain.removeChildren();
    const carts = cs.slice(0, LANES.length).map((convoy, index) => {
      // All carts start within sight.
      const x = Math.random() * (END + START);
      return Object.assign(new FarmGrainItemRenderer(), { data: convoy, x, y: LANES[index]! * LANE_HEIGHT });
    });
    // Carts in nearer lanes cover those behind them.
    for (const cart of carts.sort((a, b) => a.y - b.y)) this.grpGrain.addChild(cart);
    this.#showOwn();
  }

  #refresh(): void {
    if (this.#refreshIn > 0) {
      ui.toast(App.tr(17999, this.#refreshIn));
      return;
    }
    this.#refreshIn = REFRESH_SECONDS;
    void FarmProxy.inst().farmChangeReq();
  }

  #openEscort(): void {
    const { my } = farm();
    if (!my) ui.toast(App.tr(17949));
    else if (my.f) ui.toast(App.tr(18205));
    else App.ViewMgr.open(ESCORT);
  }

  #start(): void {
    const { my, free } = farm();
    if (my) ui.toast(App.tr(17950));
    else if (free === 0) ui.toast(App.tr(18208));
    else App.ViewMgr.open(LOAD);
  }
}
