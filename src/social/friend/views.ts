import { defineModule } from '../../core/module';
import { FriendGiftView } from './FriendGiftView';
import { FriendMainView } from './FriendMainView';
import { FriendAddView, FriendApplyView, FriendBlackView, FriendShowView } from './tabs';

export default defineModule({
  views: { UI_Popup_Top: { 31102: { FriendGiftView }, 31103: { FriendMainView } } },
  classes: { FriendShowView, FriendAddView, FriendApplyView, FriendBlackView },
});
