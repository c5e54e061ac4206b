import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { ActivityConst, RegistryMessage } from './ActivityConst';
import { type ActivityRecord, type ActivityVo, RUNNING } from './ActivityVo';

const REGISTRY: unknown[] = Object.values(RegistryMessage);

/** Base model of all timed activities. */
export class ActivityBaseModel<E extends ActivityVo = ActivityVo> extends BaseModel {
  actData?: E;
  /** Whether the activity can be opened now. */
  openState = false;
  /** Whether the server has the activity. */
  isExist = false;
  /** Whether the activity has nothing more to show. */
  isHide = false;
  /** Whether the player has opened the activity since the login. */
  seen = false;

  /** The record from before a reconnect, until the server sends a new one. Undefined if the run had ended by then. */
  protected dataBeforeReconnect?: E;

  override restoreClientState({ isExist, actData, dataBeforeReconnect }: this): void {
    this.dataBeforeReconnect = isExist ? actData : dataBeforeReconnect;
  }

  override restoreDailyState({ seen }: this): void {
    this.seen = seen;
  }

  /** Drops the values of the last run. Called before the first record of the next one. */
  beginRun(): void {
    this.actData = this.dataBeforeReconnect = undefined;
    this.seen = this.isHide = false;
  }

  /** Updates `isHide`. Called before each check whether the activity is open. */
  updateHide(): void {}

  /** Returns a value above 0 if the activity needs a red dot. */
  updateRed(): number {
    return 0;
  }

  /** Applies a record of the server, or the body of a reply with its message type. */
  updateActivityByServer(_record: ActivityRecord | null | undefined, _type?: number): void {}

  /** Whether the activity is running. A removed activity keeps its last state, so `isExist` is checked too. */
  get isValid(): boolean {
    return this.isExist && this.actData?.actState === RUNNING;
  }

  /** Returns the remaining seconds to show at the entrance; -1 for none. */
  getLeftTime(): number {
    return -1;
  }

  onActivityOpen(): void {}

  onActivityClose(): void {}

  /** Redraws entrances and red dots after a reply of this activity. `ActivityProxy` does so for registry messages. */
  notify(type?: number): void {
    if (!REGISTRY.includes(type)) App.EventMgr.event(ActivityConst.ACTIVITY_UPDATE_CITYVIEW);
  }

  /** Called when the screen opens. Removes a red dot that only marks an unseen activity. */
  see(): void {
    const before = this.updateRed();
    this.seen = true;
    if (this.updateRed() !== before) this.notify();
  }
}
