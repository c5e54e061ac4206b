import { Act10108MainView } from './Act10108MainView';
import { act10108 } from './activity';

export default act10108.screens({ window: { 50400: { Act10108MainView } } });
