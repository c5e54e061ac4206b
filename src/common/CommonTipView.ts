import { App } from '../core/App';
import { CommEvent } from '../core/CommEvent';
import type { KV } from '../core/kv';
import { readFirst } from '../core/locks';
import { ui } from '../core/ui';
import { type Label, PAUSE_MS, parseMarkup, stage } from '../engine';
import { type Button, DialogView, ItemConfig, withSkin } from '../ui';

/** A question to the player. Each callback runs only if its object is set too. */
export interface CommonTipOptions {
  /** Markup. Players' names in it need `escapeText()`. */
  str: string;
  title?: string;
  /** Whether there is only one button, for messages without a choice. */
  single?: boolean;
  horizentalAlign?: Label['textAlign'];
  verticalAlign?: Label['verticalAlign'];
  callback?: (...args: any[]) => unknown;
  obj?: unknown;
  arg?: unknown[];
  closeCallback?: (...args: any[]) => unknown;
  closeObj?: unknown;
  closeArg?: unknown[];
  /** Whether only the cancel button calls `closeCallback`. By default, closing the dialog does so too. */
  onlyCancel?: boolean;
  /** Whether to show the "do not ask again" box. `showState` is its initial state, ticked by default. */
  showCk?: boolean;
  showState?: boolean | null;
  ckCallBack?: (ticked: boolean) => unknown;
  ckObj?: unknown;
  /** Label of the cancel button, if it does more than close the dialog. */
  cancelLabel?: string;
  /** Price shown at the confirm button. */
  expendInfo?: KV;
}

const MESSAGE_HEIGHT = 279;
const BOX_GAP = 20;
/** Height of the "do not ask again" box and the space around it. */
const BOX_ROOM = 160;

const NO_OPTIONS: CommonTipOptions = { str: '' };

/** The dialog for all questions before something is spent, lost or left. */
export class CommonTipView extends withSkin(DialogView, 'CommonTipSkin') {
  protected override readonly dialog = { shade: 'bg', closeIgnoresQuickTaps: true };
  #options: CommonTipOptions = NO_OPTIONS;
  #isConfirmBlocked = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.confirmBtn.label = this.singleBtn.label = App.tr(1045);
    this.ck.label = App.tr(2814);
  }

  override open(options: CommonTipOptions = NO_OPTIONS): void {
    super.open();
    this.#options = options;
    const { str, title, single = false, horizentalAlign = 'center', verticalAlign = 'middle' } = options;
    this.title.text = title || App.tr(1043);
    this.cancelBtn.label = options.cancelLabel ?? App.tr(1044);
    Object.assign(this.messageLabel, { textFlow: parseMarkup(str), textAlign: horizentalAlign, verticalAlign });
    this.confirmBtn.visible = this.cancelBtn.visible = !single;
    this.singleBtn.visible = single;
    this.#showBox();
    this.#showPrice();
    this.scope.tap(this.cancelBtn, () => this.closeSelf(true));
    this.scope.tap(this.#yesButton, this.onConfirmBtnClick, this);
    this.#enableYes();
  }

  get #yesButton(): Button {
    return this.#options.single ? this.singleBtn : this.confirmBtn;
  }

  #enableYes(): void {
    this.#isConfirmBlocked = false;
    this.#yesButton.setBgGray(false);
  }

  #blockYes(): void {
    if (this.#isConfirmBlocked) return;
    this.#isConfirmBlocked = true;
    this.#yesButton.setBgGray(true);
    ui.toast(readFirst());
    this.scope.after(PAUSE_MS, this.#enableYes, this);
  }

  #showBox(): void {
    const { showCk = false, showState } = this.#options;
    this.ck.visible = showCk;
    this.ck.selected = showState ?? true;
    const last = this.messageLabel.lines.at(-1);
    const textBottom = Math.floor(last ? last.y + last.height : 0);
    const messageHeight = Math.max(MESSAGE_HEIGHT, textBottom + (showCk ? BOX_ROOM : 2 * BOX_GAP));
    this.message.height = messageHeight;
    this.ck.y = (messageHeight - textBottom) / 2 + textBottom + BOX_GAP;
  }

  #showPrice(): void {
    const { expendInfo } = this.#options;
    this.expendGrp.visible = Boolean(expendInfo);
    if (!expendInfo) return;
    this.expendImg.source = ItemConfig.getItemIcon(expendInfo.k);
    this.expendLb.text = String(expendInfo.v);
    this.expendGrp.horizontalCenter = this.#yesButton.horizontalCenter;
  }

  /**
   * Closes the dialog before the action runs, because the action may ask another question. Quick taps can't confirm a
   * question that has opened under the finger: the button turns grey until the player has had time to read, and a toast
   * asks him to do so.
   */
  onConfirmBtnClick(): void {
    const { ckCallBack, ckObj, callback, obj, arg = [] } = this.#options;
    if (callback && stage.taps.followsInSeries(this.shownAfterTap)) {
      this.#blockYes();
      return;
    }
    stage.taps.startSeries();
    const ticked = this.ck.selected;
    super.closeSelf();
    if (ckObj) ckCallBack?.call(ckObj, ticked);
    if (obj) callback?.apply(obj, arg);
  }

  override closeSelf(refused = false): void {
    const { closeCallback, closeObj, closeArg = [], onlyCancel } = this.#options;
    super.closeSelf();
    if (closeObj && (refused || !onlyCancel)) closeCallback?.apply(closeObj, closeArg);
  }

  override close(): void {
    this.#options = NO_OPTIONS;
    App.EventMgr.event(CommEvent.CommEvent_TIPSVIEW_CLOSED);
    super.close();
  }
}
