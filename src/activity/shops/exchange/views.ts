import { Act10090View } from './Act10090View';
import { act10090 } from './activity';

export default act10090.screens({ tab: { 48802: { Act10090View } } });
