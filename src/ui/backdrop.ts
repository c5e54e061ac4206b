import { App } from '../core/App';
import { GameEvent } from '../core/EventMgr';
import { GameUtils } from '../core/GameUtils';
import type { Scope } from '../core/scope';
import type { Display, Group } from '../engine';
import { LoginUtil } from '../start/LoginUtil';

const WIDE = { width: 2276, height: 1281 };

/** Large enough for any stage; never smaller than it was drawn. */
const coverScale = (): number => {
  const [x, y] = [App.StageUtils.getWidth() / WIDE.width, App.StageUtils.getHeight() / WIDE.height];
  return Math.round(Math.max(x, y, 1) * 100) / 100;
};

/**
 * On a desktop that shows the whole stage, a wide picture of nine tiles takes the place of a screen's own backgrounds and
 * follows the stage's size. Answers nothing elsewhere: the screen keeps what it has.
 */
export function wideBackdrop(scope: Scope, view: Group, picture: string, ...instead: Display[]): Group | undefined {
  if (!LoginUtil.isFullScreen()) return undefined;
  const wide = GameUtils.getFullPcImg(picture, WIDE.width, WIDE.height);
  const fit = () => {
    wide.scale = coverScale();
  };
  view.addChildAt(wide, 0);
  for (const part of instead) part.visible = false;
  fit();
  scope.on(GameEvent.GAME_RESIZE, fit, wide);
  scope.add(() => {
    wide.removeFromParent();
    for (const part of instead) part.visible = true;
  });
  return wide;
}
