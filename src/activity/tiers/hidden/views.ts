import { Act10119View } from './Act10119View';
import { act10119 } from './activity';

export default act10119.screens({ window: { 51200: { Act10119View } } });
