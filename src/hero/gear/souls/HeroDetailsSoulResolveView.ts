import { explain } from '../../../common';
import { MeltView, SELECTION_GRID } from '../../../common/gear';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { setting } from '../../../core/GameData';
import { pairs } from '../../../core/kv';
import { by, type ChoiceData, JumpUtils, withSkin } from '../../../ui';
import { unworn } from '../../gearKinds';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { filtersBy, rowOf, SOUL_SHOP } from './souls';

/** Quality from which dismantling needs a confirmation. */
const PRECIOUS_QUALITY = 5;

/** Returns the icon data of all unused souls. */
export function spareSouls(): ChoiceData[] {
  const { ss_, wearSouls } = App.UserData.hero;
  return unworn(Object.keys(ss_), wearSouls).flatMap(id => {
    const itemData = rowOf(ss_[id]!);
    // `requireSelection` only means that the cell can be selected.
    return itemData ? [{ itemData, id, popItemTips: false, requireSelection: true, textSize: 20 }] : [];
  });
}

/** Dismantles unused war souls into crafting material. */
export class HeroDetailsSoulResolveView extends withSkin(MeltView<ChoiceData>, 'HeroDetailsSoulResolveSkin') {
  protected readonly rules = {
    pieces: spareSouls,
    order: by<ChoiceData>(
      ({ itemData }) => -itemData.quality,
      ({ id }) => id!,
    ),
    ...SELECTION_GRID,
    filters: filtersBy<ChoiceData>(({ itemData }) => itemData),
    on: [HeroEvent.EQUIP_COUNT_UPDATE, CommEvent.DAOJU_GX],
    emptyText: 10505,
    sourceLink: SOUL_SHOP,
    emptyToast: 10511,
    fullToast: 1587,
    maxCount: () => Number(setting('soul_init', 'decNumber')),
    yields: ({ itemData }: ChoiceData) => pairs(itemData.recovery),
    question: (picked: ChoiceData[]) =>
      picked.some(({ itemData }) => itemData.quality >= PRECIOUS_QUALITY) ? 10516 : undefined,
    send: (picked: ChoiceData[]) => HeroProxy.inst().soulSell(picked.map(({ id }) => id).join(',')),
  };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTip.text = App.tr(10514);
    this.labGain.text = App.tr(10512);
    this.btnMelt.label = App.tr(10515);
  }

  override open(): void {
    super.open();
    this.scope.tap(this.btnShop, () => JumpUtils.jumpToView(SOUL_SHOP[1]()));
    this.scope.tap(this.btnTips, () => explain(App.tr(9603), App.tr(9604)));
  }
}
