/*
 * Moves a general through a cycle of training and decision. Which half applies is not stored in
 * the view: `#hasResult` derives it from the general's record at each redraw. `#train` and
 * `#decide` only send requests, and the events that follow lead back to `#show`, by way of
 * `#trained` when a training has finished. The two dialogs for attributes and pellets open from
 * here with the general's id, and they share `amountOf` for reading values.
 */
import { ask, explain } from '../../../common';
import { type CostCell, costCells, payAll } from '../../../common/gear';
import { openSources } from '../../../common/pay';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { ui } from '../../../core/ui';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { type Group, ItemRenderer, Rows } from '../../../engine';
import { StringUtils, withSkin } from '../../../ui';
import type { Practice } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';
import { HeroConst } from '../../HeroConst';
import { HeroEffect } from '../../HeroEffect';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { OptionButtons } from '../OptionButtons';

const ATTRIBUTES_VIEW = 30169;
const PELLETS_VIEW = 30170;
/**
 * The choices that `#decide` sends, which also select its toast.
 */
const SAVE = 1;
const DISCARD = 0;
const GLOW = { x: -175, y: -175 };
const RESULT_EFFECT = { x: -334, y: -309, times: 1 };

/** Returns the value of a potential, or the number of pellets eaten. Missing and negative values count as 0. */
export const amountOf = (values: Record<number, number> | undefined, id: number): number =>
  Math.max(0, values?.[id] ?? 0);

/** An item of the cost, with the owned and required amount. */
export class HeroPotentialCostItemRenderer extends withSkin(
  ItemRenderer<CostCell>,
  'HeroPotentialCostItemRendererSkin',
) {
  protected override dataChanged(): void {
    const { textCount, labCostY } = this.data;
    this.icon.data = this.data;
    this.labCost.textFlow = StringUtils.formatTextFlow(textCount);
    // Without `labCostY` the label stays where it is.
    if (labCostY !== undefined) this.labCost.y = labCostY;
  }
}

/** A potential, and its change by the last training. */
export class HeroPotentialItemRenderer extends withSkin(
  ItemRenderer<{ name: string; potential: number; change: number; isChange: boolean }>,
  'HeroPotentialItemRendererSkin',
) {
  protected override dataChanged(): void {
    const { name, potential, change, isChange } = this.data;
    this.labName.textFlow = App.tr2(17805, name, potential);
    this.labChange.text = String(change);
    this.labChange.visible = this.imgArrow.visible = isChange;
  }
}

