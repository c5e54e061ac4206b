import { FREE, payFor } from '../../common';
import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { ItemConfig, Row, StringUtils, UIUtils, withSkin } from '../../ui';
import { AvatarProxy } from '../AvatarProxy';

export interface ExchangeRow {
  id: number;
  icon: string;
  /** What it brings, and what each level of the player adds. */
  item: number;
  addition: number;
  /** Of item -1 it costs nothing. */
  price: string;
  time: number;
}

const NOTHING = -1;

/** The merchants bring more to players of a high level and rank. */
function exchangeAmount({ item, addition }: Pick<ExchangeRow, 'item' | 'addition'>): number {
  const { avatar, vipModel } = App.UserData;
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
      price!.k === NOTHING ? App.tr(2802) : App.tr(2803, price!.v, ItemConfig.getItemName(price!.k));
    this.labelNum.text = App.tr(2804, left);
    UIUtils.setGrayFilter(this.btnClick, left === 0);
    UIUtils.setBtnEffect(this.btnClick);
    this.scope.tap(this.btnClick, this.#exchange, this);
  }

  #exchange(): void {
    const row = this.data;
    const [cost] = pairs(row.price);
    const price = cost!.k === NOTHING ? FREE : cost!;
    const goods = () => StringUtils.getResourcesStr(exchangeAmount(row));
    const asks = price !== FREE && !App.UserData.avatar.businessNoTip;
    payFor(() => price, {
      ask: asks ? ({ k, v }) => [2806, v, ItemConfig.getItemName(k), goods()] : undefined,
      box(ticked) {
        App.UserData.avatar.businessNoTip = ticked;
      },
      // The event that brings more of them may end while he is asked.
      refused: () => App.UserData.avatar.exchangesLeft(row.id) <= 0 && App.tr(2808),
      pay: () => void AvatarProxy.inst().avatarExchangeReq(row.id),
    });
  }
}
