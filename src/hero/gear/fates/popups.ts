import {
  type Filter,
  PieceListView,
  putOn,
  type Resonance,
  ResonanceRow,
  ResonanceView,
  SlotDetailsView,
  showWearers,
  wearerName,
} from '../../../common/gear';
import { App } from '../../../core/App';
import { GameUtils } from '../../../core/GameUtils';
import { type KV, pairs } from '../../../core/kv';
import { ui } from '../../../core/ui';
import { attributes, by, ColorUtils, Row, withSkin } from '../../../ui';
import { appliesTo } from '../../gearKinds';
import { HeroEvent } from '../../HeroEvent';
import { type FateRow, HeroFateConfig } from '../../HeroFateConfig';
import { HeroProxy } from '../../HeroProxy';
import { fateCell } from './FateItemRenderer';
import { isOpen, LAST_POOL } from './pools';

const CHOICE_VIEW = 30164;
/** Text of the link to more fates, and its target: the fate pools. */
const FATE_SOURCE = [10506, () => 710] as const;
const PREVIEW_MODE = 1;

/** How a fate suits a slot, in the order of the list. */
const Fit = { Better: 0, Fits: 1, Taken: 2, Unfit: 3 };

interface Offer {
  id: number;
  /** One of `Fit`. */
  fit: number;
  row: FateRow;
  wearer?: number;
}

/** Formats attributes of fates: truncated to three decimals, then shown as a whole number or a percentage. */
export const starValue = (list: readonly KV[]) =>
  attributes(
    list.map(({ k, v }) => ({ k, v: GameUtils.clearDecimal(v) })),
    { rounding: 'whole' },
  );

export class HeroFateBagItemRenderer extends withSkin(Row<Offer>, 'HeroFateBagItemSkin') {
  protected draw({ id, fit, row, wearer }: Offer): void {
    this.icon.data = fateCell({ id, isBottom: false, popItemTips: false });
    ColorUtils.setTextColorByQuality(this.labName, row.name, row.quality);
    this.labScore.text = App.tr(10519, row.strength);
    this.labDesc.textFlow = App.tr3(row.desc);
    this.labWearer.text = wearer ? App.tr(17538, wearerName(wearer)) : '';
    this.imgFits.source = fit === Fit.Unfit ? 'com_img_bsy_png' : 'com_img_sy_png';
    this.imgRed.visible = fit === Fit.Better;
  }
}

const ofQuality = (quality: number) => ({ passes: ({ row }: Offer) => row.quality === quality });
const FILTERS: Filter<Offer>[] = [
  { text: 17530, passes: () => true },
  { text: 17543, ...ofQuality(6), shown: () => isOpen(HeroFateConfig.manage[LAST_POOL]) },
  { text: 17531, ...ofQuality(5) },
  { text: 17532, ...ofQuality(4) },
];

/** Picker for the fate in a general's slot. */
export class HeroFateBagView extends withSkin(PieceListView<Offer>, 'HeroFateBagSkin') {
  protected override readonly dialog = { title: 17529 };
  #hero = 0;
  #slot = 0;

