import { defineModule } from '../../core/module';
import { ChatChannelView } from './ChatChannelView';
import { ChatHornMessageView } from './ChatHornMessageView';
import { ChatMainView, EventChatView } from './ChatMainView';
import { ChatPrivateView } from './ChatPrivateView';
import { ChatReportView } from './ChatReportView';
import { ChatRolePreviewView } from './ChatRolePreviewView';
import { ChatShareView } from './ChatShareView';
import { ChatUnionTipView } from './ChatUnionTipView';
import { ChatBubbleView, ChatEmojiView, ChatEquipView, ChatExtView, ChatPropView } from './extensions';
import { NoticeinProView, NoticeMainView } from './notices';

export default defineModule({
  views: {
    UI_Popup_Top: {
      30003: { ChatMainView },
      30009: { ChatReportView },
      30010: { ChatRolePreviewView },
      30011: { ChatExtView },
      30017: { NoticeMainView },
      30018: { NoticeinProView },
      45013: { EventChatView },
      45209: { EventChatView },
      47601: { ChatHornMessageView },
    },
    UI_Tips: { 30016: { ChatUnionTipView } },
  },
  classes: {
    ChatShareView,
    ChatChannelView,
    ChatPrivateView,
    ChatEmojiView,
    ChatBubbleView,
    ChatPropView,
    ChatEquipView,
  },
});
