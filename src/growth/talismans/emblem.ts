import { App } from '../../core/App';
import type { RowOf } from '../../core/GameData';
import type { Scope } from '../../core/scope';
import type { Group } from '../../engine';

/** Slots of the skeletons that show the talisman's own picture, by emblem effect. */
const EMBLEMS: Record<string, string[]> = {
  bfxt_db_lanse_01: ['thbf2', 'thbf1'],
  bfxt_db_zise_01: ['bfth2', 'bfth1'],
  bfxt_db_cse_01: ['bfth3', 'bfth2', 'bfht1', 'bfth4'],
};

/** Plays a talisman's emblem effect at the origin of a group. */
export function lightEmblem(scope: Scope, group: Group, { effect, iconbig }: RowOf<'symbol_base'>): void {
  if (!effect) return;
  const loaded = App.SkeletonUtils.addUIEffect(group, effect, { animationName: 'bf', playNum: 0, layer: 1 });
  scope.onEnd(() => App.SkeletonUtils.removeEffect(group, effect));
  scope.wait(loaded, () => {
    for (const part of EMBLEMS[effect] ?? []) App.SkeletonUtils.replaceSlotRes(group, effect, part, undefined, iconbig);
  });
}
