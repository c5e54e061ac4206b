import { shareGift } from './activity';
import { ShareGiftMainView } from './ShareGiftMainView';
import { ShareGiftPreviewView } from './ShareGiftPreviewView';

const layer = 'UI_Main_Top';

export default shareGift.screens({
  layer,
  window: { 44008: { ShareGiftMainView } },
  popups: { 44009: { ShareGiftPreviewView } },
});
