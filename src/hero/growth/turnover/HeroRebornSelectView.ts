import { App } from '../../../core/App';
import { type ItemTap, Rows, UIEvent } from '../../../engine';
import { COUNTRY_TABS, DialogView, HeroTab1ItemRenderer, wearing } from '../../../ui';
import { HeroConfig, type HeroRow } from '../../HeroConfig';
import { HeroEvent } from '../../HeroEvent';
import { HeroUtils } from '../../HeroUtils';

interface Entry {
  inf: HeroRow;
  id: number;
  level: number;
  star: number;
  isGray: boolean;
  /** Shown as the one who is chosen. */
  unlock: boolean;
}

/** Who is to begin anew: one of those who have grown. */
export class HeroRebornSelectView extends wearing(DialogView, 'HeroRebornSelectSkin') {
  protected override readonly dialog = { title: 14506 };
  selectId = 0;

  constructor() {
    super();
    this.setResGp('release_herocard');
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnConfirm.label = App.tr(14517);
    this.labNone.text = App.tr(2321);
    this.listBtn.renderer = HeroTab1ItemRenderer;
    this.listBtn.rows = new Rows(COUNTRY_TABS);
    this.listHero.renderer = 'ReincarnationSelectHeroItemRenderer';
  }

  override open(id = 0): void {
    super.open();
    this.selectId = id;
    this.scope.listen(this.listBtn, UIEvent.CHANGE, this.#showCountry, this);
    this.scope.listen(this.listHero, UIEvent.ITEM_TAP, this.#choose, this);
    this.scope.tap(this.btnConfirm, this.#answer, this);
    this.listBtn.selectedIndex = 0;
    this.#showCountry();
  }

  #showCountry(): void {
    const country = this.listBtn.selectedIndex;
    const heroes = App.UserData.hero
      .filterHeroList(undefined, undefined, country ? [country] : undefined)
      .filter(({ lv }) => lv > 1)
      .sort((a, b) => HeroUtils.sortRebornHero(a.id, b.id));
    const entries = heroes.flatMap(({ id, tid, lv, sr }): Entry[] => {
      const inf = HeroConfig.hero_base[tid];
      return inf ? [{ inf, id, level: lv, star: sr, isGray: false, unlock: id === this.selectId }] : [];
    });
    this.gNone.visible = !entries.length;
    this.scHero.stopAnimation();
    this.listHero.scrollV = 0;
    this.listHero.rows = new Rows(entries);
    this.listHero.selectedIndex = entries.findIndex(({ unlock }) => unlock);
  }

  #choose({ data }: { data?: ItemTap<Entry> }): void {
    this.selectId = data!.item.id;
    for (const entry of this.listHero.rows.source) entry.unlock = entry.id === this.selectId;
    this.listHero.rows.refresh();
  }

  #answer(): void {
    App.EventMgr.event(HeroEvent.HERO_REBORN_SELECT, this.selectId);
    this.closeSelf();
  }
}
