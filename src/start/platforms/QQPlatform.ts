import { FireEventType } from '../FireEventType';
import { type MiniRuntime, page } from '../page';
import { Feature } from './features';
import { ask, type Callback, call } from './kit';
import { MiniPlatform } from './MiniPlatform';
import type { Actions, Switches } from './PlatformAdapter';

/** The mini-game in QQ. */
export class QQPlatform extends MiniPlatform {
  protected override switches: Switches = {
    on: [Feature.shareReward, Feature.favouritesReward, Feature.homeScreenReward],
    off: [Feature.servicePage],
  };

  protected override get runtime(): MiniRuntime | undefined {
    return page.qq;
  }

  protected override get actions(): Actions {
    return {
      ...super.actions,
      [FireEventType.SUBSCRIBE_MSG]: this.subscribeMsg,
      [FireEventType.CLEARCACHE]: this.clearCache,
      [FireEventType.SETUSERCLOUDSTORAGE]: this.setUserCloudStorage,
    };
  }

  /** Asks the player to subscribe to messages. Older versions of the app cannot do this, so nothing happens there. */
  async subscribeMsg(tmplIds: string[], onAnswer: Callback): Promise<void> {
    if (!(await call(page.KestraSdk, 'canIUse', 'subscribeAppMsg'))) return;
    const choices = await new Promise(success => {
      const fail = () => console.log('----subscribeAppMsg----fail');
      void call(page.qq, 'subscribeAppMsg', { tmplIds, subscribe: true, success, fail });
    });
    console.log('----subscribeAppMsg----success');
    await this.tellChoice(tmplIds[0]!, choices, onAnswer);
  }

  /** Reports the player's combat power, by which the app ranks friends. */
  async setUserCloudStorage(score: number): Promise<void> {
    console.log('上报level数据');
    const answer = await ask(page.KestraSdk, 'setUserCloudStorage', [{ key: 'phzl', value: { score } }]);
    if (answer !== undefined) console.log('上报level数据成功');
  }

  override triggerGC(): void {
    console.log('qq triggerGC...');
    void call(page.qq, 'triggerGC');
  }
}
