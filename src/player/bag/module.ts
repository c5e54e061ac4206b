import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { defineModule } from '../../core/module';
import { BAG_WINDOW } from '../../core/views/screens';
import { BagConfig } from './BagConfig';
import { BagCtrl } from './BagCtrl';
import { BagEvent } from './BagEvent';
import { BagModel } from './BagModel';
import { BagProxy } from './BagProxy';

export default defineModule({
  configs: { BagConfig },
  ctrls: { 10009: BagCtrl },
  models: { bag: BagModel },
  loginRequests: { 2401: () => BagProxy.inst().bagReq() },
  emitAfterLogin: [BagEvent.BAG_UPDATE, CommEvent.DAOJU_GX],
  holdings: [{ from: 30_001, to: 39_998, count: id => App.UserData.bag.getItemQuantity(id) }],
  itemChanges: { ui: totals => App.UserData.bag.dealWithNewMsg(totals) },
  trades: { useItem: (id, count) => void BagProxy.inst().useItem(id, count) },
  reds: {
    bag: { on: [BagEvent.BAG_UPDATECITY, BagEvent.BAG_UPDATE], test: () => App.UserData.bag.redPoint },
  },
  /** Each jump opens the bag on one of its tabs. */
  jumps: {
    500: { view: BAG_WINDOW, args: [0] },
    501: { view: BAG_WINDOW, args: [1] },
    502: { view: BAG_WINDOW, args: [2] },
    503: { view: BAG_WINDOW, args: [3] },
    504: { view: BAG_WINDOW, args: [4] },
  },
});
