import { payFor } from '../../../common';
import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { DialogView, ItemConfig, withSkin } from '../../../ui';
import { disableIfOver } from '../../framework/sales';
import {
  captainOf,
  createdOrders,
  FILLED,
  type Goods,
  getDiscount,
  limit,
  missingMembers,
  type Order,
  orderOf,
  ownOrderOf,
  priceAt,
  roleIn,
  rulesOf,
  swornBrothers,
} from './activity';
import { offerGold, showCaptain, showHead, UNTIL_OVER, withGold } from './rows';

const SEATS = [0, 1, 2] as const;
const EMPTY_SEAT = 'tyjy_fonts_xuweiyd_png';
const PLAIN_FRAME = 'com_img_wjpzk01_png';
/** Scale of the captain's head, which has a wider frame. */
const CAPTAIN_HEAD_SCALE = 0.88;
const ICON = { scale: 97 / 108, isBottom: false };
const { gold } = ItemConfig.resourceIds;

const isOrder = (row: Goods | Order): row is Order => 'joins' in row;

/** Dialog of one group. The player can create or join the group, or buy alone without waiting. */
export class SwornBrothersTeamMainView extends withSkin(DialogView, 'SwornBrothersTeamMainSkin') {
  #row?: Goods | Order;
  #onStart?: () => void;
  /** Bindings of the row that is currently drawn. */
  readonly #rowScope = this.scope.child();

  override open(row?: Goods | Order): void {
    super.open();
    this.#row = row;
    this.rulesLb.text = rulesOf().join('\n');
    this.scope.tap(this.startBtn, () => this.#onStart?.());
    // A new group replaces its goods, even if the player has opened the dialog again before the reply. Otherwise he could
    // create another group by accident.
    const created = () => (row && !isOrder(row) ? createdOrders(row.id) : []);
    const earlierIds = created().map(({ orderId }) => orderId);
    const draw = () => {
      this.#row = created().find(({ orderId }) => !earlierIds.includes(orderId)) ?? this.#row;
      this.#draw();
    };
    follow(this.scope, swornBrothers, { draw });
  }

  #draw(): void {
    this.#rowScope.clear();
    this.#onStart = undefined;
    const row = this.#row;
    if (!row) return;
    const { item, orgPrice } = row;
    this.itemIV.show(item, ICON);
    this.nameLb.text = ItemConfig.getItemName(item.k);
    this.oldValueLb.text = App.tr(14012, orgPrice);
    this.stateLb.visible = this.stateImg.visible = this.tipsLb.visible = false;
    if (isOrder(row)) this.#drawOrder(orderOf(row.orderId) ?? row);
    else this.#drawGoods(row);
  }

  #showButton(text: number, act: () => void, tips?: string): void {
    this.startBtn.visible = true;
    if (disableIfOver(swornBrothers, this.startBtn)) return;
    this.startBtn.setAction(App.tr(text), true, false);
    this.#onStart = act;
    this.#showTips(tips);
  }

  #showTips(tips = ''): void {
    this.tipsLb.visible = Boolean(tips);
    this.tipsLb.text = tips;
  }

  #drawGoods(goods: Goods): void {
    this.dlg.title = App.tr(14014);
    this.discountLb.text = App.tr(14025, goods.discount);
    this.nowValueLb.text = App.tr(14013, goods.curPrice);
    this.captionLb.text = App.tr(14027);
    this.lackLb.text = App.tr(14018, limit('team'));
    this.#drawMembers([]);
    this.#showButton(14033, () => void swornBrothers.proxy.swornBrothersOpenReq(goods.id));
  }

  #drawOrder(order: Order): void {
    const role = roleIn(order);
    const discount = getDiscount(order);
    this.dlg.title = App.tr(role === 'captain' ? 14014 : 14015);
    this.discountLb.text = App.tr(14026, discount);
    this.nowValueLb.text = App.tr(14013, priceAt(order, discount));
    showCaptain(this.captionLb, order);
    this.lackLb.text = App.tr(14018, missingMembers(order));
    const captain = captainOf(order);
    this.#drawMembers([captain, ...order.joins.filter(member => member !== captain)]);
    this.startBtn.visible = false;
    const state = role === 'stranger' ? 0 : (ownOrderOf(order.orderId)?.state ?? 0);
    if (state) {
      this.stateImg.visible = true;
      this.stateImg.source = `tyjy_fonts_qdcg${state === FILLED ? 2 : 3}_png`;
      return;
    }
    if (order.cd) this.#rowScope.countdown(this.stateLb, order.cd, UNTIL_OVER);
    if (role === 'captain') this.#showButton(14032, () => this.#buy(order), App.tr(14021));
    else if (role === 'stranger') this.#drawJoining(order);
  }

  /** Shows the price of joining to a player who is not a member, or that the group is full or over. */
  #drawJoining(order: Order): void {
    if (order.isFinish || !missingMembers(order) || !orderOf(order.orderId)) {
      this.#showTips(App.tr(14042));
      return;
    }
    const discount = getDiscount(order, 1);
    const join = () => void swornBrothers.proxy.swornBrothersJoinReq(order.orderId);
    this.#showButton(14034, () => withGold(priceAt(order, discount), 'join', join), App.tr(14031, discount));
  }

  #buy(shown: Order): void {
    const { orderId } = shown;
    const order = () => orderOf(orderId) ?? shown;
    payFor(() => ({ k: gold, v: order().curPrice }), {
      ask: () => [14037, order().discount],
      look: { single: true },
      priced: true,
      // The group may have filled or expired while the question was open.
      refused() {
        const { state = 0 } = ownOrderOf(orderId) ?? {};
        return state > 0 ? App.tr(state === FILLED ? 14043 : 14044) : swornBrothers.refusal();
      },
      lack: () => offerGold(order().curPrice),
      pay: () => void swornBrothers.proxy.swornBrothersBuyReq(orderId),
    });
  }

  #drawMembers(members: (Order['joins'][0] | undefined)[]): void {
    for (const seat of SEATS) {
      const [head, frame, name] = [this[`iconImg${seat}`], this[`kuangImg${seat}`], this[`playNameLb${seat}`]];
      const member = members[seat];
      this[`captureImg${seat}`].visible = Boolean(member?.isCap);
      name.visible = Boolean(member);
      head.scale = seat === 0 && member ? CAPTAIN_HEAD_SCALE : 1;
      name.text = member?.name ?? '';
      head.source = EMPTY_SEAT;
      frame.source = PLAIN_FRAME;
      if (member) showHead([head, frame], member);
    }
  }
}
