import { defineModule } from '../../core/module';
import { recharge } from './activity';
import { RechargeMainView } from './RechargeMainView';
import { RechargeView } from './RechargeView';

export default [
  defineModule({ views: { UI_Popup_Top: { 20105: { RechargeMainView } } } }),
  recharge.screens({ tab: { 20106: { RechargeView } } }),
];
