import { openShopView, openYiYuanView, redpacket } from './activity';
import { RedPacketGradeView, RedPacketYiYuanView } from './money';
import { RedPacketButton, RedPacketView } from './RedPacketView';
import { RedPacketDetailView, RedPacketShopView } from './shop';

export default redpacket.screens({
  window: { 49500: { RedPacketView } },
  popups: { 49501: { RedPacketShopView }, 49502: { RedPacketDetailView }, 49504: { RedPacketGradeView } },
  // The first packet is a separate view, because new players open it even if the activity does not run.
  views: { UI_Popup_Top: { 49503: { RedPacketYiYuanView } } },
  classes: { RedPacketButton },
  jumps: { 5401: { run: openYiYuanView }, 5403: { run: openShopView } },
});
