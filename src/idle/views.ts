import { defineModule } from '../core/module';
import { IdleBattleUnit } from './field/IdleBattleUnit';
import { IdleBattleView } from './field/IdleBattleView';
import { IdleCarriageView } from './field/IdleCarriageView';
import { IdleChapterItemRenderer } from './screens/IdleChapterItemRenderer';
import { IdleChapterView } from './screens/IdleChapterView';
import { IdleDetailsView } from './screens/IdleDetailsView';
import { IdleMainView } from './screens/IdleMainView';
import { IdleNewChapterView } from './screens/IdleNewChapterView';
import { IdleRewardListView } from './windows/IdleRewardListView';
import { IdleSweepTipsView } from './windows/IdleSweepTipsView';
import { IdleSweepView } from './windows/IdleSweepView';
import { OnlineGiftMainView } from './windows/OnlineGiftMainView';

export default defineModule({
  views: {
    Fight: { 30200: { IdleMainView }, 30204: { IdleChapterView } },
    UI_Popup_Top: { 30201: { IdleSweepView }, 30207: { IdleSweepTipsView } },
    UI_Main_Top: { 30205: { IdleRewardListView }, 30206: { OnlineGiftMainView } },
    UI_Main: { 30202: { IdleNewChapterView }, 30203: { IdleDetailsView } },
  },
  classes: { IdleBattleView, IdleCarriageView, IdleBattleUnit, IdleChapterItemRenderer },
});
