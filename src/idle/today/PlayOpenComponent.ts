import { ExpeditionConfig } from '../../city/halls/ExpeditionConfig';
import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { Scope } from '../../core/scope';
import { Component, type Display, Rows, stopTweens } from '../../engine';
import { GuideUtil } from '../../guide/GuideUtil';
import { listIn, UIUtils, withSkin } from '../../ui';
import { IdleEvent } from '../IdleEvent';
import { PlayOpenFristItemRenderer, PlayOpenTjItemRenderer } from './choreRows';
import { PlayOpenConst } from './PlayOpenConst';
import { PlayOpenItemRenderer, type TimedModeData } from './PlayOpenItemRenderer';
import type { PlayOpenModel } from './PlayOpenModel';
import { PlayOpenProxy } from './PlayOpenProxy';

const PANEL_SYSTEM = 47;
const TASK_LIST_SYSTEM = 67;
const MODES = { itemWidth: 105, minWidth: 315, gap: 7 };
/** How much wider the panel is than its row of modes, and how much narrower the line below the row is. */
const [FRAME, ENDS] = [139, 91];
const [CLOSED, OPEN] = ['zjm_btn_wfkqyg_png', 'zjm_btn_wfkqyg2_png'];
/** Text ids of the banner, by `getMsShowSt()`. The first one names the mode. */
const BANNER: Record<number, number> = { 1: 18801, 2: 18802 };
const SUGGESTED = 18803;

/** Shows or hides a part. Hidden parts take no space. */
const show = (part: Display, on: boolean): void => {
  part.visible = part.includeInLayout = on;
};

const playOpen = (): PlayOpenModel => App.UserData.playOpen;

/** A tab at the edge of the screen. It opens a panel with today's modes and tasks. */
export class PlayOpenComponent extends withSkin(Component, 'PlayOpenComponentSkin') {
  /** Width of the closed and of the open panel, and how long the change takes in milliseconds. */
  cutSize = 51;
  putSize = 0;
  time = 200;
  /** Whether a banner may appear while the panel is closed. */
  isShow = false;
  /** Modes and tasks that are shown now, to detect changes. */
  showInfo: string | undefined;
  readonly #scope = new Scope();

  protected override childrenCreated(): void {
    super.childrenCreated();
    // `listFrist` has today's tasks, `listTj` the suggestions below them. The closed panel shows its tab `distImg`, or
    // the banner `btnMs`.
    this.listFrist.renderer = PlayOpenFristItemRenderer;
    this.listTj.renderer = PlayOpenTjItemRenderer;
  }

  open(): void {
    const scope = this.#scope;
    scope.clear();
    for (const part of [this.distImg, this.btnMs]) {
      UIUtils.setBtnEffect(part);
      scope.tap(part, this.onDistImgClick, this);
    }
    const { PLAYOPEN_CHANGE_STATE, PLAYOPEN_TASK_CLICK } = PlayOpenConst;
    scope.on([PLAYOPEN_CHANGE_STATE, PLAYOPEN_TASK_CLICK, IdleEvent.IDLE_REFRESH], () => this.updateDisplay());
    scope.on(PlayOpenConst.PLAYOPEN_SHOW_PLAY_CHANGE, this.init, this);
    scope.every(1000, this.checkByTime, this);
    this.init();
    this.checkByTime();
  }

  close(): void {
    this.#scope.clear();
    stopTweens(this);
    this.showInfo = undefined;
  }

  /** Updates the panel without animation. */
  init(): void {
    this.updateDisplay(0);
  }

  updateDisplay(time = this.time): void {
    this.showInfo = this.#currentState;
    const modes = this.#showModes();
    const [chores, suggestions] = [playOpen().getBaseList(1), playOpen().getBaseList(0)];
    this.listFrist.rows = new Rows(chores);
    this.listTj.rows = new Rows(suggestions);
    const { pc: isOpen } = App.UserData.avatar.avatarInfo;
    const rows = chores.length + suggestions.length;
    show(this.grpF, chores.length > 0);
    show(this.grpT, suggestions.length > 0);
    show(this.grpMs, Boolean(isOpen) && rows > 0 && GameUtils.systemCanOpen(TASK_LIST_SYSTEM, false));
    this.visible = modes + rows > 0 && GameUtils.systemCanOpen(PANEL_SYSTEM, false);
    this.changeState(isOpen, time);
  }

