import { leichong } from './activity';
import { LeichongView } from './LeichongView';

export default leichong.screens({ tab: { 2019: { LeichongView } } });
