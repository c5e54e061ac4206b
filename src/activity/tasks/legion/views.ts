import { corps } from './activity';
import { CorpsMainView } from './CorpsMainView';

export default corps.screens({ tab: { 20126: { CorpsMainView } } });
