import { SaveArrayType } from '../../battle/lineUp';
import { App } from '../../core/App';

const WAR = 30920;
const GENERALS = 30100;
const LINE_UPS = 30145;

/** Opens the war's window on one of its tabs. */
export const openWar = (...tab: number[]): unknown => App.CtrlMgr.getCtrl(10016)!.openUnioCorrelation(WAR, false, tab);

/** Opens the line-up for the war. Closing it returns to the war's window. */
export function editLineUp(): void {
  const options = { type: SaveArrayType.LEGION_WAR, backFuc: () => void openWar() };
  App.ViewMgr.open(GENERALS, LINE_UPS, options);
}
