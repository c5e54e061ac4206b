import { explain, leadToRecharge, payFor } from '../../../common';
import { MeltView, PieceListView, putOn } from '../../../common/gear';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import type { GameEvent } from '../../../core/EventMgr';
import { setting } from '../../../core/GameData';
import { type KV, pairs } from '../../../core/kv';
import {
  by,
  type ChoiceData,
  ItemConfig,
  JumpUtils,
  type Picks,
  Row,
  SelectItemIconView,
  type TabRules,
  TabWindow,
  withSkin,
} from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { HeroConst } from '../../HeroConst';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { ArtifactConfig } from './ArtifactConfig';
import { showAttributes } from './ArtifactDetatilsView';
import type { Artifact } from './ArtifactModel';
import { ArtifactProxy } from './ArtifactProxy';
import { scoreOf } from './strength';

const BAG_VIEW = 30152;
const CHOICE_TAB = 30153;
/** Text of the link to more artifacts, and its target: the shop. */
export const SHOP = [11623, () => 1101] as const;
const { coin } = ItemConfig.resourceIds;
const GRID = { requestedColumnCount: 5, horizontalGap: 12, verticalGap: 6, rowHeight: 164, paddingTop: 8 };

/** Window with two tabs: choosing a general's artifact, and dismantling unused ones. */
export class HeroArtifactBagMainView extends withSkin(TabWindow, 'HeroArtifactBagMainSkin') {
  protected override readonly tabScale = 1;
  protected readonly tabs: TabRules[] = [
    { view: 30153, cls: 'HeroArtifactBagView', text: 11611, title: 11609 },
    { view: 30154, cls: 'HeroArtifactDecomposeView', text: 11612, title: 11610 },
  ];
  #hero?: number;
  /** Index of the filter that both tabs share, initially "all". */
  #filter = 1;

  override open(view: number | undefined, hero?: number): void {
    // Removes listeners that callers have left on this window since it was last open.
    this.offAll(HeroConst.Selected);
    this.#hero = hero;
    this.#filter = 1;
    super.open(view);
    this.scope.on(HeroEvent.ARTIFACT_BAG_UPDATE_TYPE, ({ data }: GameEvent<number>) => {
      this.#filter = data;
    });
  }

  override openAgain(view = CHOICE_TAB, hero?: number): void {
    this.#hero = hero;
    this.openTab(view);
  }

  override openTab(view: number): boolean {
    return super.openTab(view, this.#hero, this.#filter);
  }
}

/** The filters "exclusive" and "all". They show the same list, because every artifact is exclusive to one general. */
const FILTERS = [11613, 11614].map(text => ({ text, passes: () => true }));
const filterRules = (chosen: () => number) => ({
  filters: FILTERS,
  filterState: {
    start: chosen,
    changed: (kind: number) => App.EventMgr.event(HeroEvent.ARTIFACT_BAG_UPDATE_TYPE, kind),
  },
});

const spare = (): Artifact[] => {
  const { artifact, hero } = App.UserData;
  return Object.values(artifact.as_).filter(({ id }) => !hero.wearArtifacts[id]);
};

export class HeroArtifactBagItemRenderer extends withSkin(Row<Artifact>, 'HeroArtifactBagItemRendererSkin') {
  protected draw(copy: Artifact): void {
    const itemData = ItemConfig.getItemData(copy.tid);
    if (itemData) this.icon.data = { itemData, scale: 0.85, isBottom: false, popItemTips: false };
    this.labName.text = itemData?.name ?? '';
    this.labLv.textFlow = App.tr2(11605, copy.slv, ArtifactConfig.maxLevel);
    this.labScore.textFlow = App.tr2(11604, scoreOf(copy));
    this.imgFits.source = 'com_img_sy_png';
    showAttributes(this.gAttributes.children, copy, 10411);
  }
}

/**
 * Picker for the unused copies of a general's artifact. Without a general, as in the bag, it lists all unused ones, and a
 * tap shows their details.
 */
export class HeroArtifactBagView extends withSkin(PieceListView<Artifact>, 'HeroArtifactBagSkin') {
  #hero = 0;
  #filter = 1;

