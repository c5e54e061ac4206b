import { SaveArrayType } from '../../battle/lineUp';
import { App } from '../../core/App';

const WAR = 30920;
const GENERALS = 30100;
const LINE_UPS = 30145;

/** The war's window, on one of its tabs. */
export const openWar = (...tab: number[]): unknown => App.CtrlMgr.getCtrl(10016)!.openUnioCorrelation(WAR, false, tab);

/** The line-up that the war is fought with; the player comes back to its window. */
export function editLineUp(): void {
  const options = { type: SaveArrayType.LEGION_WAR, backFuc: () => void openWar() };
  App.ViewMgr.open(GENERALS, LINE_UPS, options);
}
