/** What the start script and the game share for the whole run. Both import plain modules, so there is one copy of each. */
export { FireEventType } from './FireEventType';
export { LoginUtil } from './LoginUtil';
export { platform } from './platform';
export type { AccountData, AccountReply, Game, GameCfg, SdkData, Server } from './types';
