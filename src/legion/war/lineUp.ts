import { SaveArrayType } from '../../battle/lineUp';
import { App } from '../../core/App';
import { GENERALS_WINDOW, LINE_UPS_TAB } from '../../core/views/screens';

const WAR_VIEW = 30920;

/** Opens the war's window, optionally on one of its tabs, with the arguments of that tab. */
export const openWar = (...tab: number[]): unknown =>
  App.CtrlMgr.getCtrl(10016)!.openUnioCorrelation(WAR_VIEW, false, tab);

/** Opens the line-up for the war. Closing it returns to the war's window. */
export function editLineUp(): void {
  const options = { type: SaveArrayType.LEGION_WAR, backFuc: () => void openWar() };
  App.ViewMgr.open(GENERALS_WINDOW, LINE_UPS_TAB, options);
}
