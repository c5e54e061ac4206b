import { App } from '../../core/App';
import { BaseProxy, type RequestRules, type ToBody, typesOf, unlessRefused } from '../../core/BaseProxy';
import type { EventName } from '../../core/EventMgr';
import { loginScope, Scope } from '../../core/scope';
import { UnioEvent } from '../UnioEvent';
import type { LegionSkillModel } from './LegionSkillModel';
import type { ScienceRes } from './types';

/** Interval for loading the research of other members if the server sends no time for it (`hcd`). */
const RELOAD_MS = 30_000;

const skills = (): LegionSkillModel => App.UserData.legionSkill;

/** Requests of the legion's skills. Every reply contains only the changed fields of one record. */
export class LegionSkillProxy extends BaseProxy {
  /** Bindings that end when the player leaves his legion. */
  #membership = new Scope();

  override pushes = { 5420: unlessRefused(news => this.#take(news, UnioEvent.LEGION_SCIENCE_PUSH)) };

  /** Applies the skills in the legion's record, or changes to them. */
  sciencePart(news: ScienceRes): void {
    if (skills().sr) {
      this.#take(news, UnioEvent.LEGION_SCIENCE_PUSH);
      return;
    }
    this.#membership = loginScope.child();
    this.#membership.on(UnioEvent.LEGION_QUIT, this.#leave, this);
    this.#store(news);
    // Login requests register the pushes of their module. This one has none: its data comes with the legion's record.
    this.registerPushMsg();
    void this.scienceMenuReq();
  }

  #leave(): void {
    this.#membership.clear();
    skills().leave();
  }

  /** Applies a reply, and schedules the next request for the research of other members. */
  #store(news: ScienceRes): void {
    skills().updateScience(news);
    if (news.cd !== undefined) this.#scheduleReds();
    if (news.hcd === undefined) return;
    const wait = news.hcd > 0 ? Math.ceil(news.hcd / 1000) * 1000 : RELOAD_MS;
    this.#membership.after(wait, this.scienceMenuReq, this);
  }

  /** Schedules the red dots for the end of the research, because the server sends no push for it. */
  #scheduleReds(): void {
    const left = skills().getStudyCd();
    if (skills().getStudyId() && left > 0) this.#membership.after(left, this.#updateReds, this);
  }

  #updateReds(): void {
    // The timer may fire slightly early, so it is scheduled again if time remains.
    this.#scheduleReds();
    App.EventMgr.event(UnioEvent.LEFION_RED);
  }

  /** Applies a reply, unless the player has left his legion meanwhile. */
  #take(news: ScienceRes, event: EventName, data?: unknown): void {
    if (!skills().sr) return;
    this.#store(news);
    App.EventMgr.event(event, data);
    App.EventMgr.event(UnioEvent.LEFION_RED);
  }

  /** Declares a request. Its event carries the field `eventField` of the reply, if one is given. */
  #skillRequest<N extends number, Q extends ToBody>(
    protoType: N,
    body: Q,
    event: EventName,
    { eventField, ...rules }: RequestRules<Parameters<Q>> & { eventField?: keyof ScienceRes } = {},
  ) {
    return this.request(protoType, body, {
      ...rules,
      store: (news: ScienceRes, ..._args) => this.#take(news, event, eventField && news[eventField]),
    });
  }

  scienceStudyReq = this.#skillRequest(5416, (studyId: number) => ({ studyId }), UnioEvent.LEGION_SCIENCE_STUDY);
  scienceFinishReq = this.#skillRequest(5419, () => ({}), UnioEvent.LEGION_SCIENCE_FINISH);
  scienceCancelStudyReq = this.#skillRequest(5423, () => ({}), UnioEvent.LEGION_CANCEL_STUDY);
  /** Updates the reminder of a finished research. */
  scienceMsReq = this.#skillRequest(5424, () => ({}), UnioEvent.LEGION_SCIENCE_SECRETARY);
  /** Loads the research of other members. */
  scienceMenuReq = this.#skillRequest(5422, () => ({}), UnioEvent.LEGION_SCIENCE_MENU, {
    lock: 'reads',
    eventField: 'sh',
  });

  /** Speeds up the research with a number of cards, or for free if called without arguments. */
  scienceQuickenReq = this.#skillRequest(
    5417,
    (itemId: number = 0, num: number = 0) => ({ itemId, num }),
    UnioEvent.LEGION_SCIENCE_QUICKEN,
  );

  scienceBuyReq = this.#skillRequest(
    5421,
    (itemId: number, num: number) => ({ itemId, num }),
    UnioEvent.LEGION_BUY_ITEM,
  );

  #help = this.#skillRequest(5418, (helpId: string) => ({ helpId }), UnioEvent.LEGION_SCIENCE_HELP, { gains: 'ob' });
  requestTypes = typesOf(this.#help);
  /** Helps members. If that fails, the list was outdated and is loaded again. */
  async scienceHelpReq(...members: number[]): Promise<void> {
    if (!(await this.#help(members.join()))) await this.scienceMenuReq();
  }
}
