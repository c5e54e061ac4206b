import { coffers } from './activity';
import { CoffersView } from './CoffersView';

export default coffers.screens({ window: { 48300: { CoffersView } } });
