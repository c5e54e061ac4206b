import { scenes } from '../../common/scenes';
import { App } from '../../core/App';

/** The main chat. Some events have a chat of their own. */
export const CHAT_WINDOW = 30003;

/** Returns the view ids of all chats: the main one, and those of events. */
export const chatViews = (): number[] => [CHAT_WINDOW, ...scenes().flatMap(([, { chat }]) => chat ?? [])];

/** Closes all chats, because other views would open behind them. */
export const closeChats = (): void => {
  for (const view of chatViews()) App.ViewMgr.close(view);
};
