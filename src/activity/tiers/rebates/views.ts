import { rebate, rebate2, rebate10096, rebate10128 } from './activity';
import { RebateMainView } from './RebateMainView';

export default [
  rebate.screens({ tab: { 20155: { RebateMainView } } }),
  rebate2.screens({ tab: { 46003: { Rebate2MainView: RebateMainView } } }),
  rebate10096.screens({ tab: { 49100: { Rebate10096View: RebateMainView } } }),
  rebate10128.screens({ tab: { 52800: { Rebate10128View: RebateMainView } } }),
];
