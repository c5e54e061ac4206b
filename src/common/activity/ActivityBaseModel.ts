import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { ActivityConst, Registry } from './ActivityConst';
import { type ActivityRecord, type ActivityVo, RUNNING } from './ActivityVo';

const REGISTRY: unknown[] = Object.values(Registry);

/** What the game asks of every timed activity. */
export class ActivityBaseModel<E extends ActivityVo = ActivityVo> extends BaseModel {
  actData?: E;
  /** It may be opened now. */
  openState = false;
  /** It runs on the server. */
  isExist = false;
  /** It has nothing more to show. */
  isHide = false;
  /** The player has looked into it since the login. */
  seen = false;

  /** Its record before a lost connection, until the server has spoken of it again. */
  protected before?: E;

  override restoreClientState({ actData }: this): void {
    this.before = actData;
  }

  override restoreDailyState({ seen }: this): void {
    this.seen = seen;
  }

  /** Decides anew whether to hide; called before anybody looks whether the activity is open. */
  updateHide(): void {}

  /** Above 0 where something waits for the player. */
  updateRed(): number {
    return 0;
  }

  /** Takes in a record or the body of a reply, with its message number. */
  updateActivityByServer(_record: ActivityRecord | null | undefined, _type?: number): void {}

  /** Its record goes on saying so after it was taken away. */
  get isValid(): boolean {
    return this.isExist && this.actData?.actState === RUNNING;
  }

  /** Seconds that the entrance counts down; -1 for none. */
  getLeftTime(): number {
    return -1;
  }

  onActivityOpen(): void {}

  onActivityClose(): void {}

  /** A module's own reply refreshes all that shows activities. The registry does so itself, once a message. */
  notify(type?: number): void {
    if (!REGISTRY.includes(type)) App.EventMgr.event(ActivityConst.ACTIVITY_UPDATE_CITYVIEW);
  }

  /** Its screen opened: a dot that only asked for a look goes. */
  see(): void {
    const before = this.updateRed();
    this.seen = true;
    if (this.updateRed() !== before) this.notify();
  }
}
