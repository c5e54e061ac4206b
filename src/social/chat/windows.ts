import { scenes } from '../../common/scenes';
import { App } from '../../core/App';
import { CHAT_WINDOW } from '../../core/views/screens';

/** Returns the view ids of all chats: the main one, and those of events. */
export const chatViews = (): number[] => [CHAT_WINDOW, ...scenes().flatMap(([, { chat }]) => chat ?? [])];

/** Closes all chats, or all except one, because other views would open behind them. */
export const closeChats = (except?: number): void => {
  for (const view of chatViews()) if (view !== except) App.ViewMgr.close(view);
};