  get #currentState(): string {
    const chores = playOpen().getBaseList();
    return [...playOpen().openModes, ...chores.map(({ data, t }) => `${data.subtype}:${t}`)].join();
  }

  #showModes(): number {
    const modes = playOpen().openModes.map((oid): TimedModeData => {
      const { icon, name } = ExpeditionConfig.open_base[oid]!;
      return { oid, icon: String(icon), name, timeList: playOpen().showOpenIds[oid]! };
    });
    const width = Math.max(MODES.itemWidth * modes.length, MODES.minWidth);
    this.itemGrp.width = width;
    this.adaptImg.width = width - ENDS;
    this.putSize = width + FRAME;
    for (const part of [this.itemGrp, this.adaptImg]) show(part, modes.length > 0);
    listIn(this.#scope, this.itemGrp, { row: PlayOpenItemRenderer, across: true, gap: MODES.gap }).refreshList(modes);
    return modes.length;
  }

  /** Opens the panel (1) or closes it (0). */
  changeState(isOpen: number, time = this.time): void {
    // `needCheck` is the red dot of the closed panel.
    if (isOpen) playOpen().needCheck = false;
    const width = isOpen ? this.putSize : this.cutSize;
    this.distImg.source = isOpen ? OPEN : CLOSED;
    this.showMsUi();
    stopTweens(this);
    this.distImg.touchEnabled = true;
    this.body.visible = Boolean(isOpen) || (time > 0 && this.width !== width);
    if (this.width === width) return;
    if (!time) {
      this.width = width;
      return;
    }
    this.distImg.touchEnabled = false;
    this.#scope
      .tween(this)
      .to({ width }, time)
      .call(() => {
        this.distImg.touchEnabled = true;
        this.body.visible = Boolean(isOpen);
      });
  }

  onDistImgClick(): void {
    playOpen().usePanel();
    this.#setOpen(App.UserData.avatar.avatarInfo.pc ? 0 : 1);
  }

  #setOpen(pc: number): void {
    void PlayOpenProxy.inst().playOpenChangeStateReq(pc);
  }

  /** Called every second, because tasks change over time, and the tutorial may need the panel's space. */
  checkByTime(): void {
    const { pc: isOpen } = App.UserData.avatar.avatarInfo;
    if (this.showInfo !== this.#currentState) this.init();
    playOpen().checkStarts();
    if (isOpen) playOpen().needCheck = false;
    const adviceOnly = GuideUtil.checkNoForceGuide();
    playOpen().isNoForceGuide = adviceOnly ? Math.min(2, playOpen().isNoForceGuide + 1) : 0;
    if (isOpen && (!GuideUtil.finishRedPointMission() || playOpen().isNoForceGuide === 1)) this.#setOpen(0);
    this.showMsUi();
  }

  /** Shows the tab of the closed panel, or a banner instead. */
  showMsUi(): void {
    const { pc: isOpen } = App.UserData.avatar.avatarInfo;
    const banner = this.isShow && !playOpen().panelUsed && !isOpen ? playOpen().getMsShowSt() : 0;
    this.btnMs.visible = banner > 0;
    this.distImg.visible = !banner;
    // The first missions close the panel, so it has no red dot before they are done.
    this.redImg.visible = !isOpen && !banner && playOpen().needCheck && GuideUtil.finishRedPointMission();
    if (!banner) return;
    const mode = banner === 1 ? ExpeditionConfig.open_base[playOpen().getMsShowSt(true)]?.name : '';
    this.lbMs.text = App.tr(BANNER[banner] ?? SUGGESTED, mode);
  }
}
