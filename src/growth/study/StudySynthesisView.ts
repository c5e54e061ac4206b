import { payFor } from '../../common';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { ui } from '../../core/ui';
import { playMerge } from '../../hero/gear/workshop/anvil';
import { Amount, ColorUtils, DialogView, ItemConfig, StringUtils, withSkin } from '../../ui';
import type { StudyComposeInfo } from './StudyConfig';
import { StudyEvent } from './StudyEvent';
import { StudyProxy } from './StudyProxy';

/** Delay between the melting of the material and the burst of light. */
const BURST_MS = 600;

/** Makes the materials of researches, several at a time. */
export class StudySynthesisView extends withSkin(DialogView, 'StudySynthesisSkin') {
  protected override readonly dialog = { title: 11919 };
  #recipe!: StudyComposeInfo;
  #amount!: Amount;
  #melting = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.txt.text = App.tr(11918);
    this.eventBtn.label = App.tr(2304);
    this.progress.slideDuration = 0;
  }

  override open(recipe: StudyComposeInfo): void {
    super.open();
    this.#recipe = recipe;
    this.#melting = false;
    const { item, expend } = recipe;
    for (const [name, { k }] of [[this.name1, expend[0]] as const, [this.name2, item] as const])
      ColorUtils.setTextColorByQuality(name, ItemConfig.getItemName(k), ItemConfig.getItemData(k)?.quality ?? 1);
    this.costIcon.source = ItemConfig.getItemIcon(expend[1].k);
    this.#amount = new Amount(this.scope, {
      label: this.num,
      slider: this.sdr,
      least: 0,
      most: this.#most,
      start: this.#most,
      steps: [
        [this.lowbtn, -1],
        [this.addbtn, 1],
      ],
      changed: amount => this.#showFee(amount),
    });
    this.scope.tap(this.eventBtn, this.#make, this);
    this.scope.on(CommEvent.DAOJU_GX, this.#show, this);
    this.scope.on(StudyEvent.BOOK_SYNTHESIS_UPDATE, this.#celebrate, this);
    this.#show();
  }

  get #most(): number {
    const [{ k, v }] = this.#recipe.expend;
    return Math.floor(ItemConfig.getItemCount(k) / v);
  }

  #show(): void {
    const { item, expend } = this.#recipe;
    const [material] = expend;
    const owned = ItemConfig.getItemCount(material.k);
    this.source.show({ k: material.k, v: owned }, { isBottom: false, isShowCount: false });
    this.target.show({ k: item.k, v: ItemConfig.getItemCount(item.k) }, { isBottom: false });
    Object.assign(this.progress, { maximum: material.v, value: Math.min(owned, material.v) });
    this.labOwned.text = `${owned}/${material.v}`;
    if (this.#most !== this.#amount.most) this.#amount.reset(this.#most, this.#amount.value);
    this.#showFee(this.#amount.value);
  }

  #showFee(amount: number): void {
    const { k, v } = this.#recipe.expend[1];
    const owned = ItemConfig.getItemCount(k);
    const amounts = [v * amount, owned].map(count => StringUtils.getResourcesStr(count));
    this.costtxt.textFlow = App.tr2(v * amount >= owned ? 11921 : 11920, ...amounts);
  }

  #make(): void {
    const { item, expend } = this.#recipe;
    const [material, fee] = expend;
    const amount = this.#amount.value;
    // Without enough material for one, `payFor` shows where to get it.
    if (this.#most && !amount) ui.toast(App.tr(11923));
    else
      payFor(
        [
          { k: fee.k, v: fee.v * amount },
          { k: material.k, v: material.v * Math.max(1, amount) },
        ],
        { pay: () => StudyProxy.inst().Synthesis(item.k, amount) },
      );
  }

  #celebrate(): void {
    this.#show();
    if (this.#melting) return;
    this.#melting = true;
    this.imgTarget.source = ItemConfig.getItemIcon(this.#recipe.item.k);
    playMerge(this.scope, this, BURST_MS, () => {
      this.#melting = false;
      this.source.alpha = 1;
    });
  }
}
