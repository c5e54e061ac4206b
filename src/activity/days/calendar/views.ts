import { Act10102MainView } from './Act10102MainView';
import { Act10102MsView } from './Act10102MsView';
import { act10102 } from './activity';

export default act10102.screens({ tab: { 49800: { Act10102MainView } }, popups: { 49801: { Act10102MsView } } });
