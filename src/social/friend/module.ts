import { App } from '../../core/App';
import type { Jump } from '../../core/contributions';
import { defineModule } from '../../core/module';
import { FRIENDS_SYSTEM } from '../../core/systems';
import { FRIENDS_WINDOW } from '../../core/views/screens';
import { FriendConfig } from './FriendConfig';
import { FriendCtrl } from './FriendCtrl';
import { FriendEvent } from './FriendEvent';
import { FriendModel } from './FriendModel';
import { FriendProxy } from './FriendProxy';

const tab = (view: number): Jump => ({ systems: [FRIENDS_SYSTEM], view: FRIENDS_WINDOW, args: [view] });

export default defineModule({
  configs: { FriendConfig },
  ctrls: { 10018: FriendCtrl },
  models: { friend: FriendModel },
  loginRequests: { 5464: () => FriendProxy.inst().redPos() },
  reds: { [FRIENDS_SYSTEM]: { on: [FriendEvent.UPDATE_FRIEND_VIEW], test: () => App.UserData.friend.getFriendRed() } },
  friends: {
    load: () => FriendProxy.inst().loadFriend(),
    list: () => (App.UserData.friend.loaded.has('f') ? App.UserData.friend.f : undefined),
    on: [FriendEvent.UPDATE_FRIEND_VIEW],
  },
  jumps: { 1300: tab(31104), 1301: tab(31105), 1302: tab(31106), 1303: tab(31107) },
});
