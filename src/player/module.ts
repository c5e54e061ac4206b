import { App } from '../core/App';
import { defineModule } from '../core/module';
import { ItemConfig } from '../ui/items/ItemConfig';
import { AvatarConfig } from './AvatarConfig';
import { AvatarModel } from './AvatarModel';
import { AvatarProxy } from './AvatarProxy';
import { BagConfig } from './BagConfig';
import { BagModel } from './BagModel';
import { BagProxy } from './BagProxy';

export default defineModule({
  configs: { AvatarConfig, BagConfig, ItemConfig },
  models: { avatar: AvatarModel, bag: BagModel },
  loads: {
    2001: () => AvatarProxy.inst().loadReq(),
    2013: () => AvatarProxy.inst().avatarLoadExchangeReq(),
    2401: () => BagProxy.inst().bagReq(),
  },
  holdings: [
    { from: 0, to: 999, count: id => App.UserData.avatar.getResourceCount(id) },
    { from: 30_001, to: 39_998, count: id => App.UserData.bag.getItemQuantity(id) },
  ],
});
