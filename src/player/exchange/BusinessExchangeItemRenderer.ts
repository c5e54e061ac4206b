import { FREE, payFor } from '../../common';
import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { ItemConfig, Row, StringUtils, UIUtils, withSkin } from '../../ui';
import { AvatarProxy } from '../AvatarProxy';

export interface ExchangeRow {
  id: number;
  icon: string;
  /** Number of coins, and the increase per level of the player. */
  item: number;
  addition: number;
  /** The price. Item -1 means that the exchange is free. */
  price: string;
  /** Number of exchanges until the next reset. */
  time: number;
}

const FREE_ITEM = -1;

/** Returns the number of coins, which depends on the player's level and VIP bonus. */
function exchangeAmount({ item, addition }: Pick<ExchangeRow, 'item' | 'addition'>): number {
  const { avatar, vipModel } = App.UserData;
  // The server calculates in the same order, so that both round to the same number.
  return Math.floor(((item + addition * avatar.level) * (100 * (1 + vipModel.getExchange()))) / 100);
}

export class BusinessExchangeItemRenderer extends withSkin(Row<ExchangeRow>, 'BusinessExchangeItemRendererSkin') {
  protected draw(row: ExchangeRow): void {
    const [price] = pairs(row.price);
    const left = Math.max(0, App.UserData.avatar.exchangesLeft(row.id));
    this.imgIcon.source = row.icon;
    this.labelTip.text = App.tr(2800);
    this.labelGet.text = App.tr(2801, StringUtils.getResourcesStr(exchangeAmount(row)));
    this.labelDaoJu.text =
      price!.k === FREE_ITEM ? App.tr(2802) : App.tr(2803, price!.v, ItemConfig.getItemName(price!.k));
    this.labelNum.text = App.tr(2804, left);
    UIUtils.setGrayFilter(this.btnClick, left === 0);
    UIUtils.setBtnEffect(this.btnClick);
    this.scope.tap(this.btnClick, this.#exchange, this);
  }

  #exchange(): void {
    const row = this.data;
    const [cost] = pairs(row.price);
    const price = cost!.k === FREE_ITEM ? FREE : cost!;
    const coinsText = () => StringUtils.getResourcesStr(exchangeAmount(row));
    const mustAsk = price !== FREE && !App.UserData.avatar.businessNoTip;
    payFor(() => price, {
      ask: mustAsk ? ({ k, v }) => [2806, v, ItemConfig.getItemName(k), coinsText()] : undefined,
      box(ticked) {
        App.UserData.avatar.businessNoTip = ticked;
      },
      // An activity that allows more exchanges may end while the question is open.
      refused: () => App.UserData.avatar.exchangesLeft(row.id) <= 0 && App.tr(2808),
      pay: () => void AvatarProxy.inst().avatarExchangeReq(row.id),
    });
  }
}
