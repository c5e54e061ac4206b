import { scenes } from '../../common/scenes';
import { animateRings } from '../../common/settlement/lights';
import { type Award, SettlementView } from '../../common/settlement/SettlementView';
import { App } from '../../core/App';
import { contributions, safely } from '../../core/contributions';
import type { KV } from '../../core/kv';
import { BATTLE, FIGHT_STATISTICS } from '../../core/views/screens';
import { classes, type Display, type Group, type Image, type Label, TouchEvent } from '../../engine';
import { GuideEvent } from '../../guide/GuideEvent';
import { GuideUtil } from '../../guide/GuideUtil';
import type { Skins } from '../../skins.gen';
import { type Button, ChatNewConfig, type Fits, type IconData, UIUtils, withSkin } from '../../ui';
import { icons } from '../../ui/items/icons';
import { JumpUtils } from '../../ui/JumpUtils';
import { BattleProxy } from '../BattleProxy';
import { type FromView, leaveFight, returnToView, type WayBack } from '../flow';
import type { FightReport } from '../report';

declare module '../../core/contributions' {
  interface Contributions {
    /** Modes whose fights can continue automatically, by fight type. */
    autoFights?: Record<number, AutoFight>;
  }
}

/** Rules for automatic fights. While they continue, settlement screens close by themselves. */
export interface AutoFight {
  /** Whether the next fight starts automatically. */
  goesOn: () => boolean;
  /** How long the settlement screen stays open, and the text id of its countdown. */
  seconds: number;
  text: number;
}

const BANNER_CLIPS = { won: 'jsjm_mc_zdsl', lost: 'jsjm_mc_zdsb' };
const BANNER_SCALE = 1.25;
/** Results for `playResultMusic`. */
const VICTORY_MUSIC = 1;
const DEFEAT_MUSIC = 2;

/** The result of a fight. `isFirst` is the number of the mark on a gained item's icon, as in `IconData`. */
export interface FightAward extends Award {
  rewards?: readonly (KV & { isFirst?: number })[];
  fr?: FightReport;
  fromView?: FromView;
}

export interface Ending<S> {
  won: boolean;
  /**
   * Arguments of `open`: report, gained items and extras by default; `text`: report and text; `short`: only the report.
   */
  args?: 'text' | 'short';
  /** Ids of fixed texts, by part. */
  words?: Partial<Record<keyof S, number>>;
  /** Fills the additional lines of the screen. `info` may be missing. */
  fillDetails?: (view: S & FightEndView, info: any, type: number) => void;
  /** Whether gold, coins and experience fly to the top of the screen at the end. */
  flies?: boolean;
  /** Whether the replay receives `info` as its `extras`, like the fight itself. */
  passesInfoToReplay?: boolean;
  /** Whether the player returns to `fromView` before the replay as well as after it. */
  returnsBeforeReplay?: boolean;
}

/** The settlement screen of a fight, with the gained items, the statistics and a replay. */
export abstract class FightEndView extends SettlementView {
  protected override readonly dialog = { shade: 'bg', closeButtons: ['tips'], closeIgnoresQuickTaps: true };
  declare protected award: FightAward;
  declare ctgp?: Group;
  declare floor1?: Image;
  declare imgLight?: Image;
  declare imgRibbon?: Image;
  declare imgResult?: Image;
  declare desc2?: Label;
  declare shareBtn: Button;
  declare statBtn: Button;
  declare playBackBtn: Button;
  #shareView: Display | undefined;

  declare protected readonly ending: Ending<any>;

  protected parseArguments(...args: any[]): FightAward {
    const { args: argumentForm, flies } = this.ending;
    const [fr, ...rest] = args;
    const [rewards, sorted] = argumentForm ? [] : rest.splice(0, 2);
    const info = argumentForm === 'short' ? undefined : rest.shift();
    const [fromView, callback, calltarget, otherParams] = rest;
    return { fr, rewards, sorted, info, fromView, callback, calltarget, otherParams, flies };
  }

