import type { GameCfg, SdkData } from './types';

/** The functions that the host page may offer; any of them may be missing. */
export interface HostPage {
  _gameCfg_?: GameCfg;
  loginData?: SdkData;
  /** An adapter that the host brings along. */
  platform?: unknown;
  setloadtxt?: (text: string) => void;
  removeLoading?: () => void;
  /** Asks the channel to log in again. */
  sdkLogin?: () => void;
  /** Loads the game script, which starts the game by itself. */
  gameStar?: (progress: (loaded: number, total: number) => void, done: () => void, failed: () => void) => void;
  KestraSdk?: Record<string, ((...args: any[]) => void) | undefined>;
}

export const page = globalThis as unknown as HostPage;
