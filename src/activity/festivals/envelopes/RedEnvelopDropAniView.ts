import { reveal } from '../../../common/activity/reveal';
import { AvatarConfig } from '../../../common/players/AvatarConfig';
import { App } from '../../../core/App';
import type { Scope } from '../../../core/scope';
import { ui } from '../../../core/ui';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { CITY } from '../../../core/views/screens';
import { clock, type Group, ItemRenderer, type TouchEvent } from '../../../engine';
import { escapeText, withSkin } from '../../../ui';
import { ShareGiftEvent } from '../../channel/shares/activity';
import { isPlayerFree } from '../../framework/popupQueue';
import { type Envelope, GONE, type Grabbed, LIMIT_REACHED, mayGrab, RedEnvelopEvent, redEnvelop } from './activity';

const FALL_MS = 8000;
/** Index of the starting point for each landing place. */
const START_OF_PLACE = [0, 0, 1, 2, 2];
const SHINE = 'tjhb_db_beihuan_1';
const HEAD_SCALE = 0.8;
/** Screen of the picture that players share. No envelopes fall over it. */
const SHARING = 44008;
const REFUSALS: Record<number, number> = { [GONE]: 12823, [LIMIT_REACHED]: 12824 };

/** A tap refers to what was visible this many milliseconds ago, because of the player's reaction time. */
const REACTION_MS = 300;
const CHECK_INTERVAL_MS = 100;

interface Falling {
  envelope: Envelope;
  scope: Scope;
}

/**
 * Envelopes that fall over the city. The first tap catches an envelope, and the second opens it. They disappear when a
 * window opens, and fall again later.
 */
export class RedEnvelopDropAniView extends withSkin(BaseUiView, 'RedEnvelopDropAniSkin') {
  /** Falling envelopes by landing place. */
  readonly #falling = new Map<number, Falling>();
  /** Scope of the caught envelope, until the player closes it. */
  #caught: Scope | undefined;

