import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { BagConfig } from './BagConfig';
import { BagCtrl } from './BagCtrl';
import { BagModel } from './BagModel';
import { BagProxy } from './BagProxy';

export default defineModule({
  configs: { BagConfig },
  ctrls: { 10009: BagCtrl },
  models: { bag: BagModel },
  loads: { 2401: () => BagProxy.inst().bagReq() },
  holdings: [{ from: 30_001, to: 39_998, count: id => App.UserData.bag.getItemQuantity(id) }],
  trades: { useItem: (id, count) => void BagProxy.inst().useItem(id, count) },
});