  protected readonly rules = {
    pieces: () => this.#offers(),
    order: by<Offer>(
      ({ fit }) => fit,
      ({ id }) => -id,
    ),
    row: HeroFateBagItemRenderer,
    filters: FILTERS,
    emptyText: 17528,
    sourceLink: FATE_SOURCE,
    on: [HeroEvent.FATE_ASTROLOGY, HeroEvent.EQUIP_COUNT_UPDATE],
    choose: ({ id, fit, wearer }: Offer) => {
      const put = () => HeroProxy.inst().heroFatePutonReq(this.#hero, id, this.#slot);
      if (fit === Fit.Unfit) ui.toast(App.tr(17537));
      else putOn(wearer, 17539, put);
    },
  };

  override open(hero: number, slot: number): void {
    this.#hero = hero;
    this.#slot = slot;
    super.open();
  }

  #offers(): Offer[] {
    const { hero: model } = App.UserData;
    const hero = model.get(this.#hero);
    if (!hero) return [];
    const worn = HeroFateConfig.getItemData(hero.pfy?.[this.#slot] ?? 0)?.strength ?? 0;
    return model.getHaveFate().flatMap(id => {
      const row = HeroFateConfig.getItemData(id);
      const wearer = model.wearFates[id];
      if (!row || wearer === hero.id || model.isJxgWearFate(id)) return [];
      const unused = row.strength > worn ? Fit.Better : Fit.Fits;
      const fit = !appliesTo(row.applyhero, hero.tid) ? Fit.Unfit : wearer ? Fit.Taken : unused;
      return [{ id, fit, row, wearer }];
    });
  }
}

/** Shows the effect of a fate, and the generals who may wear it. */
export class HeroFateDetailsView extends withSkin(SlotDetailsView<FateRow>, 'HeroDetailsSoulDetailsSkin') {
  protected override readonly dialog = { title: 17518 };
  protected readonly redrawOn = [HeroEvent.HERO_FATE_PUTON, HeroEvent.HERO_FATE_PUTOFF];
  #id = 0;
  /** Slot (`id`) and wearer of the fate; none in a preview. */
  #worn?: { id: number; heroId: number };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTips.text = App.tr(17522);
    this.labWearers.text = App.tr(17521);
    this.labEverybody.text = App.tr(17520);
    this.btnTake.label = App.tr(17523);
  }

  override open(id: number, mode = PREVIEW_MODE, worn?: { id: number; heroId: number }): void {
    super.open();
    this.#id = id;
    this.#worn = mode === PREVIEW_MODE ? undefined : worn;
    this.scope.tap(this.btnSwap, this.#swap, this);
    this.scope.tap(this.btnTake, () => HeroProxy.inst().heroFatePutoffReq(this.#worn!.heroId, this.#worn!.id));
    this.follow();
  }

  protected piece(): FateRow | undefined {
    const worn = this.#worn;
    return HeroFateConfig.getItemData(worn ? (App.UserData.hero.getFdata(worn.heroId)?.[worn.id] ?? 0) : this.#id);
  }

  protected draw(fate: FateRow): void {
    const worn = this.#worn;
    this.icon.data = fateCell({ id: fate.id, isBottom: false, popItemTips: false });
    ColorUtils.setTextColorByQuality(this.labName, fate.name, fate.quality);
    this.labScore.text = App.tr(17519, fate.strength);
    this.labDesc.textFlow = App.tr3(fate.desc);
    showWearers(this.listWearers, this.labEverybody, fate.applyhero);
    this.btnTake.excluded = !worn;
    this.btnSwap.label = App.tr(worn ? 17524 : 17525);
    this.btnSwap.setRedPoint(Boolean(worn && App.UserData.hero.getIsCanWearFate(worn.heroId, worn.id)));
  }

  #swap(): void {
    if (this.#worn) App.ViewMgr.open(CHOICE_VIEW, this.#worn.heroId, this.#worn.id);
    else this.closeSelf();
  }
}

export class HeroFateResonanceItemRenerer extends withSkin(ResonanceRow, 'HeroFateResonanceItemSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnWake.label = App.tr(17533);
  }
}

const STATES = { 1: 'ready', 2: 'lacking', 3: 'awake' } as const;

/** Lists the fate resonances, which strengthen all generals when complete. */
export class HeroFateResonanceView extends withSkin(ResonanceView, 'HeroFateResonanceSkin') {
  protected override readonly dialog = { title: 17526 };
  protected readonly rules = {
    row: HeroFateResonanceItemRenerer,
    on: [HeroEvent.FATE_ACTIVE_HONK, HeroEvent.FATE_ASTROLOGY],
    rows: () => Object.values(HeroFateConfig.resonance).map(row => this.#resonance(row)),
  };

  #resonance({ id, name, treasure, attribute }: (typeof HeroFateConfig.resonance)[string]): Resonance {
    const { hero } = App.UserData;
    return {
      id,
      name,
      state: STATES[hero.getResonanceType(id) as keyof typeof STATES],
      members: String(treasure)
        .split(';')
        .map(fate =>
          fateCell({ id: Number(fate), scale: 0.9, isTj: true, isBottom: false, isGet: hero.isGetFate(fate) }),
        ),
      lines: starValue(pairs(attribute)).map(line => App.tr(17527, line.name, line.text)),
      activate: () => HeroProxy.inst().fataActiveHonkReq(id),
    };
  }
}
