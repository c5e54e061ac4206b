import { App } from '../../core/App';
import type { Scope } from '../../core/scope';
import type { Group } from '../../engine';

const LIGHT = 'wjsj_mc_xlz';

/** Plays a column of light over something that was upgraded. A further upgrade restarts it. */
export function lightUp(scope: Scope, group: Group, { x = -90, y = -250 } = {}): void {
  App.MCUtils.removeEffect(group, LIGHT);
  scope.clip(group, LIGHT, { x, y, times: 1 });
}
