import { scenes } from '../../common/scenes';
import { App } from '../../core/App';

/** The chat; events have chats of their own. */
export const CHAT = 30003;

export const chats = (): number[] => [CHAT, ...scenes().flatMap(([, { chat }]) => chat ?? [])];

/** Makes room for what would open behind the talk. */
export const closeChats = (): void => {
  for (const view of chats()) App.ViewMgr.close(view);
};
