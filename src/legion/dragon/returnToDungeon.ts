import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { LEGION_DUNGEON, LINE_UP } from '../../core/views/screens';

const NOT_MEMBER = 7820;
const CHAPTER_IS_WON = 4146;

/** Returns to the dungeon, above the legion's home. If the player is no longer in a legion, shows a toast instead. */
export function returnToDungeon(): void {
  if (App.UserData.unio.getLegion()?.id) App.CtrlMgr.getCtrl(10016)?.openUnioCorrelation(LEGION_DUNGEON);
  else ui.toast(App.tr(NOT_MEMBER));
  App.ViewMgr.close(LINE_UP);
}

/** Tells the player that other members have won the chapter. If he was about to fight there, returns to the dungeon. */
export function leaveWonChapter(text = App.tr(CHAPTER_IS_WON)): void {
  ui.toast(text);
  if (App.ViewMgr.isOpen(LINE_UP)) returnToDungeon();
}
