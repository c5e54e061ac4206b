import { closeQuestion, payFor } from '../../common';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { type ItemTap, UIEvent } from '../../engine';
import { HeroConfig, type HeroRow } from '../../hero/HeroConfig';
import { by, DialogView, ItemConfig, Row, StringUtils, withSkin } from '../../ui';
import { showHealth } from '../shared/board/wounds';
import { welcomeLeader } from './map';
import { puzzle, View } from './mode';
import { redraw } from './redraw';
import { getLayoutHeroPower, healthLeft, heroes, mostHeroes, recovery, sort1 } from './rules';
import { stateOf } from './taking';

interface Member {
  /** Data for the list of generals: `id` is the general's type, and `s` the power. */
  obj: { inf: HeroRow; id: number; level: number; star: number; s: number };
  /** Remaining health, from 0 to 1. */
  value: number;
  /** Whether the general can be selected for dismissal. */
  requireSelection: boolean;
}

/** A general of the run, with the remaining health. */
export class KlotskiSelectItemRenderer extends withSkin(Row<Member>, 'KlotskiSelectItemRendererSkin') {
  protected draw({ obj, value }: Member): void {
    this.generals.data = obj;
    showHealth(value, { bar: this.progress, fallen: this.imgKill });
    this.imgbg.visible = value <= 0;
  }

  override getCurrentState(): string {
    return this.data?.requireSelection ? super.getCurrentState() : 'up';
  }
}

/** All generals of the run, whom the player can view, heal and dismiss here. */
export class KlotskiGeneralsView extends withSkin(DialogView, 'KlotskiGeneralsViewSkin', 'release_herocard') {
  protected override readonly dialog = { title: 13935 };
  #isDismissing = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.renderer = KlotskiSelectItemRenderer;
    this.list.allowMultipleSelection = true;
    this.layoffBtn.label = App.tr(13930);
    this.recoverBtn.label = App.tr(13963);
    this.sureLayoffBtn.label = App.tr(13931);
  }

  override open(): void {
    super.open();
    const { scope } = this;
    this.#isDismissing = false;
    scope.onEnd(closeQuestion);
    scope.tap(this.layoffBtn, () => {
      // Generals whom the player has only viewed are not selected for dismissal.
      this.list.selectedIndices = [];
      this.#isDismissing = true;
      this.#draw();
    });
    scope.tap(this.sureLayoffBtn, this.#dismiss, this);
    scope.tap(this.recoverBtn, recover);
    scope.listen(this.list, UIEvent.ITEM_TAP, ({ data }) => this.#openHero((data as ItemTap<Member>).item));
    puzzle.follow(scope, () => this.#draw());
  }

  #draw(): void {
    const company = sort1(heroes()).sort(by(hero => Number(healthLeft(hero) <= 0)));
    const { length } = company;
    this.scroller.stopAnimation();
    redraw(
      this.list,
      company.map(
        (hero): Member => ({
          obj: {
            inf: HeroConfig.hero_base[hero.tid]!,
            id: hero.tid,
            level: hero.lv,
            star: hero.star,
            s: getLayoutHeroPower(hero),
          },
          value: healthLeft(hero),
          requireSelection: this.#isDismissing,
        }),
      ),
      ({ obj }) => obj.id,
    );
    this.layoffBtn.visible = !this.#isDismissing;
    this.sureLayoffBtn.visible = this.#isDismissing;
    this.bagNum.textFlow = App.tr2(length < mostHeroes() ? 13903 : 13904, length, mostHeroes());
    const { k } = recovery();
    this.img.source = ItemConfig.getItemIcon(k);
    this.count.text = StringUtils.getResourcesStr(ItemConfig.getItemCount(k));
  }

  #openHero({ obj: { id } }: Member): void {
    if (!this.#isDismissing) App.ViewMgr.open(View.HERO, id, stateOf(id)!);
  }

  #dismiss(): void {
    const tids = this.list.selectedIndices.map(index => (this.list.rows.getItemAt(index) as Member).obj.id);
    if (!tids.length) {
      ui.toast(App.tr(13967));
      return;
    }
    this.scope.wait(puzzle.proxy.fireHeroReq(tids), done => {
      if (!done) return;
      this.#isDismissing = false;
      this.#draw();
      welcomeLeader();
    });
  }
}

/** Heals all generals with one dose. */
function recover(): void {
  payFor(recovery, { ask: () => [13936], asksAlways: true, pay: () => puzzle.proxy.allHeroRecoveryReq() });
}
