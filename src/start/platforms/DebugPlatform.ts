import { LoginUtil } from '../LoginUtil';
import { PlatformAdapter, type Switches } from './PlatformAdapter';

/** The channel whose desktop players get the layout for wide windows. */
const WIDE_CHANNEL = '10003';

/** No channel at all: a browser and the stand-in servers. */
export class DebugPlatform extends PlatformAdapter {
  protected override switches: Switches = {
    on: LoginUtil.gameCfg?.channel === WIDE_CHANNEL ? [10000, 10028] : [10000],
  };

  override platformPreload(): Promise<void> {
    return this.preloadGame();
  }
}
