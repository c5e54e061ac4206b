import { AuthorizeMainView } from './AuthorizeMainView';
import { authorize } from './activity';

export default authorize.screens({ window: { 44006: { AuthorizeMainView } } });
