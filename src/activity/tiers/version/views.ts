import { dailyRecharge } from './activity';
import { DailyRechargeView } from './DailyRechargeView';

export default dailyRecharge.screens({ tab: { 46601: { DailyRechargeView } } });
