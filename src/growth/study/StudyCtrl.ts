import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';

const RESEARCH_SYSTEM = 46;
const STUDY_VIEW = 45900;
const CHOICE_VIEW = 45901;

export class StudyCtrl extends BaseCtrl {
  openStudyView() {
    return GameUtils.systemCanOpen(RESEARCH_SYSTEM) ? App.ViewMgr.open(STUDY_VIEW) : undefined;
  }

  /** Opens the list of researches for a desk. */
  openDispatchView(slot: number) {
    return App.ViewMgr.open(CHOICE_VIEW, slot);
  }
}
