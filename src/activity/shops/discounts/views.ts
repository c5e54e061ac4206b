import { Act10114MainView, Act10114ShowView } from './Act10114MainView';
import { act10114 } from './activity';

export default act10114.screens({ tab: { 50701: { Act10114MainView } }, popups: { 50702: { Act10114ShowView } } });
