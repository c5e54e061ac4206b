import { App } from '../core/App';
import { CommEvent } from '../core/CommEvent';
import type { CommonTipOptions } from './CommonTipView';

/** Asks the player; a yes runs once the question is gone, and may ask the next. Names in the words go through `plain`. */
export function ask(str: string, yes?: () => unknown, more: Partial<CommonTipOptions> = {}): void {
  const owners = { obj: ask, closeObj: ask, ckObj: ask };
  App.EventMgr.event(CommEvent.SHOW_CommonTipsForm, { str, callback: yes, ...owners, ...more });
}

/** Shows rules or a long text, both as markup. */
export const explain = (title: string, describ: string): void =>
  App.EventMgr.event(CommEvent.SHOW_HELP_FORM, { title, describ });
