import { act10116, addMini, qqCollect } from './activity';
import { LaunchView } from './LaunchView';

export default [
  act10116.screens({ window: { 50703: { Act10116View: LaunchView } } }),
  addMini.screens({ window: { 45500: { AddMiniView: LaunchView } } }),
  qqCollect.screens({ window: { 50800: { QQCollectView: LaunchView } } }),
];
