import { defineModule } from '../../core/module';
import { ChangbanpoMainView } from './ChangbanpoMainView';
import { ChangbanpoShowView } from './preview';
import { ChangbanpoRankGradeView, ChangbanpoRankKillView, ChangbanpoRankMainView, ChangbanpoResultView } from './ranks';
import { ChangbanpoReportAllView, ChangbanpoReportMainView, ChangbanpoReportSelfView } from './reports';
import {
  ChangbanpoKillContiView,
  ChangbanpoRewardGradeView,
  ChangbanpoRewardKillView,
  ChangbanpoRewardMainView,
  ChangbanpoRewardPersonalView,
  ChangbanpoRewardResultView,
} from './rewards';

export default defineModule({
  views: {
    Fight: { 45000: { ChangbanpoMainView } },
    UI_Main_Pop: {
      45006: { ChangbanpoRankMainView },
      45009: { ChangbanpoReportMainView },
      45012: { ChangbanpoResultView },
    },
    UI_Popup_Top: { 45001: { ChangbanpoRewardMainView }, 45017: { ChangbanpoShowView } },
  },
  classes: {
    ChangbanpoRewardPersonalView,
    ChangbanpoRewardGradeView,
    ChangbanpoRewardKillView,
    ChangbanpoKillContiView,
    ChangbanpoRewardResultView,
    ChangbanpoRankGradeView,
    ChangbanpoRankKillView,
    ChangbanpoReportAllView,
    ChangbanpoReportSelfView,
  },
});
