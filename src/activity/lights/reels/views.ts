import { Act10125View } from './Act10125View';
import { act10125 } from './activity';

export default act10125.screens({ window: { 52500: { Act10125View } } });
