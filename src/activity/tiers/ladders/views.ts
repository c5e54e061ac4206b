import { act10110, jijin } from './activity';
import { LadderView } from './LadderView';

export default [
  jijin.screens({ tab: { 20108: { JijinView: LadderView } } }),
  act10110.screens({ tab: { 50700: { Act10110MainView: LadderView } } }),
];
