import { standPlayer } from '../../common/players/looks';
import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import { escapeText, NOBODY, withSkin } from '../../ui';
import { exam } from './mode';

const DAYS_FORMAT = 15;
const FIGURE_SCALE = 1.6;

/** Page before the quiz begins: the best players of the last one, and the rules. */
export class ExamWaitView extends withSkin(BaseUiView, 'ExamWaitSkin') {
  override open(): void {
    super.open();
    this.title.text = App.tr(1619);
    this.labelList.textFlow = App.tr2(1620);
    exam.follow(this.scope, () => this.#draw());
  }

  #draw(): void {
    this.scope.countdown(this.leftTime, exam.data.rcd, { form: DAYS_FORMAT, text: 1618 });
    const places = [
      [this.first, this.firstGp, this.firstImg],
      [this.second, this.secondGp, this.secondImg],
      [this.third, this.thirdGp, this.thirdImg],
    ] as const;
    for (const [index, [name, figure, silhouette]] of places.entries()) {
      // Name (`n`), server (`sa`) and appearance (`as`) of one of the best players.
      const best = exam.data.tt[index];
      const isShown = standPlayer(this.scope, figure, best?.as, { scale: FIGURE_SCALE });
      name.textFlow = best ? App.tr2(1641, escapeText(best.n), escapeText(`.${best.sa}`)) : App.tr2(NOBODY);
      silhouette.visible = !isShown;
    }
  }
}
