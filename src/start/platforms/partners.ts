/** Adapters for partners' builds, which run in WeChat like the game's own. */

import { host } from '../../engine';
import { FireEventType } from '../FireEventType';
import { LoginUtil } from '../LoginUtil';
import { page } from '../page';
import { Feature } from './features';
import { type Callback, call, form, valueAt } from './kit';
import { MiniPlatform } from './MiniPlatform';
import type { Actions, Switches } from './PlatformAdapter';
import { channels } from './settings';

export class TavikPlatform extends MiniPlatform {
  protected override switches: Switches = {
    on: [Feature.shareReward],
    off: [Feature.unused21, Feature.followButton, Feature.followContact],
  };
}

export class MorvanePlatform extends MiniPlatform {
  protected override switches: Switches = {
    on: [Feature.shareReward],
    off: [Feature.contactPage, Feature.serviceDialog, Feature.unused21],
  };
  protected override readonly serviceSign = 'btn_kefu.png';
  protected override readonly reportsFollowers = false;

  protected override get actions(): Actions {
    return {
      ...super.actions,
      [FireEventType.CONVERSATION]: () => void call(page.KestraSdk, 'goCustomerService'),
    };
  }
}

const PASSED_CODE = 200;

export class DovrelPlatform extends MiniPlatform {
  protected override switches: Switches = {
    on: [Feature.shareReward, Feature.textCheck],
    off: [Feature.unused21, Feature.followButton, Feature.followContact, Feature.followCopy],
  };
  protected override sid = LoginUtil.gameCfg.sid;

  protected override get actions(): Actions {
    return {
      ...super.actions,
      [FireEventType.CONTENT_CHECK]: this.contentCheck,
      [FireEventType.AUTHSTATE]: this.authState,
      [FireEventType.CREATEAUTHBUTTON]: this.createAuthButton,
    };
  }

  override isOpenAuthorization(): boolean {
    return true;
  }

  /** Checks a text before it is sent. The partner checks only players from his own server. */
  async contentCheck(send: Callback, target: unknown, text: string): Promise<void> {
    if (this.isSpecial) await this.sendCheckedText(this.#passed(text), send, target);
    else send.call(target, text);
  }

  /** Resolves with the unchanged text if it passes the partner's check. */
  #passed(content: string): Promise<string | undefined> {
    const { service, product, game, gameOnIos } = channels.chatCheck;
    const { channel, uuid, version } = LoginUtil.gameCfg;
    const body = form({
      channel,
      idfa: uuid,
      version,
      ts: Date.now(),
      pid: product,
      gid: host.os === 'iOS' ? gameOnIos : game,
      tm: Date.now(),
      partner_data: JSON.stringify({ content }),
    });
    return new Promise(resolve => {
      LoginUtil.httpNormalRequest(`${service}/api/v1/partner/chat/index`, body, reply => {
        const passed = valueAt(reply, 'code') === PASSED_CODE;
        console.log('内容检查', passed);
        resolve(passed ? content : undefined);
      });
    });
  }
}
