/*
 * Lets the player feed pellets to a general, with one row for each configured potential. `#fill`
 * joins the potential table with the general's eaten counts and the limit of his star, and hands
 * the result to the list. Each row looks up the owned amount itself when drawn, and its button
 * sends the request. The row changes nothing locally: the new counts appear when an event makes
 * `#fill` run again.
 */
import { payAll } from '../../../common/gear';
import { openSources } from '../../../common/pay';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { pairs } from '../../../core/kv';
import { ui } from '../../../core/ui';
import { type CommonListBase, DialogView, ItemConfig, listIn, Row, withSkin } from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { amountOf } from './HeroPotentialView';

interface Pellet {
  hid: number;
  useCount: number;
  useMax: number;
  potentialData: { id: number; name: string; pellet: string };
}

/** A pellet: its effect, how many the general has eaten, and how many the player owns. */
export class HeroPotentialPelletItemRenderer extends withSkin(Row<Pellet>, 'HeroPotentialPelletItemRendererSkin') {
  /**
   * The potential's id tells the rows apart, as `hid` is the same in all of them.
   */
  override get recordId(): number {
    return this.data.potentialData.id;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnAll.label = App.tr(32658);
  }

  protected draw({ useCount, useMax, potentialData }: Pellet): void {
    // The first pair of `pellet` gives the item id as `k` and the points that one pellet adds as
    // `v`.
    const [{ k, v }] = pairs(potentialData.pellet) as [{ k: number; v: number }];
    const held = ItemConfig.getItemCount(k);
    const itemData = ItemConfig.getItemData(k);
    if (itemData) this.icon.data = { itemData, isBottom: false, scale: 0.8 };
    this.labName.text = itemData?.name ?? '';
    // The effect shown is the total so far: with v = 5 and 12 pellets eaten it is 60.
    this.labEffect.textFlow = App.tr2(17828, potentialData.name, v * useCount);
    this.labUse.textFlow = App.tr2(17829, useCount, useMax);
    this.labCount.textFlow = App.tr2(17827, held);
    this.btnAll.setRedPoint(held > 0 && useCount < useMax);
    this.scope.tap(this.btnAll, () => this.#eatAll(k));
  }

  /** Feeds the general as many of the owned pellets as he can still eat. The player needs at least one. */
  #eatAll(pellet: number): void {
    // The limit is checked before the payment, so a full general gets the toast even if no pellet
    // is owned. The cost names a single pellet, and the request carries no number.
    const { hid, useCount, useMax } = this.data;
    if (useCount >= useMax) ui.toast(App.tr(17842));
    else payAll([{ k: pellet, v: 1 }], () => HeroProxy.inst().heroBatchEatPellet(hid, pellet), openSources);
  }
}

/** Raises potentials with pellets, up to the limit of the general's star. */
export class HeroPotentialPelletView extends withSkin(DialogView, 'HeroPotentialPelletSkin') {
  protected override readonly dialog = { title: 17825 };
  #id = 0;
  #list!: CommonListBase<Pellet>;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTip.text = App.tr(17830);
  }

  override open(id: number): void {
    super.open();
    this.#id = id;
    this.#list = listIn(this.scope, this.itemGroup, { row: HeroPotentialPelletItemRenderer, gap: 10 });
    // Rows show both eaten and owned counts, so either event rebuilds them. `#list` has to exist
    // before `#fill` runs.
    this.scope.on([HeroEvent.HERO_USE_POTENTIAL_PELLET, CommEvent.DAOJU_GX], this.#fill, this);
    this.#fill();
  }

  #fill(): void {
    const hero = App.UserData.hero.get(this.#id);
    // A star without a row in the table gives a limit of 0, which leaves the button with nothing
    // but the toast.
    const useMax = HeroConfig.hero_star[hero?.sr ?? 0]?.pelletnum ?? 0;
    // `pt` is keyed by the pellet's item id, not by the potential's id. `parseInt` takes that id
    // from the start of `pellet` and stops at the first character that is not a digit.
    this.#list.refreshList(
      Object.values(HeroConfig.hero_potential).map(potentialData => ({
        hid: this.#id,
        useCount: amountOf(hero?.ppv?.pt, Number.parseInt(potentialData.pellet, 10)),
        useMax,
        potentialData,
      })),
    );
  }
}
