import { explain } from '../../common';
import { ITEM_WINDOW, ItemMode } from '../../common/items/window';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { ui } from '../../core/ui';
import { exact } from '../../core/values';
import { TIMED_HALL } from '../../core/views/screens';
import type { Label } from '../../engine';
import { HeroConfig } from '../../hero/HeroConfig';
import { ColorUtils, DialogView, ItemConfig, listIn, Row, StringUtils, standFigure, withSkin } from '../../ui';
import {
  fightCost,
  fightLeader,
  hasTokens,
  type Leader,
  lastGenerals,
  RebelsPhase,
  rebelInvade,
  rule,
  strategyOf,
} from './mode';

const HOURS_FORMAT = 1;
const FIRE_CLIP = 'hjrq_mc_bg';
const LEAVES_SKELETON = 'hjrq_db_yezilizi';

interface BonusHero {
  tid: number;
  isBattle: boolean;
}

/** A general with a bonus against this leader. A mark shows that the last line-up contained this general. */
export class RebelInvadeBattleHeroItemRenderer extends withSkin(
  Row<BonusHero>,
  'RebelInvadeBattleHeroItemRendererSkin',
) {
  protected draw({ tid, isBattle }: BonusHero): void {
    const itemData = ItemConfig.getItemData(tid);
    const { star } = HeroConfig.hero_base[tid] ?? {};
    if (itemData)
      this.item.data = {
        itemData,
        star,
        scale: 0.8,
        popItemTips: false,
        isShowStar: false,
        isShowLTIcon: false,
        isBottom: false,
      };
    this.imgBattle.visible = isBattle;
  }
}

/** The rebels' leader: his remaining health, suitable generals, and the button to fight. */
export class RebelInvadeMainView extends withSkin(DialogView, 'RebelInvadeMainSkin', 'release_rebelinvade') {
  protected override readonly dialog = { title: 18500, back: TIMED_HALL };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labCharacterTitle.text = App.tr(18508);
    this.labTitle.text = App.tr(18513);
    this.labHave.text = App.tr(18515);
  }

  override open(): void {
    super.open();
    const { scope } = this;
    if (!rebelInvade.data.b) {
      this.closeSelf();
      return;
    }
    // An `attackTimes` of 0.5 means 50% more damage if one of the suitable generals fights.
    this.labDesc.textFlow = App.tr2(18514, exact(100 * Number(rule('attackTimes'))));
    scope.clip(this.grpEffect1, FIRE_CLIP);
    scope.skeleton(this.grpEffect2, LEAVES_SKELETON, { animationName: 'bf', playNum: 0 });
    scope.tap(this.btnTip, () => explain(App.tr(18509), App.tr(18510)));
    scope.tap(this.btnRank, () => App.ViewMgr.open(49001));
    scope.tap(this.btnReward, () => App.ViewMgr.open(49003));
    scope.tap(this.btnRecord, () => App.ViewMgr.open(49008));
    scope.tap(this.btnStrategy, () => App.ViewMgr.open(49011, rebelInvade.data.b?.ty || 1));
    for (const cell of [this.itemGain, this.itemCost]) scope.tap(cell, () => this.#showTokenDetails());
    scope.tap(this.btnCost, () => this.#challenge());
    rebelInvade.follow(scope, () => this.#draw(), [CommEvent.DAOJU_GX]);
  }

  #showTokenDetails(): void {
    App.ViewMgr.open(ITEM_WINDOW, ItemMode.READ, ItemConfig.getItemData(fightCost().k));
  }

  /** Claims the free tokens first. Later, each fight costs some. */
  #challenge(): void {
    const { st: phase, gt: hasClaimedTokens, b: leader } = rebelInvade.data;
    if (phase !== RebelsPhase.RUNNING || !leader) ui.toast(App.tr(18546));
    else if (!hasClaimedTokens) void rebelInvade.proxy.claimTokens();
    else if (!fightCost().held) this.#showTokenDetails();
    else fightLeader(leader);
  }

  // ---- drawing ----------------------------------------------------------------------------------------------------

  #draw(): void {
    const { b: leader } = rebelInvade.data;
    const strategy = strategyOf(leader?.ty);
    if (!leader || !strategy) return;
    this.labName.text = App.tr(18518, strategy.name, leader.lv);
    const traits = strategy.character.split(';');
    for (const [index, trait] of this.grpCharacter.children.entries())
      (trait as unknown as { children: Label[] }).children[1]!.text = traits[index] ?? '';
    standFigure(this.scope, this.grpMold, strategy.skin, { scale: 1.5 });
    this.#drawLife(leader);
    this.#drawBonusHeroes(leader.ty);
    this.#drawCost();
    this.#drawTime();
  }

  #drawLife({ hp: health, thp: fullHealth }: Leader): void {
    this.bar.maximum = fullHealth;
    this.bar.value = health;
    this.labLife.text = `${StringUtils.getResourcesStr(health)}/${StringUtils.getResourcesStr(fullHealth)}`;
  }

  #drawBonusHeroes(type: number): void {
    const lastLineUp = lastGenerals(type);
    const heroes = rebelInvade.data.gh.map(tid => ({ tid, isBattle: lastLineUp.has(tid) }));
    const layout = { row: RebelInvadeBattleHeroItemRenderer, across: true, gap: 8 };
    listIn<BonusHero>(this.scope, this.listHero, layout).refreshList(heroes);
  }

  #drawTime(): void {
    const { st: phase, cd } = rebelInvade.data;
    const isRunning = phase === RebelsPhase.RUNNING;
    if (isRunning) this.scope.countdown(this.labTime, cd, { form: HOURS_FORMAT, text: 18511, atZero: 'hide' });
    this.labOver.visible = !isRunning;
    this.labOver.textFlow = App.tr2(18512);
    this.labTime.visible &&= isRunning;
  }

  #drawCost(): void {
    const { st: phase, gt: hasClaimedTokens } = rebelInvade.data;
    const { k, v, held } = fightCost();
    const icon = ItemConfig.getItemIcon(k);
    const hasBegun = phase > RebelsPhase.SOON;
    this.btnCost.label = App.tr(hasClaimedTokens ? 18516 : 18517);
    this.btnCost.setRedPoint(hasBegun && (!hasClaimedTokens || hasTokens()));
    this.itemGain.visible = !hasClaimedTokens;
    this.grpCost.visible = Boolean(hasClaimedTokens);
    this.imgGain.source = this.imgCost.source = icon;
    this.labGain.text = rule('freeChallenge') || '0';
    const own = `<font color=${ColorUtils.enough(hasTokens())}>${held}</font>`;
    this.labCost.textFlow = StringUtils.formatTextFlow(`${own}/${v}`);
  }
}
