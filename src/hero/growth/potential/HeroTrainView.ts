import { explain, leadToRecharge, payFor } from '../../../common';
import { costCells, payAll } from '../../../common/gear';
import { openSources } from '../../../common/pay';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import type { KV } from '../../../core/kv';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { ItemRenderer, Rows } from '../../../engine';
import { StringUtils, withSkin } from '../../../ui';
import { HeroConst } from '../../HeroConst';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { type PracticeState, practiceCost, practiceGains, practiceStateOf } from '../../practice';
import { OptionButtons } from '../OptionButtons';
import { showAttributes } from '../strength';
import { HeroPotentialCostItemRenderer } from './HeroPotentialView';

/** Position of the effects on a step. */
const NODE_EFFECT = { x: -150, y: -150 };
/** The animation that fills up with the progress of a breakthrough: its `y` at 0%, and how far it rises until 100%. */
const FILL = { empty: 245, height: 160 };
const OPTION_TEXTS = [17812, 17813, 17814];

/** A step of a stage. It glows when completed, and flashes at that moment. */
export class HeroTrainItemRenderer extends withSkin(ItemRenderer<{ active: boolean }>, 'HeroTrainItemRendererSkin') {
  #wasActive?: boolean;

  protected override dataChanged(): void {
    const { active } = this.data;
    const flashes = active && this.#wasActive === false;
    this.#wasActive = active;
    this.grpEffect.visible = active;
    if (!active) return;
    void App.MCUtils.addUIEffect(this.grpEffect, 'jmtx_mc_hmdj', NODE_EFFECT.x, NODE_EFFECT.y);
    if (flashes) void App.MCUtils.addUIEffect(this.grpEffect, 'jmtx_mc_hmbktx', NODE_EFFECT.x, NODE_EFFECT.y, 1);
  }
}

/** Practice of a general: six steps in each stage, then a breakthrough to the next one. */
export class HeroTrainView extends withSkin(BaseUiView, 'HeroTrainSkin') {
  id = 0;
  type: number = HeroConst.Details;
  #options!: OptionButtons;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTitle.text = App.tr(17810);
    this.btnTrain.label = App.tr(17811);
    this.btnAdvance.label = App.tr(17817);
    this.labAdvanceTitle.text = App.tr(17818);
    this.labMax.text = App.tr(17831);
    this.listCost.renderer = HeroPotentialCostItemRenderer;
    this.grpEffect.mask = this.imgAdvanceMask;
  }

  override open(id: number, type: number = HeroConst.Details, option = 0): void {
    super.open();
    const names = OPTION_TEXTS.map(text => App.tr(text));
    this.#options = new OptionButtons(this.scope, this.btnGrp, names, option, { changed: () => this.#show() });
    this.scope.tap(this.btnTrain, this.#practise, this);
    this.scope.tap(this.btnAdvance, this.#advance, this);
    this.scope.tap(this.btnTip, () => explain(App.tr(17846), App.tr(17847)));
    this.scope.on(
      [
        HeroEvent.HERO_POTENTIAL_PRACTICE,
        HeroEvent.HERO_POTENTIAL_ADVANCE,
        HeroEvent.UPDATE_HERO_ADVANCE,
        CommEvent.DAOJU_GX,
      ],
      this.#show,
      this,
    );
    this.scope.clip(this.grpEffect, 'jmtx_mc_tpztx', { x: -100, y: -140 });
    this.set(id, type);
  }

  /** Shows another general. */
  set(id: number, type = this.type): void {
    Object.assign(this, { id, type });
    this.#show();
  }

  get #practice(): PracticeState {
    return practiceStateOf(App.UserData.hero.get(this.id)?.ppv);
  }

  #show(): void {
    const practice = this.#practice;
    const { phase, stage, step } = practice;
    this.currentState = phase;
    this.labRank.text = App.tr(17832, StringUtils.NumberToChinese(stage));
    this.#showProgress(practice);
    this.#showGains(practice);
    for (const [index, node] of this.grpItems.children.entries())
      (node as HeroTrainItemRenderer).data = { active: phase === 'max' || index < step };
    this.listCost.rows = new Rows(costCells(practiceCost(practice, this.#options.chosen)));
    const red = phase !== 'max' && App.UserData.hero.getTrainRed(this.id, this.#options.chosen);
    this.btnTrain.setRedPoint(red);
    this.btnAdvance.setRedPoint(red);
  }

  #showProgress({ phase, stage, stageRow }: PracticeState): void {
    const { hero } = App.UserData;
    const { breaklimit, openlimit } = stageRow;
    const progress = phase === 'max' ? breaklimit : phase === 'advance' ? (hero.get(this.id)?.ppv?.b ?? 0) : 0;
    const ready = phase === 'train' && hero.getAllPotentialByHero(this.id) >= openlimit;
    this.labAdvance.text = phase === 'advance' ? App.tr(17819, progress, breaklimit) : `${progress}/${breaklimit}`;
    this.grpEffect.y = FILL.empty - (progress / breaklimit) * FILL.height;
    this.btnTrain.setEnabled(ready);
    this.labTip.visible = phase === 'advance' || (phase === 'train' && !ready);
    this.labTip.text =
      phase === 'advance' ? App.tr(17816) : App.tr(17815, openlimit, StringUtils.NumberToChinese(stage));
  }

  #showGains(practice: PracticeState): void {
    const { current, after } = practiceGains(practice);
    if (practice.phase === 'max') {
      // Here, `current` is the total of all steps, and `after` that of all breakthroughs.
      showAttributes(this.grpAttr, 17809, current);
      showAttributes(this.grpMaxAttr, 17809, after);
      return;
    }
    const before = after.map(({ k }): KV => ({ k, v: current.find(pair => pair.k === k)?.v ?? 0 }));
    showAttributes(this.grpAttr, 17809, before);
    showAttributes(this.grpNextAttr, 17809, after);
  }

  #practise(): void {
    // The option 0 has no effect: only breakthroughs have several prices to choose from.
    payAll(practiceCost(this.#practice, 0), () => HeroProxy.inst().practiceHeroReq(this.id), openSources);
  }

  #advance(): void {
    const { chosen } = this.#options;
    const pay = () => HeroProxy.inst().advanceHeroReq(this.id, chosen + 1);
    payFor(practiceCost(this.#practice, chosen), { pay, lack: leadToRecharge });
  }

  override close(): void {
    this.listCost.rows = new Rows();
    super.close();
  }
}
