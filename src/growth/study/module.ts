import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { defineModule } from '../../core/module';
import { StudyConfig } from './StudyConfig';
import { StudyCtrl } from './StudyCtrl';
import { StudyEvent } from './StudyEvent';
import { StudyModel } from './StudyModel';
import { StudyProxy } from './StudyProxy';

const RESEARCH_SYSTEM = 46;
const FINISHED_REMINDER = 3;
const AFFORDABLE_REMINDER = 4;
const { BOOK_PRACTICE, BOOK_PRACTICE_QUICKEN, BOOK_PRACTICE_REWARD, BOOK_DATA_PUSH, BOOK_RESEARCH_END_PUSH } =
  StudyEvent;
const STUDY_EVENTS = [
  BOOK_PRACTICE,
  BOOK_PRACTICE_QUICKEN,
  BOOK_PRACTICE_REWARD,
  BOOK_DATA_PUSH,
  BOOK_RESEARCH_END_PUSH,
];

const study = () => App.UserData.study;
const open = () => App.CtrlMgr.getCtrl(10089)?.openStudyView();

export default defineModule({
  configs: { StudyConfig },
  ctrls: { 10089: StudyCtrl },
  models: { study: StudyModel },
  loginRequests: { 5737: () => StudyProxy.inst().loadReq(), 5741: () => StudyProxy.inst().loadPlaneReq() },
  emitAfterLogin: [StudyEvent.BOOK_DATA_PUSH, StudyEvent.BOOK_Plane_update],
  reds: {
    [RESEARCH_SYSTEM]: {
      on: [...STUDY_EVENTS, CommEvent.DAOJU_GX],
      test: () => study().getRed() || study().canStudy() || study().panleRed(),
    },
  },
  dailyReminders: { [FINISHED_REMINDER]: () => study().getRed(), [AFFORDABLE_REMINDER]: () => study().canStudy() },
  modes: { [RESEARCH_SYSTEM]: open },
  jumps: { 4800: { run: open } },
});
