import type { Group } from '../../../engine';
import { TabWindow, withSkin } from '../../../ui';
import { reds, signDaily } from './activity';

/** Views of the tabs: the calendar, and the rewards for consecutive days. */
const [DAILY, SEVEN] = [20141, 20142];

export class SignDailyBaseView extends withSkin(TabWindow, 'SignDailyBaseSkin') {
  protected readonly tabs = [
    { view: DAILY, cls: 'SignDailyMainView', text: 3500, part: 'dailyViewBtn', red: reds.daily },
    { view: SEVEN, cls: 'SignSevenMainView', text: 3501, part: 'sevenViewBtn', red: reds.seven },
  ];
  protected override readonly redOn = [signDaily.changed];

  override getContainer(): Group {
    return this.showGrp;
  }

  override open(seven?: boolean | number): void {
    super.open(seven ? SEVEN : DAILY);
  }
}
