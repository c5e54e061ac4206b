import { firstCharge } from './activity';
import { FirstChargeMainView } from './FirstChargeMainView';

export default firstCharge.screens({ window: { 20121: { FirstChargeMainView } } });
