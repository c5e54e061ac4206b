import { BattleProxy } from '../../battle/BattleProxy';
import { App } from '../../core/App';
import { ItemRenderer } from '../../engine';
import { DateUtils, escapeText, ItemConfig, listIn, Row, tabGround, withSkin } from '../../ui';
import { FarmEvent } from './FarmEvent';
import { FarmPopup } from './FarmPopup';
import { FarmProxy } from './FarmProxy';
import { openRobberies, strikeBack } from './robbing';
import type { ConvoyRecord, FarmBody, RobberyRecord } from './types';

const TIME_FORMAT = 2;
const NO_RECORDS_TEXT = 18259;
const STRIKE_BACK_TEXT = 17959;

const ARRIVAL_TEXT = 17919;
/** The text id of a robbery is one of these plus the kind of record, which starts at 1. */
const OWN_TEXTS = 17923;
const ALL_TEXTS = 17919;
/** Kind of record: the player was robbed, and can strike back. */
const ROBBED = 1;

/** Height of the window in its skin. The list of convoys makes it smaller. */
const FULL_HEIGHT = 900;

const formatTime = (time: number): string => DateUtils.formatByType(time, TIME_FORMAT);

/** Row of a convoy that has arrived. */
export class FarmTrsItemRenderer extends withSkin(ItemRenderer<ConvoyRecord>, 'FarmBgItemSkin') {
  protected override dataChanged(): void {
    const { t: time, n: owner, c: grain } = this.data;
    this.lbBg.textFlow = App.tr2(ARRIVAL_TEXT, formatTime(time), escapeText(owner), ItemConfig.getItemName(grain));
  }
}

abstract class RobberyRow extends withSkin(Row<RobberyRecord>, 'FarmRecordItemSkin') {
  protected abstract readonly texts: number;

  protected override draw({ ti: time, t: kind, args = [], fid, ty }: RobberyRecord): void {
    this.lbBg.textFlow = App.tr2(this.texts + kind, formatTime(time), ...args.map(escapeText));
    this.scope.tap(this.btnShow, () => void BattleProxy.inst().reportPlayBackReq(fid, ty, 0, undefined, openRobberies));
  }
}

/** Row of a robbery among all players. */
export class FarmSpsItemRenderer extends RobberyRow {
  protected readonly texts = ALL_TEXTS;
}

/** Row of a robbery that involves the player. */
export class FarmPpsItemRenderer extends RobberyRow {
  protected readonly texts = OWN_TEXTS;

  protected override draw(record: RobberyRecord): void {
    super.draw(record);
    const { t: kind, target } = record;
    if (kind !== ROBBED || !target) return;
    this.lbBg.textFlow = [...(this.lbBg.textFlow ?? []), { text: '　' }, ...App.tr2(STRIKE_BACK_TEXT)];
    this.scope.tap(this.lbBg, () => strikeBack(target));
  }
}

/** Popup with the records of convoys and robberies. */
export class FarmInfView extends FarmPopup {
  override open(robberies = false): void {
    super.open();
    this.lbAll.text = App.tr(17957);
    this.lbSelf.text = App.tr(17958);
    Object.assign(this.btn0, { visible: true, horizontalCenter: -132, label: App.tr(17955) });
    Object.assign(this.btn1, { visible: true, label: App.tr(17956) });
    this.scope.tap(this.btn0, () => this.#showTab(false));
    this.scope.tap(this.btn1, () => this.#showTab(true));
    this.scope.on([FarmEvent.FARM_LOOK_TRANSPORT_REPORT, FarmEvent.FARM_LOOK_ROB_REPORT], this.updateView, this);
    this.currentState = robberies ? 'record' : 'list';
    this.scope.load(() => this.#showTab(this.currentState === 'record'));
  }

  override openAgain(robberies = false): void {
    this.#showTab(robberies);
  }

  #showTab(robberies: boolean): void {
    this.currentState = robberies ? 'record' : 'list';
    this.frame!.title = App.tr(robberies ? 17956 : 17955);
    this.nothing.visible = false;
    if (robberies) this.btn0.parent!.height = this.frame!.dlgHeight = FULL_HEIGHT;
    this.btn0.bgStr = tabGround(!robberies);
    this.btn1.bgStr = tabGround(robberies);
    void (robberies ? FarmProxy.inst().farmLoodRobReportReq() : FarmProxy.inst().farmLookTransportReportReq());
  }

  updateView({ data: { trs: convoys, pps: ownRobberies, sps: allRobberies } = {} }: { data?: FarmBody }): void {
    if (convoys && this.currentState === 'list') this.show(convoys, FarmTrsItemRenderer, NO_RECORDS_TEXT);
    if (!ownRobberies && !allRobberies) return;
    listIn(this.scope, this.listSelf, { row: FarmPpsItemRenderer }).refreshList(ownRobberies ?? [], true);
    listIn(this.scope, this.listAll, { row: FarmSpsItemRenderer }).refreshList(allRobberies ?? [], true);
    this.nothing.visible = this.currentState === 'record' && !ownRobberies?.length;
    this.nothingLb.text = App.tr(NO_RECORDS_TEXT);
  }
}
