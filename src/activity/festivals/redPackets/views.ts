import { openShopView, openYiYuanView, redpacket } from './activity';
import { RedPacketGradeView, RedPacketYiYuanView } from './money';
import { RedPacketButton, RedPacketView } from './RedPacketView';
import { RedPacketDetailView, RedPacketShopView } from './shop';

export default redpacket.screens({
  window: { 49500: { RedPacketView } },
  popups: { 49501: { RedPacketShopView }, 49502: { RedPacketDetailView }, 49504: { RedPacketGradeView } },
  // Newcomers open the first packet whether the activity runs or not: its end leaves it open.
  views: { UI_Popup_Top: { 49503: { RedPacketYiYuanView } } },
  classes: { RedPacketButton },
  jumps: { 5401: { run: openYiYuanView }, 5403: { run: openShopView } },
});
