import { App } from '../core/App';
import { BaseProxy } from '../core/BaseProxy';
import { screen } from '../core/screen';
import type { Reply } from '../core/wire/ByteArrayMsgByJson';
import { ItemConfig } from '../ui/items/ItemConfig';
import { BagEvent } from './BagEvent';

/** Items that show what they held in a popup of their own. */
const SHOWN = 1;
const BOX_VIEW = 20104;
const REWARD_VIEW = 47202;
const SELL_VIEWS = [20720, 20721];
const NOTHING_TO_SELL = 404;

export class BagProxy extends BaseProxy {
  bagReq = this.load(2401, body => App.UserData.bag.dealWithBagData(body), { anyState: true });

  protected override pushes = {
    2300: (body: Record<string, unknown>, { head }: Reply) => {
      if (head.state === 200) App.UserData.bag.changeItem(body);
    },
  };

  useItem = this.request(2402, (useId: number, useNum: number, exchId?: number) => ({ useId, useNum, exchId }), {
    lock: true,
    store: ({ ob }, useId) => {
      App.ViewMgr.close(BOX_VIEW);
      if (ItemConfig.getItemData(useId)?.['effecttype'] !== SHOWN) screen.gains(ob);
      else if (App.CtrlMgr.getCtrl(10067)?.finishRedPointMission?.() ?? true) App.ViewMgr.open(REWARD_VIEW, ob);
    },
  });

  async sellEquips(colours: string, stars: string): Promise<void> {
    await this.ask(2604, { colours, stars }, ({ head, body }: Reply) => {
      if (head.state === NOTHING_TO_SELL) screen.toast(App.tr(3319));
      if (head.state !== 200) return;
      screen.gains(body.ob);
      for (const view of SELL_VIEWS) App.ViewMgr.close(view);
      App.EventMgr.event(BagEvent.BAG_EQUIPSELL);
    });
  }
}
