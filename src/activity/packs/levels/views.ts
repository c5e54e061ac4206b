import { lvGift } from './activity';
import { LvGiftView } from './LvGiftView';

export default lvGift.screens({ tab: { 20156: { LvGiftView } } });