  protected readonly rules = {
    pieces: () => {
      const hero = App.UserData.hero.get(this.#hero);
      const wanted = hero && String(HeroConfig.hero_base[hero.tid]?.artifact);
      return wanted ? spare().filter(({ tid }) => String(tid) === wanted) : spare();
    },
    order: by<Artifact>(({ slv }) => -slv),
    row: HeroArtifactBagItemRenderer,
    emptyText: 11622,
    sourceLink: SHOP,
    ...filterRules(() => this.#filter),
    on: [HeroEvent.EQUIP_COUNT_UPDATE, CommEvent.DAOJU_GX],
    choose: ({ id, tid }: Artifact) => {
      if (!this.#hero) {
        App.EventMgr.event(CommEvent.CommEvent_ITEM_BAGTIPS, { itemData: ItemConfig.getItemData(tid)!, id });
        return;
      }
      putOn(App.UserData.hero.wearArtifacts[id], 7913, () => {
        void HeroProxy.inst().artifactPut(this.#hero, id);
        App.ViewMgr.close(BAG_VIEW);
      });
    },
  };

  override open(hero = 0, filter = 1): void {
    this.#hero = hero;
    this.#filter = filter;
    super.open();
  }
}

interface Spare extends ChoiceData {
  lv: number;
}

/** Returns the refund for a dismantled copy: its material, and the costs of its levels. */
function refund({ itemData, lv }: Spare): KV[] {
  const levels = [
    { k: coin, v: ArtifactConfig.getCoinCountByLv(lv) },
    { k: ArtifactConfig.currency, v: ArtifactConfig.getRYCountByLv(lv) },
  ];
  return [...pairs(itemData.recovery), ...levels.filter(({ v }) => v > 0)];
}

/** Dismantles unused artifacts. Upgraded copies cost a fee. */
export class HeroArtifactDecomposeView extends withSkin(MeltView<Spare>, 'HeroArtifactDecomposeSkin') {
  #filter = 1;

  protected readonly rules = {
    pieces: () => spare().flatMap(({ id, tid, slv: lv }) => cellOf(id, tid, lv)),
    order: by<Spare>(({ lv }) => -lv),
    row: SelectItemIconView,
    look: { grid: GRID },
    emptyText: 11622,
    sourceLink: SHOP,
    emptyToast: 11606,
    fullToast: 1587,
    ...filterRules(() => this.#filter),
    on: [HeroEvent.EQUIP_COUNT_UPDATE, CommEvent.DAOJU_GX],
    maxCount: () => Number(setting('artifact_init', 'decNumber')),
    yields: refund,
    question: (picked: Spare[]) => (feeOf(picked) ? 11608 : undefined),
    send: (picked: Spare[]) => ArtifactProxy.inst().decompose(picked.map(({ id }) => id).join(',')),
  };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labGain.textFlow = App.tr2(11615);
    this.btnMelt.label = App.tr(10515);
  }

  override open(_hero?: number, filter = 1): void {
    this.#filter = filter;
    super.open();
    this.scope.tap(this.btnShop, () => JumpUtils.jumpToView(SHOP[1]()));
    this.scope.tap(this.btnTips, () => explain(App.tr(11629), App.tr(11630)));
  }

  protected override picked(picks: Picks<Spare>): void {
    super.picked(picks);
    const v = feeOf(picks.entries);
    const [k] = ArtifactConfig.spend;
    this.itemCost.visible = v > 0;
    const format = '<font size=22><font color=#6A6A63>{0}</font></font>';
    this.itemCost.data = { k, v, own: ItemConfig.getItemCount(k), format };
  }

  protected override melt(): void {
    const [k] = ArtifactConfig.spend;
    payFor({ k, v: feeOf(this.chosen) }, { lack: leadToRecharge, pay: () => super.melt() });
  }
}

/** Returns the fee, which applies to each upgraded copy. */
const feeOf = (picked: readonly Spare[]): number => picked.filter(({ lv }) => lv > 0).length * ArtifactConfig.spend[1];

function cellOf(id: number, tid: number, lv: number): Spare[] {
  const itemData = ItemConfig.getItemData(tid);
  if (!itemData) return [];
  const exclusiveName = App.tr(1596, ItemConfig.getItemName(itemData.hero));
  // `requireSelection` only means that the cell can be selected.
  return [{ itemData, id, lv, exclusiveName, popItemTips: false, requireSelection: true }];
}
