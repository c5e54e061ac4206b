import { payFor } from '../../common';
import { App } from '../../core/App';
import type { RowOf } from '../../core/GameData';
import { pairs } from '../../core/kv';
import { DateUtils, DialogView, escapeText, ItemConfig, listIn, Row, showItems, UIUtils, withSkin } from '../../ui';
import { type Donation, DonationType } from '../types';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';
import type { UnioModel } from '../UnioModel';
import { UnioProxy } from '../UnioProxy';

const unio = (): UnioModel => App.UserData.unio;

/** A donation that the player can make: its row in the table, and its state. */
interface DonationKind {
  ItemData: RowOf<'legion_contribute'>;
  /** A `DonationType`. */
  state: number;
}

/** One of the three donations (coins, gold or much gold), with its price and reward. */
export class UnioDonationsItemRenderer extends withSkin(Row<DonationKind>, 'UnioDonationsItemRendererSkin') {
  override get recordId(): number {
    return this.data.ItemData.id;
  }

  protected draw({ ItemData: { id, icon, score, reward, cost }, state }: DonationKind): void {
    const [price] = pairs(cost);
    const isAvailable = state === DonationType.DONATION;
    const isDone = state === DonationType.DONATIONFINISH;
    this.imgBg.source = icon;
    this.labelTitle.textFlow = App.tr2(4018);
    this.labelTip.textFlow = App.tr2(4019, score);
    showItems(this.scope, this.listGoods, reward, { scale: 0.6 });
    this.imgSpend.source = ItemConfig.getItemIcon(price!.k);
    this.labelSpend.text = String(price!.v);
    this.imgSpend.visible = this.labelSpend.visible = isAvailable;
    this.btnDonation.visible = !isDone;
    this.btnDonation.label = state === DonationType.NODONATION ? App.tr(4020) : '';
    this.btnDonation.setBgGray(!isAvailable);
    this.imgFinsh.visible = isDone;
    this.scope.tap(this.groupBtn, () => {
      if (isAvailable) payFor(price!, { pay: () => UnioProxy.inst().legionContributeReq(id) });
    });
  }
}

const GRADE_TEXTS: Record<number, number> = { 1: 4021, 2: 4022, 3: 4023 };

/** A donation with its time and donor. */
export class UnioRecordItemRenderer extends withSkin(Row<Donation>, 'UnioRecordItemRendererSkin') {
  protected draw({ time, grade, name }: Donation): void {
    this.title.text = DateUtils.getFormatBySecond18(time);
    this.tips.textFlow = App.tr2(GRADE_TEXTS[grade]!, escapeText(name));
  }
}

interface Chest {
  /** Required points, and contents. */
  score: number;
  value: string;
}

/** A chest on the bar. A tap collects it if it has been reached, and otherwise shows its contents. */
export class UnioDonationChest extends withSkin(Row<Chest>, 'UnioDonationChestSkin') {
  protected draw({ score, value }: Chest): void {
    const taken = Boolean(unio().getDtv()?.hadRew.includes(score));
    const reached = unio().getAld() >= score;
    this.labelScore.text = String(score);
    this.imgLight.visible = reached && !taken;
    UIUtils.setGrayFilter(this.imgChest, taken);
    this.scope.tap(this.imgChest, () => {
      const note = taken ? App.tr(4043) : App.tr(4005, score);
      if (reached && !taken) void UnioProxy.inst().legionGetConRewReq(score);
      else App.CtrlMgr.getCtrl(10016)?.openUnioCommon(pairs(value), App.tr(4050), note);
    });
  }
}

/** Donations of the members, and the chests that they unlock together. */
export class UnioDonationsView extends withSkin(DialogView, 'UnioDonationsViewSkin') {
  protected override readonly dialog = { title: 4000, help: { part: 'btnTip', title: 4137, text: 4138 } };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labelTip1.textFlow = App.tr2(4002);
    this.nobodyLb.text = App.tr(4051);
    this.progress.labelVis = false;
  }

  override open(): void {
    super.open();
    const { LEGION_PUSH, LEGION_CONTRIBUTE, LEGION_GET_CON_REW } = UnioEvent;
    this.scope.on([LEGION_PUSH, LEGION_CONTRIBUTE, LEGION_GET_CON_REW], this.#draw, this);
    this.#draw();
  }

  #draw(): void {
    this.labelTitle.textFlow = App.tr2(4003, unio().getAld());
    this.#showChests();
    this.#showGrades();
    const records = (unio().getDrl() ?? []).slice(0, UnioConfig.number('messageNum'));
    this.nobodyLb.visible = !records.length;
    const list = listIn<Donation>(this.scope, this.listTips, { row: UnioRecordItemRenderer, gap: 2 });
    list.refreshList(records, true);
  }

  /** Places the chests on the bar, at the points that they require. */
  #showChests(): void {
    const chests = UnioConfig.dailyTask;
    const maxPoints = chests.at(-1)?.score ?? 0;
    Object.assign(this.progress, { maximum: maxPoints, value: Math.min(unio().getAld(), maxPoints) });
    this.groupAward.removeChildren();
    for (const data of chests) {
      const x = (data.score / maxPoints) * this.groupAward.width;
      this.groupAward.addChild(Object.assign(new UnioDonationChest(), { data, x }));
    }
  }

  #showGrades(): void {
    const { hadDon = 0, hadContri = [] } = unio().getDtv() ?? {};
    const left = Math.max(0, UnioConfig.number('contributeTime') - hadDon);
    this.labelTip.text = App.tr(4001, left);
    const stateOf = (id: number) => (hadContri.includes(id) ? DonationType.DONATIONFINISH : DonationType.NODONATION);
    const grades = Object.values(UnioConfig.legion_contribute).map(row => ({
      ItemData: row,
      state: left ? DonationType.DONATION : stateOf(row.id),
    }));
    listIn<DonationKind>(this.scope, this.listDonation, { row: UnioDonationsItemRenderer }).refreshList(grades, true);
  }
}
