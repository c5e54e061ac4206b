import { App } from '../../core/App';
import type { AnyActivity } from '../framework/define';

/** The channel has said something that concerns an activity: all that shows it looks again. */
export function renew(activity: AnyActivity): void {
  activity.model.notify();
  App.EventMgr.event(activity.changed);
}
