import { App } from '../../core/App';

const DUNGEON = 30917;
const LINE_UP = 10024;

/** Back to the dungeon, over the legion's hall. */
export function toDungeon(): void {
  App.CtrlMgr.getCtrl(10016)?.openUnioCorrelation(DUNGEON);
  App.ViewMgr.close(LINE_UP);
}
