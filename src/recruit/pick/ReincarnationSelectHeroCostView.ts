import { App } from '../../core/App';
import { Rows } from '../../engine';
import { release, setFree } from '../../hero/growth/turnover/release';
import { HeroConst } from '../../hero/HeroConst';
import type { MaterialPick } from '../../hero/HeroUtils';
import { DialogView, Picks, wearing } from '../../ui';
import { copiesFor, materialOf } from '../hall/rebirth';

const HALL = 30300;
const REBIRTH = 30309;

/** Which copies of the new general are given for a rebirth. It answers with their numbers, by an event on itself. */
export class ReincarnationSelectHeroCostView extends wearing(DialogView, 'ReincarnationSelectHeroCostSkin') {
  protected override readonly dialog = { title: 14521 };
  #picks!: Picks<MaterialPick>;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTr1550.text = App.tr(14518);
    this.labNone.text = App.tr(2321);
    this.btn.label = App.tr(14519);
    this.quickBtn.label = App.tr(14520);
    this.listHero.renderer = 'HeroStarSelectListItemRenderer';
  }

  override open(oldId: number, newId: number, chosen: readonly number[]): void {
    super.open();
    const copies = copiesFor(oldId, newId);
    const { count } = materialOf(App.UserData.hero.get(oldId)!.sr);
    this.listHero.rows = new Rows(copies);
    this.gNone.visible = !copies.length;
    this.#picks = new Picks<MaterialPick>(this.scope, this.listHero, {
      most: count,
      full: 14523,
      refuses: copy => this.#isHeld(copy),
      changed: ({ entries }) => {
        this.labTips.text = App.tr(14522, entries.length, count);
      },
    });
    this.#picks.take(({ id }) => chosen.includes(id));
    this.scope.tap(this.quickBtn, () => this.#picks.fill(({ heroItemData }) => heroItemData.requireSelection));
    this.scope.tap(this.btn, this.#answer, this);
  }

  #isHeld(copy: MaterialPick): boolean {
    if (copy.heroItemData.requireSelection) return false;
    const freed = () => {
      setFree(copy);
      this.listHero.rows.itemUpdated(copy);
    };
    release(copy.id, { freed, leave: () => this.closeSelf(), back: () => void App.ViewMgr.open(HALL, REBIRTH) });
    return true;
  }

  #answer(): void {
    this.emit(
      HeroConst.Selected,
      this.#picks.entries.map(({ id }) => id),
    );
    this.closeSelf();
  }
}
