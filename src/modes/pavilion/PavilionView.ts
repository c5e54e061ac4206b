import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { SHOP_WINDOW, TREASURE_HALL } from '../../core/views/screens';
import { Feature, platform } from '../../start/platform';
import { DialogView, listIn, Row, TWO_UNITS, UIUtils, withSkin } from '../../ui';
import { canSpeed, FIGHT_WINDOW, isStoreyOpen, mostStars, pavilion, starsIn, storeys } from './mode';

const STAR_SHOP = 400;

interface Storey {
  /** Number of the storey. */
  f: number;
  isOpen: boolean;
}

/** The tower: its storeys, with the highest one at the top. */
export class PavilionView extends withSkin(DialogView, 'PavilionSkin') {
  protected override readonly dialog = {
    title: 19200,
    back: TREASURE_HALL,
    help: { part: 'btnHelp', title: 19201, text: 19202 },
  };

  override open(): void {
    super.open();
    // This button clears storeys without fights.
    this.btnSt.label = App.tr(19215);
    this.btnShop.visible = platform.checkFuncON(Feature.shops);
    this.scope.tap(this.btnShop, () => App.ViewMgr.open(SHOP_WINDOW, 1, STAR_SHOP));
    this.scope.tap(this.btnSt, () => void pavilion.proxy.speed());
    const list = listIn<Storey>(this.scope, this.listFloor, { row: PavilionItemRenderer, gap: 0 });
    const tower = (): Storey[] => [...storeys().keys()].map(f => ({ f, isOpen: isStoreyOpen(f) })).reverse();
    pavilion.follow(this.scope, () => {
      const { m: stars, cd } = pavilion.data;
      list.refreshList(tower());
      this.lbStar.text = App.tr(19203, stars);
      this.btnSt.visible = canSpeed();
      this.btnSt.setRedPoint(true);
      this.scope.countdown(this.lbCd, cd, { text: 19204, form: TWO_UNITS, atZero: 'keep' });
    });
    list.scrollToItem3(tower().findIndex(({ isOpen }) => isOpen));
  }
}

export class PavilionItemRenderer extends withSkin(Row<Storey>, 'PavilionItemSkin') {
  protected draw({ f, isOpen }: Storey): void {
    this.imgDt.visible = f === 1;
    this.lbFloor.text = App.tr(19205, f);
    this.lbDesc.text = isOpen ? App.tr(19208, starsIn(f), mostStars(f)) : App.tr(19209);
    this.imgBg.source = isOpen ? 'zxg_img_lc1_png' : 'zxg_img_lc2_png';
    this.btnGo.label = App.tr(isOpen ? 19207 : 19206);
    UIUtils.setGrayFilter(this.btnGo, !isOpen);
    this.scope.tap(this.btnGo, () => {
      if (isOpen) App.ViewMgr.open(FIGHT_WINDOW, f);
      else ui.toast(App.tr(19213));
    });
  }
}
