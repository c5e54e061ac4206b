import { oneHero } from './activity';
import { OneRMBView } from './OneRMBView';

export default oneHero.screens({ window: { 46001: { OneRMBView } } });
