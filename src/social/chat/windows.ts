import { scenes } from '../../common/scenes';
import { App } from '../../core/App';
import { CHAT_WINDOW } from '../../core/views/screens';

/** Returns the view ids of all chats: the main one, and those of events. */
export const chatViews = (): number[] => [CHAT_WINDOW, ...scenes().flatMap(([, { chat }]) => chat ?? [])];

/** Closes all chats, because other views would open behind them. */
export const closeChats = (): void => {
  for (const view of chatViews()) App.ViewMgr.close(view);
};
