import { defineModule } from '../../core/module';
import { ContestEncouragePopView, ContestEncourageView } from './bets';
import { ContestFinalsView, ContestGroupstageView } from './brackets';
import { Contest32RecordView, ContestBaseView, ContestFinalsRecordBaseView } from './ContestBaseView';
import { ContestReportPopView } from './duels';
import { Contest32View } from './seats';
import { ContestRewardPreviewView, ContestWorshipView } from './worship';

export default defineModule({
  views: {
    UI_Main_Pop: {
      40809: { Contest32RecordView },
      40810: { ContestFinalsRecordBaseView },
      41800: { ContestBaseView },
    },
    UI_Main_Top: {
      40804: { ContestRewardPreviewView },
      40807: { ContestReportPopView },
      40808: { ContestEncouragePopView },
    },
  },
  classes: { ContestWorshipView, Contest32View, ContestGroupstageView, ContestFinalsView, ContestEncourageView },
});
