import { leadToGoods, payFor } from '../../../common';
import { type Cost, lightUp, showCosts } from '../../../common/gear';
import { ITEM_WINDOW, ItemMode } from '../../../common/items/window';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { ui } from '../../../core/ui';
import { type CostData, DialogView, ItemConfig, withSkin } from '../../../ui';
import { ArtifactConfig } from './ArtifactConfig';
import { showArtifact, showAttributes } from './ArtifactDetatilsView';
import { ArtifactEvent } from './ArtifactEvent';
import type { Artifact } from './ArtifactModel';
import { ArtifactProxy } from './ArtifactProxy';
import { scoreOf } from './strength';

const CONFIRM_VIEW = 31003;
const { coin } = ItemConfig.resourceIds;

/** Returns the line with the currency that replaces missing copies, in red if there is too little. */
export const currencyLine = (need: number): CostData => {
  const k = ArtifactConfig.currency;
  // The cell shows `v`: here it is the amount that the player owns, not a price.
  const v = ItemConfig.getItemCount(k);
  return { k, v, own: 0, format: `<font size=20 color=${v < need ? '#AD1800' : '#479000'}>{0}</font>` };
};

/** Upgrades a general's artifact. Shows the effect and the cost of the next level. */
export class ArtifactDetatilsUpgradeView extends withSkin(
  DialogView,
  'ArtifactDetailsUpgradeSkin',
  'release_bigbanner',
) {
  protected override readonly dialog = { title: 11617 };
  #hero = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.subTitle.text = App.tr(11618);
    this.labTips.text = App.tr(1579);
    this.labHave.text = App.tr(11602);
  }

  override open(hero: number): void {
    super.open();
    this.#hero = hero;
    this.scope.tap(this.btn, this.#strengthen, this);
    this.scope.tap(this.extraItem, () =>
      App.ViewMgr.open(ITEM_WINDOW, ItemMode.READ, ItemConfig.getItemData(ArtifactConfig.currency)),
    );
    this.scope.on(CommEvent.DAOJU_GX, this.#show, this);
    this.scope.on(ArtifactEvent.ARTIFACT_STRENGTHEN_FIN, () => {
      this.#show();
      lightUp(this.scope, this.grpTx);
    });
    this.#show();
  }

  get #copy(): Artifact | undefined {
    return App.UserData.artifact.get(App.UserData.hero.get(this.#hero)?.paf ?? 0);
  }

  /** Returns the coins, and the required copies. Only unused copies at level 0 count. */
  #costs(tid: number, level: number): Cost[] {
    const row = ArtifactConfig.artifact_level[level];
    const copies = { k: tid, v: Number(row?.expend) || 0, own: App.UserData.artifact.getCount(tid, 0) };
    return [{ k: coin, v: Number(row?.coin) || 0 }, ...(copies.v ? [copies] : [])];
  }

  #show(): void {
    const copy = this.#copy;
    if (!copy) {
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    const maxLevel = ArtifactConfig.maxLevel;
    const done = copy.slv >= maxLevel;
    // At the highest level, `after` has that level, and `before` is hidden.
    const before = { tid: copy.tid, slv: done ? maxLevel - 1 : copy.slv };
    const after = { tid: copy.tid, slv: before.slv + 1 };
    const costs = this.#costs(copy.tid, after.slv);
    showArtifact(this.itemArtifact, copy);
    showAttributes(this.grpAttr.children, before);
    showAttributes(this.grpNextAttr.children, after);
    this.labScore.textFlow = App.tr2(11604, scoreOf(before));
    this.labNextScore.textFlow = App.tr2(11604, scoreOf(after));
    this.labLv.textFlow = App.tr2(11605, before.slv, maxLevel);
    this.labNextLv.textFlow = App.tr2(11605, after.slv, maxLevel);
    this.grpLv.excluded = done;
    this.imgArrow.visible = !done;
    showCosts(this.listCost, costs);
    const [, copies] = costs;
    this.extraItem.data = currencyLine(copies ? copies.v - copies.own! : 0);
    this.btn.setEnabled(!done);
    this.btn.label = App.tr(done ? 11626 : 1576);
    this.btn.setRedPoint(!done && App.UserData.artifact.canStrength(copy.id));
  }

  /** Upgrades the artifact. Asks before currency replaces missing copies, unless the player has turned that off. */
  #strengthen(): void {
    const copy = this.#copy;
    if (!copy) return;
    if (copy.slv >= ArtifactConfig.maxLevel) {
      ui.toast(App.tr(2300));
      this.closeSelf();
      return;
    }
    const price = (): [coins: Cost, currency: Cost] => {
      const [coins, copies] = this.#costs(copy.tid, copy.slv + 1);
      return [coins!, { k: ArtifactConfig.currency, v: copies ? Math.max(0, copies.v - copies.own!) : 0 }];
    };
    const needsQuestion = price()[1].v > 0 && !App.UserData.artifact.noTips;
    payFor(price, {
      questionView: needsQuestion
        ? ([coins, cost], callback) => [CONFIRM_VIEW, { str: questionFor(cost, coins), callback }, cost]
        : undefined,
      eachTap: true,
      lack(id) {
        if (id === coin) App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, ItemConfig.getItemData(id)!);
        else leadToGoods(id);
      },
      pay: () => ArtifactProxy.inst().strength(copy.id),
    });
  }
}

const questionFor = ({ k, v }: Cost, coins: Cost): string => App.tr(7925, v, ItemConfig.getItemName(k), coins.v);
