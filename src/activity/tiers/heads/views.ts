import { Act10122View } from './Act10122View';
import { act10122 } from './activity';

export default act10122.screens({ tab: { 51900: { Act10122View } } });
