import type { Scope } from '../core/scope';
import type { Group } from '../engine';
import { type FigureLook, standFigure } from '../ui/figure/stand';
import { AvatarConfig } from './AvatarConfig';

/** Shows another player by the figure that he has chosen; where there is nobody the group hides. Answers whether he stands there. */
export function standPlayer(
  scope: Scope,
  group: Group,
  figure: number | undefined,
  { shadow = true, ...look }: FigureLook & { shadow?: boolean } = {},
): boolean {
  const model = AvatarConfig.show[figure ?? 0]?.model;
  group.visible = Boolean(model);
  if (model) standFigure(scope, group, model, look).shadow.visible = shadow;
  return group.visible;
}
