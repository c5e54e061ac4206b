import { defineModule } from '../core/module';
import { IdleBattleUnit } from './field/IdleBattleUnit';
import { IdleBattleView } from './field/IdleBattleView';
import { IdleCarriageView } from './field/IdleCarriageView';
import { IdleChapterItemRenderer } from './screens/IdleChapterItemRenderer';
import { IdleChapterView } from './screens/IdleChapterView';
import { IdleDetailsView } from './screens/IdleDetailsView';
import { IdleMainView } from './screens/IdleMainView';
import { IdleNewChapterView } from './screens/IdleNewChapterView';

export default defineModule({
  views: {
    Fight: { 30200: { IdleMainView }, 30204: { IdleChapterView } },
    UI_Main: { 30202: { IdleNewChapterView }, 30203: { IdleDetailsView } },
  },
  classes: { IdleBattleView, IdleCarriageView, IdleBattleUnit, IdleChapterItemRenderer },
});
