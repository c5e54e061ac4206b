import { App } from '../../core/App';
import { setting } from '../../core/GameData';
import { LoginEvent } from '../../core/LoginEvent';
import { Scope } from '../../core/scope';
import { LayerManager } from '../../core/views/LayerManager';
import { Component, parseMarkup, UIEvent } from '../../engine';
import { ChatNewUtil, escapeText, RichText, withSkin } from '../../ui';
import type { ChatMessage } from './types';

/** Distance from the top edge, below the bar. */
const TOP = 63;
const CHECK_INTERVAL_MS = 1000;
const WHITE = 0xffffff;
/** The banner is dark, so links need brighter colours. */
const ON_DARK = true;
/** Wider than any line, so that nothing wraps. */
const UNLIMITED_WIDTH = 1_000_000;
/** How long a text as wide as the strip takes at speed 1 to cross it completely. */
const CROSSING_MS = 20_000;
/** Longest time of a banner, so that the next ones get their turn. */
const LONGEST_MS = 180_000;

/** Base of the banners at the top of the screen. */
abstract class Banner extends Component {
  protected readonly scope = new Scope();

  constructor(protected readonly message: ChatMessage) {
    super();
    this.horizontalCenter = 0;
    this.once(UIEvent.ADDED, this.begin, this);
    this.once(UIEvent.REMOVED, () => this.scope.clear());
  }

  protected abstract begin(): void;
}

/** Notice that crosses the screen once, from right to left. */
export class ChatNoticeView extends withSkin(Banner, 'ChatNoticeSkin') {
  constructor(
    message: ChatMessage,
    private readonly speed: number,
  ) {
    super(message);
  }

  protected override begin(): void {
    const text = new RichText(UNLIMITED_WIDTH);
    text.setParse(ChatNewUtil.markupOf(this.message, ON_DARK), this.message.c, WHITE);
    const strip = this.ctgp.width;
    const width = text.txtLabel?.lines[0]?.width ?? 0;
    this.ctgp.addChild(Object.assign(text, { x: strip, verticalCenter: 0, touchEnabled: false, touchChildren: false }));
    this.scope.tap(this.closeBtn, () => this.removeFromParent());
    this.scope.after(LONGEST_MS, () => this.removeFromParent());
    this.scope
      .tween(text)
      .to({ x: -width }, ((CROSSING_MS / this.speed) * (width + strip)) / (2 * strip))
      .call(() => this.removeFromParent());
  }
}

/** Message that a player has sent with a horn. */
export class ChatHornNoticeView extends withSkin(Banner, 'ChatHornNoticeSkin') {
  protected override begin(): void {
    const { sAct } = this.message;
    this.txt.textFlow = parseMarkup(
      App.tr(17003, escapeText(sAct.sn), escapeText(sAct.n), escapeText(ChatNewUtil.typedIn(this.message))),
    );
    this.scope.tap(this.closebtn, () => this.removeFromParent());
    this.scope.after(Number(setting('chat_init', 'displayTime')) * 1000, () => this.removeFromParent());
  }
}

// ---- queue -----------------------------------------------------------------------------------------------------------

const waiting: Banner[] = [];
let currentBanner: Banner | undefined;
/** Active while banners are visible or waiting. */
const queueScope = new Scope();

export const addRollMsg = (message: ChatMessage, speed: number): void =>
  queue(new ChatNoticeView(message, speed > 0 ? speed : 1));

export const addHornMsg = (message: ChatMessage): void => queue(new ChatHornNoticeView(message));

function queue(banner: Banner): void {
  // The timer runs until no banner is left. Starting it again would postpone the next check with each message.
  if (!waiting.length && !currentBanner) {
    queueScope.every(CHECK_INTERVAL_MS, doRollMsg, waiting);
    // The layer of the banners keeps its content, but the next login may be that of another player.
    queueScope.on(LoginEvent.RESTART_SOCKET_CLOSE, clearQueue);
  }
  waiting.push(banner);
}

/** Shows the next banner, once the current one has gone. */
function doRollMsg(): void {
  if (currentBanner?.stage) return;
  currentBanner = waiting.shift();
  if (!currentBanner) clearQueue();
  else LayerManager.getLayer('UI_Tips')!.addChild(Object.assign(currentBanner, { y: TOP + App.StageUtils.FIX_TOP }));
}

function clearQueue(): void {
  queueScope.clear();
  waiting.length = 0;
  currentBanner?.removeFromParent();
  currentBanner = undefined;
}
