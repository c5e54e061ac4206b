import { App } from '../core/App';
import { contributions } from '../core/contributions';
import { ui } from '../core/ui';
import type { WideLayout } from '../core/views/BaseUiView';
import { LEGION_DUNGEON, SHOP_WINDOW } from '../core/views/screens';
import { type Button, DialogView, withSkin } from '../ui';
import { LimitsType } from './types';
import { UnioConfig } from './UnioConfig';
import type { UnioCtrl } from './UnioCtrl';
import { UnioEvent } from './UnioEvent';
import type { UnioModel } from './UnioModel';
import { UnioProxy } from './UnioProxy';

const RESEARCH_HELP = 52303;
/** Indents the notice behind its heading. */
const INDENT = '\u3000'.repeat(3);

const unio = (): UnioModel => App.UserData.unio;
const ctrl = (): UnioCtrl => App.CtrlMgr.getCtrl(10016)!;

function openResearchHelp(): void {
  const requiredLevel = UnioConfig.number('techOpen');
  if ((unio().getLegion()?.lv ?? 0) >= requiredLevel) App.ViewMgr.open(RESEARCH_HELP);
  else ui.toast(App.tr(22250, requiredLevel));
}

/** The red dot and the view of each entrance. */
const ENTRANCES = {
  btnRefuge: ['legionBless', 30919],
  btnActive: ['legionActive', 30911],
  btnDonate: ['legionDonation', 30913],
  btnHelp: ['legionHelp', 30912],
  btnFuBen: ['legionDragon', LEGION_DUNGEON],
  btnBattles: ['legionSkill', 52300],
} as const;

type Entrance = keyof typeof ENTRANCES;

const RED_DOTS = [...Object.values(ENTRANCES).map(([redDot]) => redDot), 'legionSkillHelp', 'legionApply'];

/** Home of the legion, with its data and the entrances for members. */
export class UnioView extends withSkin(DialogView, 'UnioViewSkin', 'release_unio') {
  override readonly wide: WideLayout = { behind: 'ornament' };
  protected override readonly dialog = {
    help: { part: 'helpBtn', title: 4045, text: 4046 },
    backdrop: false,
  };

  protected override childrenCreated(): void {
    super.childrenCreated();
    const titles = [
      [this.nameTitle, 2100],
      [this.lvTitle, 2101],
      [this.expTitle, 2102],
      [this.leaderTitle, 2103],
      [this.memberTitle, 2104],
      [this.scoreTitle, 2105],
      [this.rankTitle, 2106],
      [this.noticeTitle, 2107],
    ] as const;
    for (const [label, text] of titles) label.text = App.tr(text);
    this.btnLevelUp.label = App.tr(2108);
    this.barExp.labelVis = false;
  }

  override open(): void {
    super.open();
    this.rectRoller.open();
    this.scope.onEnd(() => this.rectRoller.close());
    this.scope.on(UnioEvent.LEGION_PUSH, this.#draw, this);
    this.scope.on(UnioEvent.LEGION_LVUP, () => ui.toast(App.tr(2189)));
    this.scope.on([...new Set([UnioEvent.LEFION_RED, ...contributions.redEvents(RED_DOTS)])], this.#drawReds, this);
    for (const [button, [, view]] of Object.entries(ENTRANCES))
      this.scope.tap(this[button as Entrance], () => ctrl().openUnioCorrelation(view));
    this.scope.tap(this.btnScience, openResearchHelp);
    this.scope.tap(this.btnManange, () => ctrl().openUnioManger());
    this.scope.tap(this.btnEditorNotice, () => ctrl().openSetNotice());
    this.scope.tap(this.btnMember, () => ctrl().openUnioMember());
    this.scope.tap(this.btnStore, this.#openShop, this);
    this.scope.tap(this.btnLevelUp, () => void UnioProxy.inst().legionLvUpReq());
    this.#draw();
  }

  #openShop(): void {
    const [entrance, shop] = UnioConfig.setting('shopID').split(':').map(Number);
    App.ViewMgr.open(SHOP_WINDOW, entrance!, shop!);
  }

  #draw(): void {
    const legion = unio().getLegion();
    if (!legion) return;
    const { n, lv, e, ms, sc, r, nt, lava } = legion;
    const next = UnioConfig.nextExp(lv);
    this.labName.text = n;
    this.labLv.text = String(lv);
    this.labLeader.text = lava.n;
    this.labMember.text = `${ms}/${UnioConfig.capacity(lv)}`;
    this.labScore.text = String(sc);
    this.labRank.text = String(r);
    this.labNotice.textFlow = [{ text: INDENT + (nt || UnioConfig.setting('defaultNotice')) }];
    this.labExp.text = `${e}/${next}`;
    Object.assign(this.barExp, { maximum: next, value: Math.min(e, next) });
    // The last level in the table is never offered.
    this.#drawLevelUp(e >= next && lv + 1 < UnioConfig.MaxLevel && unio().getLimits(LimitsType.LEVELUP));
    this.#drawReds();
  }

  /** Shows the level-up button, and shortens the bar to make room for it. */
  #drawLevelUp(isShown: boolean): void {
    this.btnLevelUp.visible = isShown;
    this.gpExp.width = isShown ? 480 : 656;
  }

  #drawReds(): void {
    for (const [button, [redDot, view]] of Object.entries(ENTRANCES)) {
      const entrance = this[button as Entrance] as Button;
      entrance.setRedPoint(contributions.isRed(redDot));
      entrance.setBgGray(!ctrl().isUnlocked(view));
    }
    this.btnScience.setRedPoint(contributions.isRed('legionSkillHelp'));
    this.btnManange.setRedPoint(contributions.isRed('legionApply'));
  }
}
