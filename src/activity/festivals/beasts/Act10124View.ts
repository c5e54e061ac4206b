import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import type { Image, Label } from '../../../engine';
import { Row, UIUtils, withSkin } from '../../../ui';
import type { ProgressBar } from '../../../ui/controls/ProgressBar';
import { AWAY, act10124, type Beast, kindOf } from './activity';

const BEAST_DETAILS = 52401;
const POSITIONS = ['1', '2', '3', '4', '5'] as const;
/** Number of the time format 00:00:00. */
export const CLOCK = 1;

export const pictureOf = (kind: number): string => (kind ? `nian_img_shou${kind}_png` : '');

/** Shows whether the beast has been killed or has left. */
export function showStamp(image: Image, { die, st }: Beast): void {
  image.visible = Boolean(die || st);
  if (image.visible) image.source = die ? 'com_fonts_cgjs_png' : 'com_fonts_cgtp_png';
}

export function showLife(bar: ProgressBar, { hp, thp }: Beast): void {
  bar.maximum = thp || 1;
  bar.labelFunction = () => `${((hp / (thp || 1)) * 100).toFixed(2)}%`;
  bar.value = hp;
}

/** Map with the beasts. */
export class Act10124View extends withSkin(BaseUiView, 'Act10124Skin') {
  override open(): void {
    super.open();
    this.labStr.textFlow = App.tr2(22303);
    for (const position of POSITIONS)
      this.scope.tap(
        this[`item${position}`],
        () => act10124.data.pn[position] && App.ViewMgr.open(BEAST_DETAILS, position),
      );
    follow(this.scope, act10124, { time: [this.labCd, 22304], help: [this.btnHelp], draw: () => this.#draw() });
  }

  #draw(): void {
    for (const position of POSITIONS) {
      const beast = act10124.data.pn[position];
      const slot = this[`item${position}`];
      slot.visible = Boolean(beast);
      if (beast) slot.data = beast;
    }
  }
}

export class Act10124ItemRenderer extends withSkin(Row<Beast>, 'Act10124ItemSkin') {
  protected override draw(beast: Beast): void {
    // `die`: the best hunters of a dead beast, `st`: its state, `cd`: time until it leaves or returns.
    const { die, st, cd } = beast;
    const kind = kindOf(beast);
    this.labName.text = act10124.model.getNName(kind);
    // `grpS` shows the small beast, and `grpB` the big ones.
    this.grpS.visible = kind === 1;
    this.grpB.visible = kind > 1;
    this.imgBig.source = pictureOf(Math.max(2, kind));
    showStamp(this.imgSt, beast);
    this.grpRank.visible = Boolean(die);
    this.barHp.visible = !die;
    UIUtils.setGrayFilter(this.grpShow, Boolean(die));
    // `labF`, `labS` and `labT` show the names of the three players with the most damage.
    const names: Label[] = [this.labF, this.labS, this.labT];
    for (const [index, label] of names.entries()) label.text = die?.[index]?.k ?? '';
    this.imgS.visible = Boolean(die?.[1]);
    this.imgT.visible = Boolean(die?.[2]);
    showLife(this.barHp, beast);
    this.scope.countdown(this.labTime, cd, { form: CLOCK, text: st === AWAY ? 22301 : 22302 });
  }
}
