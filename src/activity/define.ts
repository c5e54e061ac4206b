import { App } from '../core/App';
import { BaseProxy } from '../core/BaseProxy';
import { BaseCtrl } from '../core/base';
import { defineModule, type ModuleManifest } from '../core/module';
import { screen } from '../core/screen';
import type { BaseUiView } from '../core/views/BaseUiView';
import { ActivityBaseModel } from './ActivityBaseModel';
import { ActivityUtil } from './ActivityUtil';
import { type ActivityRecord, ActivityVo } from './ActivityVo';
import type { Keys, Values } from './keys';

export type Entry<K extends Keys = Keys> = ActivityVo & Values<K>;

/** A message that the player causes; its reply is a record like any other. */
interface Claim {
  type: number;
  /** The message's body from the call's arguments. */
  body: (...args: any[]) => object;
  /** A refusal is not shown. */
  silent?: boolean;
}

export interface ActivityRules<K extends Keys, C extends Record<string, Claim>> {
  id: number;
  /** Where its model stands in the player's data. */
  field: string;
  /** What its records hold beside what all activities have: the values before the server speaks. */
  keys: K;
  /** Fired after every change. */
  event: string;
  /** Its screen: the id, and the class under its registered name; it is handed the activity. */
  viewId: number;
  view: Record<string, new (activity: any) => BaseUiView>;
  /** Whether something waits for the player. */
  red?: (entry: Entry<K>) => boolean;
  /** Whether there is nothing more to show. */
  hide?: (entry: Entry<K>) => boolean;
  /** Seconds that the entrance counts down. */
  time?: (entry: Entry<K>) => number;
  requests?: C;
  /** Id of the controller whose `open` leads to the activity, where jumps or other modules need one. */
  ctrl?: number;
  /** Where its screen lies if it is a window of its own; without it, it is a tab of its group's window. */
  layer?: string;
}

type Requests<C extends Record<string, Claim>> = {
  [N in keyof C]: (...args: Parameters<C[N]['body']>) => Promise<any>;
};

/** A timed activity, made of what sets it apart from all others. */
export class Activity<K extends Keys = Keys, C extends Record<string, Claim> = Record<string, Claim>> {
  readonly module: ModuleManifest;
  #proxy?: BaseProxy & Requests<C>;

  constructor(readonly rules: ActivityRules<K, C>) {
    const { id, field, viewId, ctrl, layer } = rules;
    const [[view, View]] = Object.entries(rules.view) as [[string, new (activity: this) => BaseUiView]];
    this.module = defineModule({
      models: { [field]: modelOf(rules) },
      classes: { [view]: View.bind(null, this) as unknown as new () => BaseUiView },
      activities: [{ id, field, viewId, view }],
      ...(ctrl && { ctrls: { [ctrl]: ctrlOf(id, layer) } }),
    });
  }

  /** Its model of this login. */
  get model(): ActivityBaseModel<Entry<K>> {
    return App.UserData.look(this.rules.field);
  }

  /** What the server last said of it; blank where a login has not heard of it, as a window may outlive its login. */
  get entry(): Entry<K> {
    return this.model.actData ?? (new ActivityVo({}, this.rules.keys) as Entry<K>);
  }

  /** Its requests by name. */
  get proxy(): BaseProxy & Requests<C> {
    this.#proxy ??= new (proxyOf(this.rules))() as BaseProxy & Requests<C>;
    return this.#proxy;
  }
}

function modelOf<K extends Keys>({ id, keys, event, red, hide, time }: ActivityRules<K, any>) {
  return class extends ActivityBaseModel<Entry<K>> {
    override updateActivityByServer(record: ActivityRecord | null | undefined, type: number): void {
      if (!record) return;
      if (this.actData) this.actData.updateActData(record);
      else this.actData = new ActivityVo(record, keys) as Entry<K>;
      this.notify(type);
    }

    override notify(type: number): void {
      super.notify(type);
      App.EventMgr.event(event);
    }

    override updateRed(): number {
      return this.actData && red?.(this.actData) ? 1 : -1;
    }

    override updateHide(): void {
      const before = this.isHide;
      this.isHide = Boolean(this.actData && hide?.(this.actData));
      if (this.isHide && !before) App.UserData.activity.closeOrJumpToFirst(id);
    }

    override getLeftTime(): number {
      return (this.actData && time?.(this.actData)) ?? -1;
    }
  };
}

function proxyOf({ field, requests = {} }: ActivityRules<any, Record<string, Claim>>) {
  return class extends BaseProxy {
    constructor() {
      super();
      for (const [name, { type, body, silent }] of Object.entries(requests)) {
        const store = (reply: ActivityRecord) => {
          screen.gains(reply['ob']);
          App.UserData.look(field).updateActivityByServer(reply, type);
        };
        Object.assign(this, { [name]: this.request(type, body, { silent, store }) });
      }
    }
  };
}

const ctrlOf = (id: number, layer?: string) =>
  class extends BaseCtrl {
    constructor() {
      super();
      const { viewId, view } = ActivityUtil.getActivityView(id)!;
      if (layer) App.ViewMgr.register(viewId, view, layer);
    }

    open(toast = true, ...args: unknown[]): BaseUiView | undefined {
      return ActivityUtil.open(id, toast, ...args);
    }
  };
