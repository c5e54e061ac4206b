import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import {
  DateUtils,
  type DialogRules,
  DialogView,
  icons,
  listIn,
  RewardState,
  Row,
  TWO_UNITS,
  UIUtils,
  withSkin,
} from '../../ui';
import { ItemConfig } from '../../ui/items/ItemConfig';
import { IdleConfig, type OnlineGiftRow } from '../IdleConfig';
import { IdleEvent } from '../IdleEvent';
import { idle } from '../IdleModel';
import { OnlineGiftProxy } from './OnlineGiftProxy';

const GLOWING = 1;
const GRID = { requestedColumnCount: 4, horizontalGap: 7, verticalGap: 10 };

export class OnlineGiftGiftItemRenderer extends withSkin(Row<OnlineGiftRow>, 'OnlineGiftGiftItemSkin') {
  protected draw(gift: OnlineGiftRow): void {
    const state = idle().giftState(gift);
    const [goods] = pairs(gift.reward);
    const ready = state === RewardState.CAN_GET;
    const claimed = state === RewardState.GOT;
    const [icon] = icons([goods!], { isBottom: false, isGray: claimed, showEffect: ready ? GLOWING : 0 });
    if (icon) this.itemIV.data = icon;
    // The red stamp would be hard to see on a dark picture.
    this.itemIV.alpha = claimed ? 0.4 : 1;
    this.itemNameLb.text = ItemConfig.getItemName(goods!.k);
    this.timeLb.text = DateUtils.formatByType(gift.time, TWO_UNITS);
    this.getImg.visible = claimed;
    this.touchGrp.visible = ready;
    this.scope.tap(this.touchGrp, () => void OnlineGiftProxy.inst().onlineGiftGetReq(gift.id));
  }
}

/** Gifts for time online. */
export class OnlineGiftMainView extends withSkin(DialogView, 'OnlineGiftMainSkin', 'release_onlineGift') {
  protected override readonly dialog: DialogRules = { title: 4800 };
  /** States of all gifts, as the list shows them. */
  #shownStates = '';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.getBtn.label = App.tr(4802);
  }

  override open(): void {
    super.open();
    this.#shownStates = '';
    this.scope.tap(this.getBtn, () => void OnlineGiftProxy.inst().onlineGiftGetReq(0));
    this.scope.on(IdleEvent.IDLE_REFRESH, this.#tick, this);
    this.scope.every(1000, this.#tick, this);
    this.#tick();
  }

  #tick(): void {
    this.onlineTimeLb.textFlow = App.tr2(4801, idle().getOnlineTime());
    const gifts = Object.values(IdleConfig.dragon_online);
    const states = gifts.map(gift => idle().giftState(gift));
    if (String(states) === this.#shownStates) return;
    this.#shownStates = String(states);
    const ready = states.includes(RewardState.CAN_GET);
    this.getBtn.enabled = ready;
    UIUtils.setGrayFilter(this.getBtn, !ready);
    listIn(this.scope, this.itemGrp, { row: OnlineGiftGiftItemRenderer, grid: GRID }).refreshList(gifts);
  }
}