  protected override cells(): IconData[] {
    return this.marked(this.award.rewards ?? []);
  }

  /** Returns icons of gained items. `mark` replaces the marks of the items. */
  protected marked(gains: NonNullable<FightAward['rewards']>, mark?: number): IconData[] {
    const look = { textSize: 20, isBottom: true, ...this.look };
    return gains.flatMap(gain => icons([gain], { ...look, isFirst: mark ?? gain.isFirst }));
  }

  /** Whether the player has won. Overridden by screens for both results. */
  protected get won(): boolean {
    return this.ending.won;
  }

  protected override fill(): void {
    const { words = {}, fillDetails } = this.ending;
    const { fr, info } = this.award;
    if (this.desc2) this.showHeading(this.desc2);
    for (const [part, text] of Object.entries(words)) {
      (this as unknown as Record<string, Label>)[part]!.textFlow = App.tr2(text as number);
    }
    safely('end of a fight', () => fillDetails?.(this, info, fr?.s ?? 0), undefined);
    this.#bindButtons();
    this.#showResult();
    this.#startCountdown();
    // During the tutorial, item tips could cover its targets.
    if (this.holder) this.commonList.itemList.touchChildren = GuideUtil.finishRedPointMission();
  }

  /** Shows the heading above the icons. If there are no icons, it is hidden, and the next lines move up. */
  protected showHeading(label: Label, text = 1306, visible = this.count > 0): void {
    const heading = label.parent!;
    label.text = App.tr(text);
    heading.visible = heading.includeInLayout = this.holder!.includeInLayout = visible;
  }

  // ---- result ------------------------------------------------------------------------------------------------------

