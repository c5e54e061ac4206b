import { Clip, type Group, loadClip, resources, UIEvent } from '../../engine';
import { BattleConfig } from '../BattleConfig';
import type { Run } from './Run';

/** Plays an effect once, on top of a group or at an index in it. An effect without pictures is left out. */
export async function burst(run: Run, group: Group, name: string, properties: object, label = '', index?: number) {
  const data = resources.knows(`${name}_json`) ? await run.until(loadClip(name)) : undefined;
  if (!data || !group.stage) return;
  const clip = Object.assign(new Clip(data), { includeInLayout: false, touchEnabled: false, ...properties });
  group.addChildAt(clip, Math.min(index ?? group.numChildren, group.numChildren));
  clip.frameRate = data.fps * BattleConfig.NOW_SPEED;
  clip.once(UIEvent.COMPLETE, () => clip.removeFromParent());
  clip.play(label, 1);
}
