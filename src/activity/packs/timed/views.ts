import { act10099, act10103 } from './activity';
import { PackStoreView } from './PackStoreView';

export default [
  act10099.screens({ tab: { 49701: { Act10099MainView: PackStoreView } } }),
  act10103.screens({ tab: { 50100: { Act10103View: PackStoreView } } }),
];
