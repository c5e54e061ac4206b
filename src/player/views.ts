import { defineModule } from '../core/module';
import { AvatarLevelUpView } from './AvatarLevelUpView';
import { AvatarEditView } from './profile/AvatarEditView';
import { AvatarFeedbackView } from './profile/AvatarFeedbackView';
import { AvatarGameGuideView } from './profile/AvatarGameGuideView';
import { AvatarGiftBoxView } from './profile/AvatarGiftBoxView';
import { AvatarLookSetView } from './profile/AvatarLookSetView';
import { AvatarReNameView } from './profile/AvatarReNameView';
import { AvatarSetInfoView } from './profile/AvatarSetInfoView';
import { AvatarSetPosView } from './profile/AvatarSetPosView';
import { AvatarSetView } from './profile/AvatarSetView';
import { AvatrServiceView } from './profile/AvatrServiceView';
import { LookListView } from './profile/LookListView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      20000: { AvatarSetView },
      20001: { AvatarReNameView },
      20002: { AvatarSetPosView },
      20004: { AvatarFeedbackView },
      20005: { AvatarGameGuideView },
      20006: { AvatarEditView },
      20007: { AvatarLevelUpView },
    },
  },
  classes: {
    AvatarSetInfoView,
    AvatarLookSetView,
    AvatarGiftBoxView,
    AvatrServiceView,
    // The editor's tabs differ only in the type that they list.
    AvatarHeadView: LookListView,
    AvatarHeadFramView: LookListView,
    AvatarImageView: LookListView,
    AvatarTittleView: LookListView,
    AvatarChatFramView: LookListView,
  },
});
