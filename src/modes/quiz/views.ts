import { defineModule } from '../../core/module';
import { ExamAnswerView } from './ExamAnswerView';
import { ExamMainView, ExamView } from './ExamMainView';
import { ExamWaitView } from './ExamWaitView';
import { ExamAwardPopView, ExamAwardView, ExamRankView } from './places';

export default defineModule({
  views: { UI_Popup_Top: { 20110: { ExamMainView }, 20111: { ExamAwardPopView } } },
  classes: { ExamView, ExamWaitView, ExamAnswerView, ExamRankView, ExamAwardView },
});
