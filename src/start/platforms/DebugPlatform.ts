import { FireEventType } from '../FireEventType';
import { LoginUtil } from '../LoginUtil';
import { PlatformAdapter } from './PlatformAdapter';

/** No channel at all: a browser and the stand-in servers. */
export class DebugPlatform extends PlatformAdapter {
  protected override actions = {
    [FireEventType.LOGINERROR]: () => this.showLoginError(),
  };

  override init(): boolean {
    super.init();
    this.enableFunc(10000);
    if (LoginUtil.gameCfg.channel === '10003') this.enableFunc(10028);
    return true;
  }

  override platformPreload(): Promise<void> {
    return this.preloadGame();
  }
}
