import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';

const RESEARCH = 46;
const STUDY = 45900;
const CHOICE = 45901;

export class StudyCtrl extends BaseCtrl {
  openStudyView() {
    return GameUtils.systemCanOpen(RESEARCH) ? App.ViewMgr.open(STUDY) : undefined;
  }

  /** Opens the list of researches for a desk. */
  openDispatchView(slot: number) {
    return App.ViewMgr.open(CHOICE, slot);
  }
}
