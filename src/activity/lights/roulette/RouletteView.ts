import { firstEnd, follow, RULES_TITLE } from '../../../common/activity/follow';
import { reveal } from '../../../common/activity/reveal';
import { showGained } from '../../../common/gains';
import { payFor } from '../../../common/pay';
import { App } from '../../../core/App';
import { pleaseWait } from '../../../core/locks';
import type { Scope } from '../../../core/scope';
import { SHOP_WINDOW } from '../../../core/views/screens';
import { ItemRenderer } from '../../../engine';
import { runLight } from '../../../recruit/draw/runningLight';
import { Feature, platform } from '../../../start/platform';
import { DialogView, escapeText, type IconData, ItemConfig, icons, listIn, Row, withSkin } from '../../../ui';
import { lightOver } from '../lightOver';
import { PrizesView } from '../prizes';
import { bindSkipBox } from '../skipBox';
import { act10120, board, type Prize, refreshing, type Spun, type Won } from './activity';

const PRIZES = 51701;
/** Arguments of the shop window: its entrance (a group of shops), and the shop that it shows first. */
const [ENTRANCE, SHOP_ID] = [10, 304];
const [SLOTS, MAX_RECORDS] = [12, 21];
const { gold } = ItemConfig.resourceIds;

/** Returns the icon of a prize: a number of items, or a percentage of the pool. */
const prizeIcon = ({ id, num, per = 0 }: Prize, look: Partial<IconData> = {}): IconData[] =>
  icons([{ k: id, v: num || per }], { isShowCount: true, isShowSmall: !num && per > 0, ...look });

export class Act10120View extends withSkin(DialogView, 'Act10120Skin') {
  protected override readonly dialog = { title: 21300, backdrop: false };
  #isSpinning = false;

  get #slots(): Act10120ItemRenderer[] {
    return this.grpBoard.children as Act10120ItemRenderer[];
  }

  override open(): void {
    super.open();
    this.#isSpinning = false;
    this.ck.label = App.tr(21303);
    bindSkipBox(this.scope, this.ck, act10120.model);
    this.lbMf.text = App.tr(21304);
    this.lbStr1.text = this.lbStr2.text = App.tr(21305);
    this.btnShop.label = App.tr(21310);
    this.btnReward.label = App.tr(21311);
    this.btnShop.excluded = !platform.checkFuncON(Feature.shops);
    this.scope.tap(this.btnShop, () => App.ViewMgr.open(SHOP_WINDOW, ENTRANCE, SHOP_ID));
    this.scope.tap(this.btnReward, () => App.ViewMgr.open(PRIZES));
    this.scope.tap(this.btnOne, () => this.#buy(act10120.data.rl ? 0 : act10120.data.one.v, () => this.#spin(1)));
    this.scope.tap(this.btnTen, () => this.#buy(act10120.data.ten.v, () => this.#spin(10)));
    this.scope.tap(this.btnNew, () => this.#buy(act10120.data.rf.v, () => act10120.proxy.act10120RefreshReq()));
    const left = () => App.tr2(21307, Number((act10120.data.bc * 100).toFixed(2)), firstEnd(act10120.data));
    follow(this.scope, act10120, {
      time: [this.lbCd, left],
      help: [this.btnHelp, RULES_TITLE],
      draw: () => this.#isSpinning || this.#draw(),
    });
  }

  #buy(price: number, act: () => unknown): void {
    if (this.#isSpinning) return;
    // Until the reply to a refresh, the prizes on the board are unknown.
    const refused = () => (refreshing() ? pleaseWait() : price > 0 && act10120.refusal());
    payFor({ k: gold, v: price }, { refused, pay: act });
  }

  #draw(): void {
    // Free spins, price of a refresh (`rf`), gold in the pool (`bo`), bought item (`g`), and latest prizes (`rrl`).
    const { rl, one, ten, rf, bo, g, rrl } = act10120.data;
    const slots = board();
    for (const [index, slot] of this.#slots.entries()) slot.data = slots.get(index + 1) ?? { id: 0 };
    this.lbMf.visible = rl > 0;
    this.grpOne.visible = !rl;
    for (const [label, { v }] of [
      [this.lbOne, one],
      [this.lbTen, ten],
      [this.lbNew, rf],
      [this.lbShow, bo],
    ] as const)
      label.text = String(v);
    this.btnOne.label = App.tr(21306, 1, ItemConfig.getItemName(g));
    this.btnTen.label = App.tr(21306, 10, ItemConfig.getItemName(g));
    const records = rrl.slice(-MAX_RECORDS).reverse();
    const look = { row: Act10120SItemRenderer, gap: 0, arrows: false };
    listIn<Won>(this.scope, this.listRecord, look).refreshList(records);
  }

  async #spin(count: number): Promise<void> {
    this.#isSpinning = true;
    const reply = act10120.proxy.act10120TurnReq(count);
    await reveal(this.scope, reply, this.#play, showGained);
    this.#isSpinning = false;
    // The board does not change under the light, so changes that came meanwhile are drawn now.
    App.EventMgr.event(act10120.changed);
  }

  readonly #play = (animation: Scope, { tg }: Spun, done: () => void): void => {
    const [target = 0] = [...board()].find(([, { uid }]) => uid === tg) ?? [];
    if (this.ck.selected) done();
    else runLight(animation, { slots: SLOTS, target, light: lightOver(animation, this.#slots), done });
  };
}

/** Slot with a prize. */
export class Act10120ItemRenderer extends withSkin(Row<Prize & { rate?: number }>, 'act10094ItemSkin') {
  protected override draw(prize: Prize & { rate?: number }): void {
    const [icon] = prizeIcon(prize, { isBottom: false, scale: 0.7 });
    this.itemIV.visible = Boolean(icon);
    if (icon) this.itemIV.data = icon;
    this.jp.visible = prize.rate === 1;
  }
}

export class Act10120SItemRenderer extends withSkin(ItemRenderer<Won>, 'Act10120SItemSkin') {
  protected override dataChanged(): void {
    if (!this.data) return;
    const { n, ob } = this.data;
    this.lbName.textFlow = App.tr2(21301, escapeText(n));
    this.imgItem.source = ItemConfig.getItemIcon(ob.k);
    this.lbNum.textFlow = App.tr2(21302, ob.v);
  }
}

const FIXED_AMOUNT = 1;

export class Act10120RewardView extends PrizesView {
  protected override readonly dialog = { title: 21308 };
  protected readonly introduction = 21309;

  override open(): void {
    super.open();
    // Prizes with the same item and the same amount or share are shown once.
    const prizes = new Map(
      act10120.data.pv.map(prize => [`${prize.id} ${prize.ty === FIXED_AMOUNT ? prize.num : `${prize.per}%`}`, prize]),
    );
    this.show([...prizes.values()].flatMap(prize => prizeIcon(prize)));
  }
}
