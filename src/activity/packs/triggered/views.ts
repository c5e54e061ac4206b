import { triggerGift } from './activity';
import { TriggerGiftMainView } from './TriggerGiftMainView';

export default triggerGift.screens({ window: { 20124: { TriggerGiftMainView } } });
