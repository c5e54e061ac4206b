import { treasure } from './activity';
import {
  milestoneClaims,
  TreasureMainView,
  TreasurePreviewView,
  TreasurePtView,
  TreasureRewardItemRenderer,
  TreasureZxView,
} from './TreasureMainView';

export default treasure.screens({
  window: { 20109: { TreasureMainView } },
  layer: 'UI_Main_Top',
  views: { UI_Main_Top: { 20152: { TreasurePreviewView } } },
  classes: { TreasurePtView, TreasureZxView, TreasureRewardItemRenderer },
  milestoneClaims,
});
