import { gifyToday } from './activity';
import { GifyTodayMainView } from './GifyTodayMainView';

export default gifyToday.screens({ window: { 20128: { GifyTodayMainView } } });
