import { App } from '../../core/App';
import type { Scope } from '../../core/scope';
import type { Group } from '../../engine';

const LIGHT = 'wjsj_mc_xlz';

/** A column of light over what has just grown; one more step begins it anew. */
export function lightUp(scope: Scope, group: Group, { x = -90, y = -250 } = {}): void {
  App.MCUtils.removeEffect(group, LIGHT);
  scope.clip(group, LIGHT, { x, y, times: 1 });
}
