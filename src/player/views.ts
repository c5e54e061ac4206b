import { defineModule } from '../core/module';
import { AvatarLevelUpView } from './AvatarLevelUpView';
import { AvatarGiftBoxView } from './profile/AvatarGiftBoxView';
import { AvatarLookSetView } from './profile/AvatarLookSetView';
import { AvatarReNameView } from './profile/AvatarReNameView';
import { AvatarSetInfoView } from './profile/AvatarSetInfoView';
import { AvatarSetView } from './profile/AvatarSetView';

export default defineModule({
  views: {
    UI_Popup_Top: { 20000: { AvatarSetView }, 20001: { AvatarReNameView }, 20007: { AvatarLevelUpView } },
  },
  classes: { AvatarSetInfoView, AvatarLookSetView, AvatarGiftBoxView },
});
