import { befall } from './activity';
import { BefallMainView } from './BefallMainView';

export default befall.screens({ window: { 20154: { BefallMainView } } });
