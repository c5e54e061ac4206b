import { GAINS_WINDOW } from '../../common/gains';
import { BOX_WINDOW } from '../../common/items/window';
import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import type { Reply } from '../../core/wire/frame';
import { GuideUtil } from '../../guide/GuideUtil';
import { ItemConfig } from '../../ui/items/ItemConfig';
import type { ItemTotal } from '../AvatarModel';
import { BagEvent } from './BagEvent';
import type { ItemChange } from './itemChanges';

/** Effect of items whose content appears in a popup of its own. */
const OPENS_REWARD_VIEW = 1;
/** Argument of the reward view: the items are sorted by quality. */
const BY_QUALITY = true;
const SELL_VIEWS = [20720, 20721];

export class BagProxy extends BaseProxy {
  bagReq = this.loginRequest(2401, (body: { il?: ItemTotal[] }) => App.UserData.bag.dealWithBagData(body), {
    anyState: true,
  });

  override pushes = {
    2300: (body: ItemChange, { head }: Reply) => {
      if (head.state === 200) App.UserData.bag.changeItem(body);
    },
  };

  /** Uses an amount of an item. `exchId` is the index of the chosen option. */
  useItem = this.request(2402, (useId: number, useNum: number, exchId?: number) => ({ useId, useNum, exchId }), {
    closes: [BOX_WINDOW],
    store: ({ ob }: { ob: KV[] }, useId) => {
      if (ItemConfig.getItemData(useId)?.['effecttype'] !== OPENS_REWARD_VIEW) ui.gains(ob);
      // During the first missions, the popup would interrupt the tutorial.
      else if (GuideUtil.finishRedPointMission()) App.ViewMgr.open(GAINS_WINDOW, ob, BY_QUALITY);
    },
  });

  /** Sells all equipment of these qualities and stars that no general wears. Both lists are joined by ",". */
  sellEquips = this.request(2604, (colours: string, stars: string) => ({ colours, stars }), {
    closes: SELL_VIEWS,
    gains: 'ob',
    event: BagEvent.BAG_EQUIPSELL,
    refusals: { 404: 3319 },
  });
}
