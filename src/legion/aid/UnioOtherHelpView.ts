import { payFor } from '../../common';
import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { BaseUiView } from '../../core/views/BaseUiView';
import { ItemConfig, listIn, Row, withSkin } from '../../ui';
import { type HelpRequest, HelpType } from '../types';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';
import { UnioProxy } from '../UnioProxy';

const GRID = { requestedColumnCount: 3, horizontalGap: 9, verticalGap: 9, paddingLeft: 8, paddingTop: 10 };

interface RequestRow extends HelpRequest {
  state: number;
}

/** A member's request for an item. */
export class UnioHelpItemRenderer extends withSkin(Row<RequestRow>, 'UnioHelpItemRendererSkin') {
  override get recordId(): string {
    return `${this.data.aid} ${this.data.sd}`;
  }

  protected draw({ aid, sd, num, name = '', state }: RequestRow): void {
    const { item, number, spend } = UnioConfig.legion_support[sd]!;
    const [price] = pairs(spend);
    const hasPrice = state === HelpType.SPENDHELP;
    this.labelName.text = name;
    this.icon.data = { itemData: ItemConfig.getItemData(item)!, isBottom: false };
    this.progress.setProgressValue(num, number);
    this.btnClick.label = hasPrice ? '' : App.tr(state === HelpType.FREE ? 4027 : 4028);
    this.btnClick.setBgGray(state === HelpType.NOHELP);
    this.imgShow.source = ItemConfig.getItemIcon(price!.k);
    this.labelSpend.text = String(price!.v);
    this.imgShow.visible = this.labelSpend.visible = hasPrice;
    const give = () => void UnioProxy.inst().legionGiveSupReq(sd, aid);
    this.scope.tap(this.btnClick, () => (hasPrice ? payFor(price!, { pay: give }) : give()));
  }
}

/** Lists the requests of other members. Each day, the first helps are free, and some more have a price. */
export class UnioOtherHelpView extends withSkin(BaseUiView, 'UnioOtherHelpViewSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.nobodyLb.text = App.tr(4053);
  }

  override open(): void {
    super.open();
    const { LEGION_PUSH, LEGION_GIVE_SUP, LEGION_SUP_MENU_PUSH, LEGION_SUP_UPDATE_PUSH } = UnioEvent;
    this.scope.on([LEGION_PUSH, LEGION_GIVE_SUP, LEGION_SUP_MENU_PUSH, LEGION_SUP_UPDATE_PUSH], this.#draw, this);
    this.#draw();
  }

  #draw(): void {
    const { ads: requests = [], fpt: given = 0 } = App.UserData.unio.getSar() ?? {};
    const maxFree = UnioConfig.number('freeHelp');
    const maxPaid = UnioConfig.number('paymentHelp');
    const state = given < maxFree ? HelpType.FREE : given < maxFree + maxPaid ? HelpType.SPENDHELP : HelpType.NOHELP;
    this.labelTip4.textFlow =
      state === HelpType.FREE
        ? App.tr2(4032, maxFree - given, maxFree)
        : App.tr2(4033, Math.max(0, maxFree + maxPaid - given), maxPaid);
    const rows = requests.filter(({ sd }) => UnioConfig.legion_support[sd]).map(request => ({ ...request, state }));
    this.nobody.visible = !rows.length;
    listIn<RequestRow>(this.scope, this.groupList, { row: UnioHelpItemRenderer, grid: GRID }).refreshList(rows, true);
  }
}
