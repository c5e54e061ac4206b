import { continuityRecharge } from './activity';
import { ContinuityRechargeMainView } from './ContinuityRechargeMainView';

export default continuityRecharge.screens({ tab: { 20143: { ContinuityRechargeMainView } } });
