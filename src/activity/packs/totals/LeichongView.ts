import { RechargeEvent } from '../../../account/recharge/RechargeEvent';
import { follow } from '../../../common/activity/follow';
import { offerJump, payFor } from '../../../common/pay';
import { AvatarEvent } from '../../../common/players/AvatarEvent';
import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { ItemConfig, listIn, Row, StringUtils, showItems, UIUtils, withSkin } from '../../../ui';
import { buy, isFree, leichong, markPacksSeen, packs, type TotalPack } from './activity';

const GRID = { horizontalGap: 12, verticalGap: 12 };

export class LeichongView extends withSkin(BaseUiView, 'LeichongSkin') {
  override open(): void {
    super.open();
    const list = listIn<TotalPack>(this.scope, this.items, { row: LeichongItemRenderer, grid: GRID });
    const draw = () => {
      this.tip.textFlow = App.tr2(4518, App.UserData.avatar.recharge);
      list.refreshList(packs());
    };
    follow(this.scope, leichong, { draw });
    this.scope.on(AvatarEvent.AVATAR_UPDATE_PUSH, draw);
    this.scope.onEnd(markPacksSeen);
  }
}

export class LeichongItemRenderer extends withSkin(Row<TotalPack>, 'LeichongItemSkin') {
  protected override draw(pack: TotalPack): void {
    // `rc`: total that must be recharged, `disPr` and `orgPr`: current and full price, `re`: reward.
    const { id, rc, disPr, orgPr, re, reached, bought, red } = pack;
    const open = reached && !bought;
    this.red.visible = red || (open && isFree(pack));
    // `coinx` and `muchx` show the current price, `coiny` and `muchy` the full one.
    this.coinx.source = ItemConfig.getItemIcon(disPr.k);
    this.muchx.text = String(disPr.v);
    this.coiny.source = ItemConfig.getItemIcon(orgPr.k);
    this.muchy.text = String(orgPr.v);
    this.yuanjia.textFlow = App.tr2(1120);
    this.tip.textFlow = App.tr2(reached ? 1119 : 1113, StringUtils.getScoreStr(rc));
    this.price.visible = open;
    this.yigoumai.visible = !open;
    this.yigoumai.text = App.tr(bought ? 1108 : 4310);
    UIUtils.setGrayFilter(this.btnbg, bought);
    this.b.show(re[0]);
    showItems(this.scope, this.items, re.slice(1), { scale: 0.7 });
    if (bought) return;
    UIUtils.setBtnEffect(this.btn);
    this.scope.tap(this.btn, () => {
      if (reached) payFor(disPr, { lack: offerJump, pay: () => buy(id) });
      else App.EventMgr.event(RechargeEvent.CHANGE_RECH);
    });
  }
}
