import { App } from '../core/App';
import { GameEvent } from '../core/EventMgr';
import { GameUtils } from '../core/GameUtils';
import type { Scope } from '../core/scope';
import type { Display, Group } from '../engine';
import { LoginUtil } from '../start/LoginUtil';

const WIDE = { width: 2276, height: 1281 };

/** Returns the scale at which the picture covers the stage; at least 1. */
const coverScale = (): number => {
  const [x, y] = [App.StageUtils.getWidth() / WIDE.width, App.StageUtils.getHeight() / WIDE.height];
  return Math.round(Math.max(x, y, 1) * 100) / 100;
};

/**
 * In the layout for wide windows (`isFullScreen`), replaces a screen's backgrounds by a wide picture of nine tiles that
 * follows the stage's size. In other layouts it returns `undefined` and changes nothing.
 */
export function wideBackdrop(scope: Scope, view: Group, picture: string, ...backgrounds: Display[]): Group | undefined {
  if (!LoginUtil.isFullScreen()) return undefined;
  const wide = GameUtils.getFullPcImg(picture, WIDE.width, WIDE.height);
  const fit = () => {
    wide.scale = coverScale();
  };
  view.addChildAt(wide, 0);
  for (const part of backgrounds) part.visible = false;
  fit();
  scope.on(GameEvent.GAME_RESIZE, fit, wide);
  scope.onEnd(() => {
    wide.removeFromParent();
    for (const part of backgrounds) part.visible = true;
  });
  return wide;
}
