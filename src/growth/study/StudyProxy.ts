import { GAINS_WINDOW } from '../../common/gains';
import { App } from '../../core/App';
import { BaseProxy, unlessRefused } from '../../core/BaseProxy';
import type { EventName } from '../../core/EventMgr';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { StudyEvent } from './StudyEvent';
import type { PlanNews, StudyInfo, StudyModel, StudySlotInfo } from './StudyModel';

const ALL = -1;

const study = (): StudyModel => App.UserData.study;

interface Changed {
  cbrv?: Record<number, StudySlotInfo>;
  ob?: KV[];
}

/** Updates the desks that have changed, and shows the rewards in a popup. */
function storeDesks({ cbrv, ob }: Changed): void {
  study().practiceQuicken(cbrv);
  // `true` sorts the items by quality. With `isShow: 0`, they do not rise as lines of text when the popup closes.
  if (ob?.length) App.ViewMgr.open(GAINS_WINDOW, ob, true, undefined, undefined, { isShow: 0 });
}

export class StudyProxy extends BaseProxy {
  override pushes = {
    5736: unlessRefused(this.studyDataPushRes),
    5738: unlessRefused(this.researchEndPush),
    5742: unlessRefused(this.updataPlane),
    5743: unlessRefused(this.updataPlane),
  };

  loadReq = this.loginRequest(5737, (body: Partial<StudyInfo>) => study().initStudyData(body));
  /** Loads the plan that rewards researches. */
  loadPlaneReq = this.loginRequest(5741, (body: PlanNews) => study().updatePlaneData(body));

  studyPracticeReq = this.request(5733, (pos: number, id: number) => ({ pos, id }), {
    event: StudyEvent.BOOK_PRACTICE,
    store({ brv }: { brv: StudySlotInfo }) {
      study().practice(brv);
      ui.toast(App.tr(11534));
    },
  });

  studyPracticeQuickenReq = this.#desks(5734, StudyEvent.BOOK_PRACTICE_QUICKEN);
  studyPracticeRewardReq = this.#desks(5735, StudyEvent.BOOK_PRACTICE_REWARD);

  Synthesis = this.request(5739, (id: number, num: number) => ({ id, num }), {
    gains: 'ob',
    event: StudyEvent.BOOK_SYNTHESIS_UPDATE,
  });

  /** Claims the reward for a step of the plan; -1 claims all rewards. */
  getPlaneReward = this.request(5744, (id: number) => ({ id }), {
    lock: 'eachTap',
    gains: 'ob',
    store: (body: PlanNews) => study().updatePlaneData(body),
  });

  /** Declares a request for one desk, or for all. */
  #desks<N extends number>(type: N, event: EventName) {
    return this.request(type, (pos: number = ALL) => ({ pos }), {
      lock: 'eachTap',
      store: storeDesks,
      event,
    });
  }

  studyDataPushRes({ cbrv, pd: privilegeDays }: Changed & { pd?: number }): void {
    study().practiceQuicken(cbrv);
    if (privilegeDays != null) study().studyInfo.pd = privilegeDays;
    App.EventMgr.event(StudyEvent.BOOK_DATA_PUSH);
  }

  researchEndPush(): void {
    App.EventMgr.event(StudyEvent.BOOK_RESEARCH_END_PUSH);
  }

  updataPlane(body: PlanNews): void {
    study().updatePlaneData(body);
  }
}
