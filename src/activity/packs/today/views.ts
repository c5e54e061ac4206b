import { ActivityGiftMainView } from './ActivityGiftMainView';
import { activityGift } from './activity';

export default activityGift.screens({ tab: { 20134: { ActivityGiftMainView } } });
