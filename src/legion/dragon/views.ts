import { defineModule } from '../../core/module';
import { UnioDragonMainView } from './UnioDragonMainView';
import { UnioDragonRewardPreviewView } from './UnioDragonRewardPreviewView';

export default defineModule({
  views: { UI_Popup_Top: { 30917: { UnioDragonMainView }, 30918: { UnioDragonRewardPreviewView } } },
});
