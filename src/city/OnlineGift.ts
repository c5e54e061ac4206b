import { App } from '../core/App';
import { GameData, setting } from '../core/GameData';
import type { Scope } from '../core/scope';
import { ui } from '../core/ui';
import { ONLINE_GIFTS } from '../core/views/screens';
import type { Group, Label } from '../engine';
import { type Button, UIUtils } from '../ui';
import { onlineGifts } from './contributions';
import { CLOCK, GLOW, GLOW_AT } from './renderers';

const NAME = 4800;
const CLAIMABLE = 4803;

/** Screen with the button, its group, its name and the remaining time. */
interface Host {
  readonly scope: Scope;
  onlineGiftGrp: Group;
  onlineGiftBtn: Button;
  txt: Label;
  onlineGiftCdLb: Label;
}

/** Button for the online gifts, with a countdown to the next one. */
export class OnlineGift {
  #glows = false;

  constructor(private readonly host: Host) {}

  open(): void {
    const { scope, onlineGiftBtn, txt } = this.host;
    this.#glows = false;
    txt.text = App.tr(NAME);
    UIUtils.setBtnEffect(onlineGiftBtn);
    scope.tap(onlineGiftBtn, this.onOnlineGiftBtnClick, this);
    scope.every(1000, this.onlineGiftCutDown, this);
    this.onlineGiftCutDown();
  }

  onlineGiftCutDown(): void {
    const { dragon_online: table = {} } = GameData.config;
    const { onlineGiftGrp, onlineGiftBtn, onlineGiftCdLb } = this.host;
    const gifts = onlineGifts();
    const done = gifts !== undefined && gifts.claimed.length >= Object.keys(table).length;
    const shown =
      gifts !== undefined && !done && App.UserData.avatar.level >= Number(setting('dragon_init', 'onlineLv'));
    onlineGiftGrp.visible = onlineGiftBtn.touchEnabled = shown;
    if (done) this.clearHandler();
    if (!shown) return;
    const { claimed, seconds, next } = gifts;
    const ready = Object.values(table).some(({ id, time }) => time <= seconds && !claimed.includes(id));
    onlineGiftCdLb.text = ready ? App.tr(CLAIMABLE) : ui.duration(next, CLOCK);
    this.#glow(ready);
  }

  #glow(on: boolean): void {
    if (on === this.#glows) return;
    this.#glows = on;
    const { scope, onlineGiftBtn } = this.host;
    if (on) scope.clip(onlineGiftBtn, GLOW, GLOW_AT);
    else App.MCUtils.removeEffect(onlineGiftBtn, GLOW);
  }

  /** Stops the highlight, because no gift is left today. */
  clearHandler(): void {
    this.#glow(false);
  }

  onOnlineGiftBtnClick(): void {
    App.ViewMgr.open(ONLINE_GIFTS);
  }
}