  override open(...envelopes: Envelope[]): void {
    super.open();
    const { scope } = this;
    this.#fallBehindButtons();
    this.visible = !App.ViewMgr.isOpen(SHARING);
    this.grpFrame.visible = false;
    this.btnOpen.label = App.tr(12800);
    this.btnClose.label = App.tr(12801);
    this.labTip.text = App.tr(12822);
    scope.tap(this.btnClose, this.#closeCaught, this);
    scope.on(RedEnvelopEvent.ADD_RED_ENVELOP, ({ data }) => this.#drop(data));
    scope.on(ShareGiftEvent.OPEN_SHARE_GIFT, () => {
      this.visible = false;
    });
    scope.on(ShareGiftEvent.CLOSE_SHARE_GIFT, () => {
      this.visible = true;
    });
    scope.frames(1, () => {
      for (const envelope of envelopes) this.#drop(envelope);
    });
    scope.every(CHECK_INTERVAL_MS, () => {
      if (this.#falling.size && !isPlayerFree()) this.#postponeFalling();
    });
  }

  // ---- falling envelopes --------------------------------------------------------------------------------------------

  /** Moves the falling envelopes into the city, directly above its map, so that they cover no button and no panel. */
  #fallBehindButtons(): void {
    const city = App.ViewMgr.getOpenView(CITY);
    city?.addChildAt(this.grpDropAni, city.getChildIndex(city.map) + 1);
    this.scope.onEnd(() => this.addChildAt(this.grpDropAni, 0));
  }

  #drop(envelope: Envelope): void {
    if (mayGrab()) this.#fall(envelope);
    else this.#removeFalling();
    this.#closeIfEmpty();
  }

  /** Lets an envelope fall to a free place. If there is none, the envelope is discarded. */
  #fall(envelope: Envelope): void {
    const kind = redEnvelop.data.vo[envelope.taskId];
    const free = [...START_OF_PLACE.keys()].filter(place => !this.#falling.has(place));
    const place = free[Math.floor(Math.random() * free.length)];
    if (!kind || place === undefined) return;
    const [from, to] = [this.#marker('Start', START_OF_PLACE[place]!), this.#marker('End', place)];
    const item = Object.assign(new RedEnvelopItemRenderer(), { x: from.x, y: from.y, data: kind.icon });
    const scope = this.scope.child();
    this.#falling.set(place, { envelope, scope });
    scope.onEnd(() => {
      this.#falling.delete(place);
      item.removeFromParent();
    });
    const startedAt = clock.now;
    /** Whether the envelope was already under the finger when the player decided to tap. */
    const isMeant = ({ localX, localY }: TouchEvent) => {
      // The share of its path that the envelope has fallen since then.
      const share = clock.now - startedAt < FALL_MS ? REACTION_MS / FALL_MS : 0;
      const [x, y] = [localX + (to.x - from.x) * share, localY + (to.y - from.y) * share];
      return x >= 0 && x <= item.width && y <= item.height;
    };
    scope.tap(item, (event: TouchEvent) => {
      if (!isMeant(event)) return;
      scope.clear();
      this.#showCaught(envelope);
    });
    scope.tween(item).to({ x: to.x, y: to.y }, FALL_MS);
    scope.after(Math.max(FALL_MS, 1000 * kind.time), () => {
      scope.clear();
      this.#closeIfEmpty();
    });
    this.grpRedEnvelops.addChild(item);
  }

  #marker(end: 'Start' | 'End', place: number): Group {
    return (this as unknown as Record<string, Group>)[`grp${end}_${place}`]!;
  }

  #removeFalling(): void {
    for (const { scope } of [...this.#falling.values()]) scope.clear();
  }

  #postponeFalling(): void {
    redEnvelop.model.putOff([...this.#falling.values()].map(({ envelope }) => envelope));
    this.#removeFalling();
    this.#closeIfEmpty();
  }

  #closeIfEmpty(): void {
    if (!this.#falling.size && !this.#caught) this.closeSelf();
  }

  // ---- the caught envelope ------------------------------------------------------------------------------------------

  #showCaught(envelope: Envelope): void {
    this.#caught?.clear();
    const caught = this.scope.child();
    this.#caught = caught;
    this.#showSender(envelope);
    this.grpFrame.visible = this.grpClose.visible = true;
    this.grpOpen.visible = false;
    caught.onEnd(() => {
      this.grpFrame.visible = false;
      if (this.#caught === caught) this.#caught = undefined;
    });
    const unopened = caught.child();
    unopened.tap(this.btnOpen, () => {
      // Removes the listener, so that a second tap cannot open the envelope again.
      unopened.clear();
      void this.#requestContent(envelope, caught);
    });
  }

  #showSender({ taskId, n, name = '', lv, icon = 0, hk = 0 }: Envelope): void {
    const { inter = '', rec = '' } = redEnvelop.data.vo[taskId] ?? {};
    this.imgClose.source = inter;
    this.imgOpen.source = rec;
    this.imgIconFrame.source = AvatarConfig.frameOf(hk, '');
    this.headItem.data = { id: icon, scale: HEAD_SCALE };
    this.labName.text = n ? name : App.tr(12825);
    this.labLv.text = String(lv ?? '');
    this.labDescribe.textFlow = App.tr2(12802, escapeText(name));
    this.labDescribe.visible = Boolean(n);
    for (const part of [this.headGrp, this.labLv]) part.visible = part.includeInLayout = Boolean(n);
  }

  #closeCaught(): void {
    this.#caught?.clear();
    this.#closeIfEmpty();
  }

  /**
   * Requests the content. The gained items are shown when the player closes the envelope, even if the reply comes
   * later.
   */
  async #requestContent({ uid }: Envelope, caught: Scope): Promise<void> {
    const reply = redEnvelop.proxy.getRewardReq(uid);
    await reveal(
      caught,
      reply,
      (animation, { s, ob }) => {
        if (s === 0 && ob?.length) this.#showContent(animation, ob[0]!);
        else this.#showRefusal(s);
      },
      ({ ob }) => ui.gains(ob),
    );
    if (this.#caught === caught) this.#closeCaught();
  }

  #showContent(animation: Scope, { k, v }: NonNullable<Grabbed['ob']>[number]): void {
    this.grpClose.visible = false;
    this.grpOpen.visible = true;
    this.getPropItem.data = { k, v, own: 0, format: '<font size=28><font color=#FFEA5D>{0}</font></font>' };
    animation.skeleton(this.grpEffect, SHINE, { animationName: 'bf', playNum: 0, layer: 1 });
    animation.tap(this.blackBg, this.#closeCaught, this);
  }

  #showRefusal(reason: number): void {
    if (REFUSALS[reason]) ui.toast(App.tr(REFUSALS[reason]));
    if (reason === LIMIT_REACHED) this.#removeFalling();
    this.#closeCaught();
  }
}

/** Falling envelope. Its data is the name of its picture. */
export class RedEnvelopItemRenderer extends withSkin(ItemRenderer<string>, 'RedEnvelopItemRendererSkin') {
  protected override dataChanged(): void {
    this.imgIcon.source = this.data;
  }
}
