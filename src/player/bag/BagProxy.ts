import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { GameUtils, type KV } from '../../core/GameUtils';
import { screen } from '../../core/screen';
import type { Reply } from '../../core/wire/frame';
import { GuideUtil } from '../../guide/GuideUtil';
import { ItemConfig } from '../../ui/items/ItemConfig';
import { BagEvent } from './BagEvent';

/** Items that show what they held in a popup of their own. */
const SHOWN = 1;
const BOX_VIEW = 20104;
const REWARD_VIEW = 47202;
const SELL_VIEWS = [20720, 20721];
const NOTHING_TO_SELL = 404;

export class BagProxy extends BaseProxy {
  bagReq = this.loads(2401, body => App.UserData.bag.dealWithBagData(body));

  protected override pushes = {
    2300: (body: Record<string, unknown>, { head }: Reply) => {
      if (head.state === 200) App.UserData.bag.changeItem(body);
    },
  };

  /** Uses so many of an item; for a choice, the option's place in the list, from 0. */
  useItem = this.request(2402, (useId: number, useNum: number, exchId?: number) => ({ useId, useNum, exchId }), {
    lock: true,
    store: ({ ob }: { ob: KV[] }, useId) => {
      App.ViewMgr.close(BOX_VIEW);
      if (ItemConfig.getItemData(useId)?.['effecttype'] !== SHOWN) screen.gains(ob);
      else if (GuideUtil.finishRedPointMission()) App.ViewMgr.open(REWARD_VIEW, ob, true);
    },
  });

  /** Sells all free equipment of these qualities and stars; true when it is gone. */
  async sellEquips(colours: string, stars: string): Promise<boolean> {
    const sold = await this.ask(2604, { colours, stars }, reply => {
      if (reply.head.state === NOTHING_TO_SELL) screen.toast(App.tr(3319));
      else if (GameUtils.checkMsg(reply)) {
        screen.gains(reply.body.ob);
        for (const view of SELL_VIEWS) App.ViewMgr.close(view);
        App.EventMgr.event(BagEvent.BAG_EQUIPSELL);
        return true;
      }
      return false;
    });
    return sold ?? false;
  }
}
