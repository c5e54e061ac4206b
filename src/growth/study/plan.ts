import { Plan } from '../../common/plan/Plan';
import { App } from '../../core/App';
import { StudyConfig } from './StudyConfig';
import { StudyEvent } from './StudyEvent';
import { StudyProxy } from './StudyProxy';

/** The plan with additional rewards for researches. */
export const researchPlan: Plan = new Plan({
  steps: () => StudyConfig.book_plan,
  versions: () => StudyConfig.book_ver,
  now: () => App.UserData.study.studyPlanedata,
  left: () => App.UserData.study.planTime,
  changed: StudyEvent.BOOK_Plane_update,
  claim: step => StudyProxy.inst().getPlaneReward(step),
  purchaseView: 45903,
  texts: {
    title: 11904,
    help: [11914, 11915],
    note: 11901,
    exp: 11906,
    step: 11907,
    great: 11903,
    claimAll: 11902,
    buy: 11905,
    bought: 1108,
    states: [11908, 11909, 11910],
    ask: 11916,
    sale: [11911, 11912, 11917],
  },
});