  #showResult(): void {
    const { won, scope, ctgp, imgRibbon, imgResult } = this;
    App.SoundManager.playResultMusic(won ? VICTORY_MUSIC : DEFEAT_MUSIC);
    if (ctgp) {
      ctgp.scale = BANNER_SCALE;
      scope.clip(ctgp, won ? BANNER_CLIPS.won : BANNER_CLIPS.lost, { index: 0 });
    }
    if (this.imgLight) this.imgLight.visible = won;
    if (won && this.floor1) this.tweenAnimation();
    if (!imgRibbon || !imgResult) return;
    UIUtils.setGrayFilter(imgRibbon, !won);
    imgResult.source = won ? 'js_font_shengli_png' : 'js_font_shibai_png';
    // The ribbon unrolls, then the word lands on it.
    scope.tween(imgRibbon).set({ scaleX: 0.2, alpha: 0 }).to({ scaleX: 1, alpha: 1 }, 180);
    const stamp = scope.tween(imgResult).set({ scaleX: 2.6, scaleY: 2.6, alpha: 0 }).wait(140);
    stamp.to({ scaleX: 0.94, scaleY: 0.94, alpha: 1 }, 160).to({ scaleX: 1, scaleY: 1 }, 80);
  }

  tweenAnimation(): void {
    const rings = [1, 2, 3, 4, 5, 6, 7].map(number => (this as unknown as Record<string, Image>)[`floor${number}`]!);
    animateRings(rings, this.scope);
  }

  /** Whether the screen closes by itself, because the next fight is waiting. */
  protected closesByItself({ goesOn }: AutoFight): boolean {
    return safely('next fight', goesOn, false);
  }

  #startCountdown(): void {
    this.tips.text = App.tr(1304);
    const type = this.award.fr?.s ?? 0;
    const autoFight = contributions.all('autoFights').find(rows => rows[type])?.[type];
    if (!autoFight || !this.closesByItself(autoFight)) return;
    let left = autoFight.seconds;
    const tick = () => {
      this.tips.text = App.tr(autoFight.text, left);
      left--;
      this.scope.after(1000, left ? tick : () => this.closeSelf());
    };
    tick();
  }

  // ---- sharing, statistics and replay ------------------------------------------------------------------------------

  #bindButtons(): void {
    const { scope } = this;
    scope.listen(this, TouchEvent.TAP, this.removeShare, this);
    scope.tap(this.shareBtn, this.doShare, this);
    scope.tap(this.statBtn, this.doStat, this);
    scope.tap(this.playBackBtn, this.doPlayBack, this);
    // Sharing needs the chat, which may not have loaded yet.
    this.shareBtn.visible = this.shareBtn.includeInLayout = classes.get('ChatShareView') !== undefined;
  }

  doShare(event: TouchEvent): void {
    event.stopPropagation();
    this.removeShare();
    const { fr } = this.award;
    if (!fr) return;
    const { fid, ty = 0, aas, pas } = fr;
    const share = ChatNewConfig.chat_init['battleShare']?.value;
    const bubble: Display = classes.create('ChatShareView', share, aas?.[0]?.n, pas?.[0]?.n, fid, ty);
    const { x, y } = this.shareBtn.localToStage(this.shareBtn.width / 2, 0);
    this.#shareView = this.addChild(bubble);
    const corner = this.stageToLocal(x, y);
    Object.assign(bubble, { x: corner.x, y: corner.y - bubble.height });
  }

  removeShare(): void {
    this.#shareView?.removeFromParent();
    this.#shareView = undefined;
  }

  doStat(): void {
    const { fr } = this.award;
    if (fr) App.ViewMgr.open(FIGHT_STATISTICS, fr);
  }

  /** Leaves for the screen of a suggestion, instead of `fromView`. */
  protected followAdvice(jump?: number): void {
    leaveFight();
    // The tutorial's hand would give the same advice over that screen, and a tap on it would close the screen again.
    if (GuideUtil.functionMode()) App.EventMgr.event(GuideEvent.GUIDE_HAND_HIDE);
    if (jump) void JumpUtils.jumpToView(jump);
  }

  doPlayBack(): void {
    const { fr, fromView, info } = this.award;
    const { passesInfoToReplay, returnsBeforeReplay } = this.ending;
    // Without a return before the replay, the callback of the fight is called after the replay instead.
    const { callback, calltarget } = (!returnsBeforeReplay && App.ViewMgr.getOpenView(BATTLE)) || {};
    const isTutorialDone = GuideUtil.finishRedPointMission();
    if (isTutorialDone && !returnsBeforeReplay) GuideUtil.checkPlayBackBtn();
    if (returnsBeforeReplay) this.closeSelf();
    else leaveFight();
    if (!isTutorialDone || !fr) return;
    // The scene of an event stays open, in case the report no longer exists.
    if (fromView && !scenes().some(([view]) => view === fromView.main)) App.ViewMgr.close(fromView.main);
    void this.#replay(fr, { fromView, callback, calltarget }, passesInfoToReplay && info);
  }

  async #replay({ fid, ty }: FightReport, back: WayBack, info: unknown): Promise<void> {
    const isStillHere = App.ViewMgr.staying();
    const { fromView, callback, calltarget } = back;
    await BattleProxy.inst().reportPlayBackReq(fid, ty, 0, fromView, callback, calltarget, info);
    // The report no longer exists, so the player returns without a replay.
    if (!App.ViewMgr.isOpen(BATTLE) && isStillHere()) returnToView(back);
  }

  // ---- closing -----------------------------------------------------------------------------------------------------

  protected override clear(): void {
    super.clear();
    this.removeShare();
  }
}

/** Creates the base class of a settlement screen from its skin and its rules. */
export function withEnding<N extends keyof Skins>(skin: N & Fits<FightEndView, N>, rules: Ending<Skins[N]>) {
  abstract class Ended extends (withSkin<typeof FightEndView, N>(FightEndView, skin) as typeof FightEndView) {
    protected override readonly ending = rules;
  }
  return Ended as unknown as new () => FightEndView & Skins[N];
}
