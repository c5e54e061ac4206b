import { follow } from '../../../common/activity/follow';
import { RankConfig } from '../../../common/boards/RankConfig';
import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import type { Label } from '../../../engine';
import { bands, placeRow, showBoard, showOwnPlace, withSkin } from '../../../ui';
import { showSteps } from '../../framework/steps';
import { showHeldPrizes } from '../prizes';
import { STEP_ROWS, stepRow, stepRows } from '../steps';
import { MAKE_TAB } from './Act10104MainView';
import { act10104, BOARD, stepsOf } from './activity';

const MAIN = 49900;
const NO_PLACE = 7132;

/** Returns the parts that all pages have. */
const shared = ({ banner, time, tipBtn }: Pick<Act10104ReView, 'banner' | 'time' | 'tipBtn'>) =>
  ({ banner, time: [time, 19700], help: [tipBtn, 'name'] }) as const;

export class Act10104ReView extends withSkin(BaseUiView, 'Act10104ReViewSkin') {
  override open(): void {
    super.open();
    this.list.renderer = stepRow('Act10104ReItemSkin');
    const reached = () => act10104.data.mn;
    const stepOptions = { text: 19705, goToTask: () => App.ViewMgr.open(MAIN, MAKE_TAB) };
    const steps = () => stepRows(act10104, stepsOf(act10104.data), stepOptions);
    const drawSteps = showSteps(this.scope, this, { steps, reached, ...STEP_ROWS });
    const draw = () => {
      this.labTitle.textFlow = App.tr2(19704, reached());
      drawSteps();
    };
    follow(this.scope, act10104, { ...shared(this), draw });
  }
}

export class Act10104RankReView extends withSkin(BaseUiView, 'Act10104RankReSkin') {
  override open(): void {
    super.open();
    follow(this.scope, act10104, shared(this));
    showHeldPrizes(this.scope, this.rankList, {
      type: BOARD,
      skin: 'Act10104RankReItemSkin',
      holder: [19718, 19719, ['st']],
      prizes: () => bands(act10104.data.temp.rk),
      draw: ({ me }) => showOwnPlace(me, [this.labRank, 7107, NO_PLACE]),
    });
  }
}

export class Act10104RankView extends withSkin(BaseUiView, 'Act10104RankSkin') {
  override open(): void {
    super.open();
    follow(this.scope, act10104, shared(this));
    for (const [index, label] of (this.topGroup.children as Label[]).entries()) label.text = App.tr(19712 + index);
    const row = placeRow({ skin: 'Act10104RankItemSkin', shadesEvenRows: true, middle: ['l'], value: 'st' });
    const draw = ({ me }: { me?: { r: number; st?: number } }) => {
      this.labRank.textFlow = App.tr2(19711, me?.r || App.tr(NO_PLACE), me?.st ?? 0);
    };
    showBoard(this.scope, this.rankList, RankConfig.board(BOARD), { row, draw: draw as never });
  }
}
