import { openRecharge } from './activity';
import { OpenRechargeMainView } from './OpenRechargeMainView';

export default openRecharge.screens({ tab: { 48200: { OpenRechargeMainView } } });