/** Trains a general's potentials. The player then keeps or discards the result. `HeroTrainView` is for practice. */
export class HeroPotentialView extends withSkin(BaseUiView, 'HeroPotentialSkin') {
  id = 0;
  type: number = HeroConst.Details;
  #options!: OptionButtons;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTitle.text = App.tr(17802);
    this.btnTrain.label = App.tr(17806);
    this.btnSave.label = App.tr(17807);
    this.btnCancel.label = App.tr(17808);
    this.listCost.renderer = HeroPotentialCostItemRenderer;
  }

  override open(id: number, type: number = HeroConst.Details, option = 0): void {
    super.open();
    for (const [group, clip] of this.#glows) this.scope.clip(group, clip, GLOW);
    const names = this.#counts.map(count => App.tr(17803, count));
    // The labels come from `#counts` in the same order, so the chosen index also finds the count
    // in `#count`. `locked` reports a result that still awaits a decision.
    this.#options = new OptionButtons(this.scope, this.btnGrp, names, option, {
      locked: () => this.#hasResult,
      changed: () => this.#show(),
    });
    this.scope.tap(this.btnTrain, this.#train, this);
    this.scope.tap(this.btnSave, () => this.#decide(SAVE));
    this.scope.tap(this.btnCancel, this.#cancel, this);
    this.scope.tap(this.btnAttr, () => App.ViewMgr.open(ATTRIBUTES_VIEW, this.id));
    this.scope.tap(this.btnPellet, () => App.ViewMgr.open(PELLETS_VIEW, this.id));
    this.scope.tap(this.btnTip, () => explain(App.tr(17840), App.tr(17841)));
    this.scope.on(HeroEvent.HERO_POTENTIAL_TRAIN, this.#trained, this);
    // These events need just a redraw, while a finished training has its own handler that plays
    // the clips first.
    this.scope.on(
      [HeroEvent.HERO_POTENTIAL_TRAIN_SAVE, HeroEvent.HERO_USE_POTENTIAL_PELLET, HeroEvent.UPGRADE_FIN],
      this.#show,
      this,
    );
    this.scope.on(CommEvent.DAOJU_GX, this.#show, this);
    // This comes last because `#show` reads the chosen option, and so needs `#options`.
    this.set(id, type);
  }

  /** Shows another general. */
  set(id: number, type = this.type): void {
    // Without a `type` the present one is kept.
    Object.assign(this, { id, type });
    this.#show();
  }

  get #glows(): [Group, string][] {
    return [
      [this.grpRed, 'jmtx_mc_hq'],
      [this.grpGreen, 'jmtx_mc_lvs'],
      [this.grpBlue, 'jmtx_mc_laq'],
      [this.grpYellow, 'jmtx_mc_qnqhu'],
    ];
  }

  /** Available numbers of trainings at once, in ascending order. */
  get #counts(): number[] {
    // JavaScript lists integer keys in ascending order however the table was written, so keys 10,
    // 1 and 5 give 1, 5, 10.
    return Object.keys(HeroConfig.potentialItem).map(Number);
  }

  get #count(): number {
    return this.#counts[this.#options.chosen]!;
  }

  /**
   * An unknown general, or one without a record, gives an empty object, so that callers can fall
   * back on their own defaults.
   */
  get #practice(): Practice {
    return App.UserData.hero.get(this.id)?.ppv ?? {};
  }

  /** Whether the result of a training has to be kept or discarded first. */
  get #hasResult(): boolean {
    // The presence of keys counts, not their values: a result whose changes are all 0 still has to
    // be kept or discarded.
    return Object.keys(this.#practice.ap ?? {}).length > 0;
  }

  #show(): void {
    const { hero } = App.UserData;
    const { po: points = 0, pv: values, ap: changes } = this.#practice;
    this.labPotential.text = App.tr(17804, points);
    this.currentState = this.#hasResult ? 'save' : 'train';
    for (const [index, { id, name }] of Object.values(HeroConfig.hero_potential).entries()) {
      // Cells belong to potentials by position, and a potential without a cell in the skin is
      // skipped.
      const cell = this.grpItems.children[index] as HeroPotentialItemRenderer | undefined;
      // `amountOf` raises a negative change to 0, so a change of -5 leaves the arrow and the
      // number hidden.
      const change = amountOf(changes, id);
      if (cell) cell.data = { name, potential: amountOf(values, id), change, isChange: change > 0 };
    }
    this.listCost.rows = new Rows(costCells([HeroConfig.potentialItem[this.#count]!]));
    this.btnPellet.setRedPoint(hero.getPotentialPelletRed(this.id));
    // The hint on the training button is updated only while training is possible.
    if (!this.#hasResult) this.btnTrain.setRedPoint(hero.getPotentialRed(this.id, this.#count));
  }

  #train(): void {
    const count = this.#count;
    // The points needed grow with the number of trainings: if `proficiency` were 10, a count of 5
    // would need 50, and 49 would bring the toast. Points are checked before the cost in items.
    if ((this.#practice.po ?? 0) < count * HeroConfig.proficiency) ui.toast(App.tr(17833, count));
    else payAll([HeroConfig.potentialItem[count]!], () => HeroProxy.inst().trainHeroReq(this.id, count), openSources);
  }

  /**
   * Plays a clip for each potential that gained, then redraws. It reads the changes from the
   * general's record, so the record must already hold the result when the event arrives.
   */
  #trained(): void {
    for (const { id } of Object.values(HeroConfig.hero_potential)) {
      const clip = HeroEffect.TRAIN_EFFECT[id];
      if (!clip || !amountOf(this.#practice.ap, id)) continue;
      // A clip left from the training before is removed first, so that two do not lie on top of
      // each other.
      App.MCUtils.removeEffect(this.grpTrainEffect, clip);
      this.scope.clip(this.grpTrainEffect, clip, RESULT_EFFECT);
    }
    this.#show();
  }

  /**
   * The toast waits for the answer and appears only if that is truthy. The redraw is left to the
   * event listeners.
   */
  async #decide(choice: number): Promise<void> {
    if (await HeroProxy.inst().trainHeroSaveReq(this.id, choice)) ui.toast(App.tr(choice === SAVE ? 17834 : 17835));
  }

  #cancel(): void {
    const { hero } = App.UserData;
    // The flag lives on the shared hero data, not on this view, so it still holds when the screen
    // is opened again or shows another general.
    if (hero.noShowPotentialCancelTips) {
      void this.#decide(DISCARD);
      return;
    }
    ask(App.tr(17845), () => this.#decide(DISCARD), {
      single: true,
      showCk: true,
      showState: true,
      // Stores the state of the tick box, so an unticked box keeps the question coming.
      ckCallBack: (ticked: boolean) => {
        hero.noShowPotentialCancelTips = ticked;
      },
    });
  }

  /**
   * The cost list is emptied before the base class closes the view. `#show` fills it again at the
   * next opening.
   */
  override close(): void {
    this.listCost.rows = new Rows();
    super.close();
  }
}
