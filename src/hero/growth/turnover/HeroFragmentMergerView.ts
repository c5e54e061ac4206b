import { BOX_WINDOW, ITEM_WINDOW, ItemMode } from '../../../common/items/window';
import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { Rows, UIEvent } from '../../../engine';
import { BagConfig } from '../../../player/bag/BagConfig';
import { BagEvent } from '../../../player/bag/BagEvent';
import {
  by,
  COUNTRY_TABS,
  type CommonListBase,
  DropConfig,
  HeroTab1ItemRenderer,
  type IconData,
  listIn,
  Row,
  withSkin,
} from '../../../ui';
import { lineUps } from '../../contributions';
import { HeroConfig } from '../../HeroConfig';

const GRID = { requestedColumnCount: 4, horizontalGap: 6, verticalGap: 5, paddingTop: 8 };
const LOOK = { scale: 0.9, isbag: 1, popItemTips: true, textColor: 6709596, textSize: 20 };

interface Fragment {
  item: IconData;
  /** Whether the resulting general is already in a line-up. */
  isBattle: boolean;
  red: boolean;
  count: number;
  /** Whether the fragment gives a random general. */
  isSpecial: boolean;
  /** Whether the stack is large enough for a general. */
  isMerge: boolean;
}

/** A stack of fragments. Enough of them combine into a general. */
export class HeroFragmentMergerItemRenderer extends withSkin(Row<Fragment>, 'HeroFragmentMergerItemRendererSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnMerge.label = App.tr(11701);
    this.btnGet.label = App.tr(11702);
  }

  protected draw({ item, count, isMerge, isBattle, red }: Fragment): void {
    const needed = Number(item.itemData.param);
    this.icon.data = item;
    Object.assign(this.progress, { maximum: needed, value: count });
    this.labProgress.text = `${count}/${needed}`;
    this.btnMerge.visible = isMerge;
    this.btnMerge.setRedPoint(red);
    this.btnGet.visible = !isMerge;
    this.imgBattle.visible = isBattle;
    const batch = true;
    this.scope.tap(this.btnMerge, () => App.ViewMgr.open(BOX_WINDOW, item.itemData, batch));
    this.scope.tap(this.btnGet, () =>
      App.ViewMgr.open(ITEM_WINDOW, ItemMode.READ, item.itemData, () => App.ViewMgr.close(ITEM_WINDOW)),
    );
  }
}

/** Lists the fragments of all generals, with the progress of each. */
export class HeroFragmentMergerView extends withSkin(BaseUiView, 'HeroFragmentMergerSkin') {
  #list?: CommonListBase<Fragment>;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.listBtn.renderer = HeroTab1ItemRenderer;
    this.listBtn.rows = new Rows(COUNTRY_TABS);
  }

  override open(): void {
    super.open();
    this.listBtn.selectedIndex = 0;
    this.scope.listen(this.listBtn, UIEvent.CHANGE, this.#showCountry, this);
    this.scope.on(BagEvent.BAG_UPDATE, this.#fill, this);
    this.scope.frames(1, this.#showCountry, this);
  }

  #showCountry(): void {
    this.#list = listIn(this.scope, this.itemGroup, { row: HeroFragmentMergerItemRenderer, grid: GRID });
    this.#fill();
    this.#list.scrollToTop();
  }

  #fill(): void {
    this.#list?.refreshList(fragments(this.listBtn.selectedIndex));
  }
}

/** Complete stacks first, then larger ones, then those of generals with more stars. */
const order = by<Fragment>(
  ({ isMerge }) => -Number(isMerge),
  ({ count }) => -count,
  ({ item }) => -Number(item.itemData.star),
);
const countryOf = ({ item }: Fragment): number => Number(item.itemData.country ?? 0);

/** Sorts otherwise equal stacks by country, then newer generals first. Stacks for a random general come last. */
function compare(a: Fragment, b: Fragment): number {
  const [first, second] = [countryOf(a), countryOf(b)];
  return (
    order(a, b) ||
    (first === second
      ? b.item.itemData.id - a.item.itemData.id
      : Number(a.isSpecial) - Number(b.isSpecial) || first - second)
  );
}

function fragments(country: number): Fragment[] {
  const { bag, hero } = App.UserData;
  const inLineUps = new Set(
    lineUps()
      .heroes()
      .map(id => hero.get(id)?.tid),
  );
  const stacks = new Map(bag.getShardData().map(stack => [stack.data.id, stack]));
  return BagConfig.getAllHeroFragments()
    .filter(row => !row.country || !country || row.country === country)
    .flatMap(row => {
      const tid = Number(DropConfig.drop_base[row.dropid ?? 0]?.id1);
      const general = HeroConfig.hero_base[tid];
      if (general?.isshield) return [];
      const stack = stacks.get(row.id);
      return pilesOf(stack?.quantity).map((count): Fragment => {
        const isMerge = count >= Number(row.param);
        const red = Boolean(stack?.red) || isMerge;
        return {
          item: { itemData: row, ...LOOK },
          count,
          isMerge,
          red,
          isBattle: inLineUps.has(tid),
          isSpecial: !general,
        };
      });
    })
    .sort(compare);
}

/** Returns the sizes of `g` stacks: `pile`, and `min` for the last one. Returns one empty stack if there is none. */
function pilesOf(quantity?: { g: number; min: number; pile: number }): number[] {
  if (!quantity) return [0];
  const { g, min, pile } = quantity;
  return Array.from({ length: g }, (_, index) => (index === g - 1 && min ? min : pile));
}
