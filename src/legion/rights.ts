import { ask } from '../common';
import { App } from '../core/App';
import type { Scope } from '../core/scope';
import { ui } from '../core/ui';
import type { Button } from '../ui';
import { warJoined } from './contributions';
import { postType } from './types';
import { UnioEvent } from './UnioEvent';
import { UnioProxy } from './UnioProxy';

/**
 * What only some posts may do: the buttons are grey for all others, also when the right goes while the window is open. Ask
 * before anything is sent: who may not is told so.
 */
export function byRight(scope: Scope, right: number, refusal: number, ...buttons: Button[]): () => boolean {
  const has = () => App.UserData.unio.getLimits(right);
  const draw = () => {
    for (const button of buttons) button.setBgGray(!has());
  };
  scope.on(UnioEvent.LEGION_PUSH, draw);
  draw();
  return () => {
    if (!has()) ui.toast(App.tr(refusal));
    return has();
  };
}

/**
 * Calls back when a player without a legion turns out to be a member after a reconnect: the reply that made him one was
 * lost with the connection.
 */
export function onceMember(scope: Scope, joined: () => void): void {
  const isMember = () => Boolean(App.UserData.unio.getLegion()?.id);
  if (!isMember()) scope.on(UnioEvent.LEGION_PUSH, () => isMember() && joined());
}

/** Leaving the legion: its leader has to hand it over first. */
export function leaveLegion(): void {
  const { unio } = App.UserData;
  if (unio.getMember() > 1 && unio.getMj() === postType.MENGZHU) ui.toast(App.tr(2149));
  else
    ask(App.tr(warJoined() ? 7338 : 2150), () => {
      // He may have been sent away before he answered.
      if (App.UserData.unio.getLegion()?.id) UnioProxy.inst().legionQuitReq();
    });
}
