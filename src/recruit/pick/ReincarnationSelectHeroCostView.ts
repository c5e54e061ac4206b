import { App } from '../../core/App';
import { RECRUITING_HALL } from '../../core/views/screens';
import { chooseMaterials } from '../../hero/growth/turnover/chooseMaterials';
import { DialogView, withSkin } from '../../ui';
import { copiesFor, materialOf } from '../hall/rebirth';

const REBIRTH = 30309;

/** Picker for the copies that a reincarnation consumes. */
export class ReincarnationSelectHeroCostView extends withSkin(DialogView, 'ReincarnationSelectHeroCostSkin') {
  protected override readonly dialog = { title: 14521 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTr1550.text = App.tr(14518);
    this.labNone.text = App.tr(2321);
    this.btn.label = App.tr(14519);
    this.quickBtn.label = App.tr(14520);
  }

  override open(oldId: number, galleryId: number, chosen: readonly number[]): void {
    super.open();
    chooseMaterials(this, {
      candidates: () => copiesFor(oldId, galleryId),
      most: materialOf(App.UserData.hero.get(oldId)!.sr).count,
      chosen,
      countText: 14522,
      fullText: 14523,
      reopenScreen: () => void App.ViewMgr.open(RECRUITING_HALL, REBIRTH),
    });
  }
}
