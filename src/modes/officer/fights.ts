import { App } from '../../core/App';
import { setting } from '../../core/GameData';
import type { Scope } from '../../core/scope';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import { Component, classes, type Group } from '../../engine';
import { HeroConfig } from '../../hero/HeroConfig';
import { ColorUtils, DialogView, showItems, standFigure, TWO_UNITS, UIUtils, withSkin } from '../../ui';
import { canClaimMission, isMissionDone, mission, npcAt, officer } from './mode';

const CHALLENGE = 52103;
const FIGHTS = 52102;
const PLACES = [1, 2, 3, 4, 5];
/** Id of the text that other enemies are coming. */
const ENEMIES_CHANGE = 22026;

const standHero = (scope: Scope, group: Group, heroType: number): void => {
  const { stand } = HeroConfig.hero_base[heroType] ?? {};
  if (stand) standFigure(scope, group, stand);
};

/** An enemy at a place. */
export class OfficerFightItemRenderer extends withSkin(Component, 'OfficerFightItemSkin') {
  show(scope: Scope, pos: number): void {
    const npc = npcAt(pos);
    this.visible = Boolean(npc);
    if (!npc) return;
    this.lbName.text = npc.name;
    this.btnFight.label = App.tr(22027);
    standHero(scope, this.wGroup, npc.heropic);
    scope.tap(this.btnFight, () => App.ViewMgr.open(CHALLENGE, String(pos)));
  }
}
classes.add({ OfficerFightItemRenderer });

/** Enemies that the player can fight now, and the reward for a number of fights. */
export class OfficerFightView extends withSkin(BaseUiView, 'OfficerFightSkin') {
  readonly #drawScope = this.scope.child();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnReward.label = App.tr(22024);
  }

  override open(): void {
    super.open();
    this.scope.tap(this.btnReward, this.#claimFightReward, this);
    officer.follow(this.scope, () => this.#draw());
  }

  #draw(): void {
    this.#drawScope.clear();
    // `r` is the number of fights, and `rr` says whether the reward for them was claimed.
    const { npcs, r, rr, cd } = officer.data;
    for (const pos of PLACES) this[`item${(pos - 1) as 0 | 1 | 2 | 3 | 4}`].show(this.#drawScope, pos);
    const left = Object.keys(npcs).length;
    this.lbEnemy.textFlow = App.tr2(22020, ColorUtils.enough(left > 0), left, setting('officer_init', 'npcMax'));
    this.#drawScope.countdown(this.lbCd, cd, { form: TWO_UNITS, text: 22021, atZero: { text: ENEMIES_CHANGE } });
    const { num = 0, reward = '' } = mission() ?? {};
    this.lbNum.text = App.tr(22022, num);
    Object.assign(this.barNum, { maximum: num, value: Math.min(r, num) });
    showItems(this.scope, this.listR, reward, { scale: 0.8, gap: 12 });
    this.btnReward.setRedPoint(canClaimMission());
    UIUtils.setGrayFilter(this.btnReward, Boolean(rr));
  }

  #claimFightReward(): void {
    if (canClaimMission()) void officer.proxy.ringRew();
    else ui.toast(App.tr(isMissionDone() ? 22036 : 22025));
  }
}

/** An enemy, and the rewards for a victory. */
export class OfficerFightTipView extends withSkin(DialogView, 'OfficerFightTipSkin') {
  protected override readonly dialog = { title: 22027 };

  override open(pos: string): void {
    super.open();
    this.lbStr.text = App.tr(22029);
    this.btnFight.label = App.tr(22030);
    this.scope.tap(this.btnFight, () => this.#fight(pos));
    officer.follow(this.scope, () => this.#draw(pos));
  }

  /** Other enemies may have come meanwhile. If the place is empty, the window closes. */
  #draw(pos: string): void {
    const npc = npcAt(pos);
    if (!npc) {
      this.closeSelf();
      return;
    }
    this.lbName.text = App.tr(22028, npc.name);
    standHero(this.scope, this.wGroup, npc.heropic);
    showItems(this.scope, this.listR, npc.reward, { scale: 0.85, gap: 12 });
  }

  #fight(pos: string): void {
    const enemy = officer.data.npcs[pos];
    const send = (hids: string) => void officer.proxy.fight(pos, hids);
    // Other enemies may come while the player prepares the line-up.
    const isAvailable = () => {
      const isThere = officer.data.npcs[pos] === enemy;
      if (!isThere) ui.toast(App.tr(ENEMIES_CHANGE));
      return isThere;
    };
    officer.fight({ group: npcAt(pos)!.setpoint }, send, { back: [FIGHTS], isAvailable });
  }
}
