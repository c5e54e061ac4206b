import type { PlatformAdapter } from './platforms/PlatformAdapter';
import type { GameCfg, SdkData } from './types';

/** A channel's own library: the adapter that speaks to it knows what its operations take and answer. */
type Kit = Record<string, ((...args: any[]) => any) | undefined>;

/** What the host page may offer; any of it may be missing. */
export interface HostPage {
  _gameCfg_?: GameCfg;
  loginData?: SdkData;
  /** The adapter in use. One that the host brings along is kept. */
  platform?: PlatformAdapter;
  setloadtxt?: (text: string) => void;
  removeLoading?: () => void;
  /** Asks the channel to log in again. */
  sdkLogin?: () => void;
  /** Opens the channel's payment for an order. */
  sdkPay?: (order: string, details: Record<string, unknown>) => void;
  /** Loads the game script, which starts the game by itself. */
  gameStar?: (progress: (loaded: number, total: number) => void, done: () => void, failed: () => void) => void;

  KestraSdk?: Kit;
  LumaroSdk?: Kit;

  // ---- only where the game runs inside another app -------------------------------------------------------------------

  clearCache?: () => void;
  /** Size of a cached file, in bytes. */
  statFileSize?: (path: string) => number;
  /** Calls the first where the player has yet to allow the use of his name and picture, else the second. */
  authState?: (missing: () => void, given: () => void) => void;
  /** Lays the app's own button over one of the game's. */
  createAuthButton?: (...args: any[]) => void;
  authButton?: { destroy(): void };
  createOpenDataContext?: () => {
    postMessage(message: object): void;
    createDisplayObject(type: null, width: number, height: number): unknown;
  };
}

export const page = globalThis as unknown as HostPage;
