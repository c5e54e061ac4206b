import { LoginUtil } from '../LoginUtil';
import { page } from '../page';
import type { AccountReply } from '../types';
import { type Actions, PlatformAdapter, type Switches } from './PlatformAdapter';

/** The channel whose desktop players get the layout for wide windows. */
const WIDE_CHANNEL = '10003';

/** No channel at all: a browser and the stand-in servers. */
export class DebugPlatform extends PlatformAdapter {
  protected override switches: Switches = {
    on: LoginUtil.gameCfg?.channel === WIDE_CHANNEL ? [10000, 10028] : [10000],
  };

  /** Everybody agrees to be reminded. */
  protected override get actions(): Actions {
    return { subscribeMsg: (_, answered) => answered(true, false) };
  }

  override pay({ r: order }: AccountReply, details: Record<string, unknown>): void {
    page.sdkPay?.(String(order), details);
  }

  override platformPreload(): Promise<void> {
    return this.preloadGame();
  }
}
