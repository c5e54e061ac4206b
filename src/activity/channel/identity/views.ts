import { AuthenticationMainView } from './AuthenticationMainView';
import { authentication } from './activity';

export default authentication.screens({ window: { 44007: { AuthenticationMainView } } });
