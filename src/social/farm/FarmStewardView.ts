import { payFor } from '../../common';
import { App } from '../../core/App';
import { DialogView, ItemConfig, withSkin } from '../../ui';
import { FarmConfig } from './FarmConfig';
import type { FarmModel } from './FarmModel';
import { FarmProxy } from './FarmProxy';
import { choose, closeIfHarvested } from './offers';
import { Field } from './types';

const GOLD = 1;

/** A helper for the current trouble only, and two stewards who stay for some time. */
const STEWARDS = [
  { row: 'housekeeper1', name: 18229, tip: 18232, ground: 'com_img_pzkzs03_png', portrait: '廖化' },
  { row: 'housekeeper2', name: 18230, tip: 18233, ground: 'com_img_pzkzs_png', portrait: '张昭' },
  { row: 'housekeeper3', name: 18231, tip: 18233, ground: 'com_img_pzkzs06_png', portrait: '糜竺' },
] as const;
const [HELPER, LOWER_STEWARD] = [0, 1];

const farm = (): FarmModel => App.UserData.farm;

/** Parses the setting of a steward, "unused:cost:seconds". */
function termsOf(steward: number): { cost: number; seconds: number } {
  const [, cost = 0, seconds = 0] = FarmConfig.getInitVale(STEWARDS[steward]!.row).split(':').map(Number);
  return { cost, seconds };
}

/** Popup for hiring a steward, who removes pests and drought. */
export class FarmStewardView extends withSkin(DialogView, 'FarmStewardSkin') {
  protected override readonly dialog = { title: 18239 };
  #chosen = HELPER;

  override open(): void {
    super.open();
    this.btnOk.label = App.tr(18240);
    this.btnBack.label = App.tr(18241);
    for (const [index, cell] of this.#cells.entries()) this.scope.tap(cell, () => this.#choose(index));
    this.scope.tap(this.btnOk, this.btnOkEvent, this);
    this.updateView();
    this.#choose(HELPER);
  }

  get #cells() {
    return [this.item0, this.item1, this.item2];
  }

  #choose(index: number): void {
    this.#chosen = index;
    choose(this.#cells, index);
  }

  updateView(): void {
    for (const [index, cell] of this.#cells.entries()) {
      const { name, tip, ground, portrait } = STEWARDS[index]!;
      const { cost, seconds } = termsOf(index);
      cell.lbName.textFlow = App.tr2(name);
      cell.lbTip.textFlow = App.tr2(tip, seconds / 60);
      cell.imgBg.source = ground;
      cell.imgLt.source = `head_${portrait}_png`;
      cell.imgCost.source = ItemConfig.getItemIcon(GOLD);
      cell.lbCost.text = String(cost);
    }
  }

  btnOkEvent(): void {
    const chosen = this.#chosen;
    // Replacing the lower steward costs only the difference, but the player must have the full price.
    payFor(() => ({ k: GOLD, v: termsOf(chosen).cost }), {
      look: { title: App.tr(18248) },
      ask: ({ v }) => this.#question(chosen, v),
      // The crop may ripen, or a friend may help, before the player confirms.
      refused: () => closeIfHarvested(this) || this.#refusal(chosen),
      pay: () => void FarmProxy.inst().farmManageReq(String(chosen)),
    });
  }

  get #current(): number {
    return farm().kcd.left() > 0 ? farm().kt : 0;
  }

  #refusal(chosen: number): string | false {
    if (chosen === HELPER) return farm().st === Field.GROWING && App.tr(18247);
    if (this.#current === chosen) return App.tr(18242);
    return this.#current > chosen && App.tr(18243);
  }

  #question(chosen: number, cost: number): [text: number, ...values: unknown[]] {
    if (chosen === HELPER) return [18244, cost];
    if (chosen === LOWER_STEWARD) return [18245, cost];
    return this.#current === LOWER_STEWARD ? [18258, cost - termsOf(LOWER_STEWARD).cost] : [18246, cost];
  }
}
