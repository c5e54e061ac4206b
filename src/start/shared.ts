/** Modules that the start script and the game share. Both import them from here, so there is one copy of each. */
export { FireEventType } from './FireEventType';
export { LoginUtil } from './LoginUtil';
export { platform } from './platform';
export type { AccountData, AccountReply, Game, GameCfg, SdkData, Server } from './types';
