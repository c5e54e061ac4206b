import { defineModule } from '../../core/module';
import { HeroPeerlessBuyView, HeroPeerlessDescView } from './HeroPeerlessDescView';
import { HeroPeerlessPicView, HeroPeerlessRewardView } from './HeroPeerlessPicView';
import { HeroPeerlessView } from './HeroPeerlessView';

export default defineModule({
  views: {
    UI_Main_Top: {
      51300: { HeroPeerlessView },
      51301: { HeroPeerlessPicView },
      51303: { HeroPeerlessDescView },
    },
    UI_Popup_Top: { 51304: { HeroPeerlessRewardView }, 51305: { HeroPeerlessBuyView } },
  },
});
