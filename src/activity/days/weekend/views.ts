import { weekend } from './activity';
import { WeekendMainView } from './WeekendMainView';

export default weekend.screens({ tab: { 46604: { WeekendMainView } } });
