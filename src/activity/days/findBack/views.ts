import { mopBack } from './activity';
import { MopBackView } from './MopBackView';

export default mopBack.screens({ window: { 49200: { MopBackView } } });
