import { dailyGift } from './activity';
import { DailyGiftView } from './DailyGiftView';

export default dailyGift.screens({ tab: { 2018: { DailyGiftView } } });
