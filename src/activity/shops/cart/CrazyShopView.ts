import { ShopEvent } from '../../../account/shop/ShopEvent';
import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { pairs } from '../../../core/kv';
import type { Scope } from '../../../core/scope';
import { ui } from '../../../core/ui';
import type { Group, Label } from '../../../engine';
import {
  ColorUtils,
  DialogView,
  type ItemRow,
  icons,
  JumpUtils,
  listIn,
  Row,
  StringUtils,
  UIUtils,
  withSkin,
} from '../../../ui';
import { disableIfOver } from '../../framework/sales';
import { cartSize, crazyshop, type Good, goods, pendingCartChange, toPay } from './activity';

const CART_VIEW = 48601;
const DETAILS_VIEW = 48602;
const SHOP_JUMP = 1100;
const FULL_PRICE = 10;
const GRID = { requestedColumnCount: 3, horizontalGap: 8, verticalGap: 8 };

/** Shows the discount. "10" needs a smaller scale than a single digit. */
export function showDiscount(label: Label): void {
  const { disc } = crazyshop.data;
  label.text = String(disc);
  label.scaleX = label.scaleY = disc === FULL_PRICE ? 0.5 : 0.7;
}

/** Shows why a list is empty, and a link to where the player finds goods. */
export function showEmptyHint(
  scope: Scope,
  { nothingLb, wayLb }: Record<'nothingLb' | 'wayLb', Label>,
  [why, more]: readonly [number, number],
  go: () => unknown,
): void {
  nothingLb.text = App.tr(why);
  wayLb.text = App.tr(more);
  StringUtils.underlineText(wayLb);
  scope.tap(wayLb, go);
}

/** Shows the name of an item in the colour of its quality. */
export function nameItem(label: Label, { name, quality }: ItemRow): void {
  label.text = name;
  label.textColor = ColorUtils.getHexColorByQuality(quality || 1);
}

export class CrazyShopView extends withSkin(DialogView, 'CrazyShopViewSkin', 'release_10089') {
  protected override readonly dialog = { title: 16402 };

  override open(): void {
    super.open();
    const list = listIn<Good>(this.scope, this.listGrp, { row: CrazyShopItemRenderer, grid: GRID });
    showEmptyHint(this.scope, this, [16423, 16424], () => JumpUtils.jumpToView(SHOP_JUMP));
    const drawGoods = () => {
      list.refreshList(goods());
      this.nothing.visible = !goods().length;
    };
    for (const button of [this.cartBtn, this.settleBtn]) this.scope.tap(button, this.#openCart, this);
    follow(this.scope, crazyshop, {
      time: [this.lt, 16400],
      draw: () => {
        drawGoods();
        this.#drawCart();
        this.#drawStatistics();
      },
    });
    this.scope.on(ShopEvent.SHOP_SHUAXIN, drawGoods);
  }

  #drawCart(): void {
    const { k, v } = toPay();
    this.price.data = { id: k, head: App.tr(16421), text: StringUtils.getResourcesStr(v) };
    const size = cartSize();
    this.cartGp.visible = size > 0;
    this.cartNum.text = String(size);
    showDiscount(this.zhekou);
    this.settleBtn.setAction(App.tr(16417), true, false);
    disableIfOver(crazyshop, this.settleBtn);
  }

  #drawStatistics(): void {
    const statistics = Object.entries(crazyshop.data.text);
    const cells = [this.tipGp1, this.tipGp2].flatMap(({ children }) => children as Group[]);
    for (const [index, cell] of cells.entries()) {
      const statistic = statistics[index];
      cell.visible = Boolean(statistic);
      if (!statistic) continue;
      const [name, , value] = cell.children as Label[];
      name!.text = statistic[0];
      value!.text = String(statistic[1]);
    }
  }

  #openCart(): void {
    const change = pendingCartChange();
    if (Object.keys(crazyshop.data.cart).length) App.ViewMgr.open(CART_VIEW);
    // The player may have just added the first goods.
    else if (change) this.scope.wait(change, this.#openCart, this);
    else ui.toast(App.tr(16401));
  }
}

const NO_DISCOUNT = -1;

export class CrazyShopItemRenderer extends withSkin(Row<Good>, 'CrazyShopItemRendererSkin') {
  protected override draw({ row, bought, left }: Good): void {
    const { id, commodity, discount, limit } = row;
    const [price] = pairs(row.price);
    const [icon] = icons(commodity, { isBottom: false, scale: 0.85 });
    if (icon) this.icon.data = icon;
    if (icon) nameItem(this.ln, icon.itemData);
    this.jiaobiao.visible = discount !== NO_DISCOUNT;
    this.zhekou.text = discount === NO_DISCOUNT ? '' : App.tr(16408, discount);
    if (price) this.price.data = { id: price.k, text: price.v };
    this.xiangou.textFlow = App.tr2(left ? 16410 : 16409, bought, limit);
    const inCart = crazyshop.model.isHave(id);
    this.tips.text = !left ? App.tr(16411) : inCart ? App.tr(16412, inCart) : App.tr(16413);
    this.showGp.visible = inCart > 0;
    UIUtils.setGrayFilter(this.btnbg, !left || inCart > 0);
    if (left) this.scope.tap(this.buyBtn, () => crazyshop.checkRunning() && App.ViewMgr.open(DETAILS_VIEW, row));
  }
}
