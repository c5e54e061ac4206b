import { ObjectPool } from '../../core/ObjectPool';
import type { Scope } from '../../core/scope';
import type { Group } from '../../engine';
import { UIUtils } from '../UIUtils';
import { ModelStatus, type ModelUnit } from './ModelUnit';

/** Type of figures that are state treasures, not generals. */
const TREASURE = 2;

export interface FigureLook {
  status?: number;
  side?: number;
  type?: number;
  scale?: number;
  /** Name of the glow for awakened generals. */
  light?: string;
}

const figures = new WeakMap<Group, { unit: ModelUnit; key: string }>();

/** Removes the group's figure, unless it has left already: figures are pooled, so another group may use it by now. */
function removeFigure(group: Group): void {
  const { unit } = figures.get(group) ?? {};
  figures.delete(group);
  if (unit?.parent === group) unit.removeFromParent();
}

/** Shows a figure in a group, with its feet in the middle of the bottom edge. If it is there already, it stays. */
export function standFigure(
  scope: Scope,
  group: Group,
  skinId: number | string,
  { status = ModelStatus.STILL, side = 2, type = 1, scale = 1, light = '' }: FigureLook = {},
): ModelUnit {
  const key = [skinId, status, side, light].join();
  const known = figures.get(group);
  if (known?.key === key && known.unit.parent === group) return known.unit;
  if (known) removeFigure(group);
  else scope.onEnd(() => removeFigure(group));
  const unit = ObjectPool.pop<ModelUnit>('ModelUnit');
  UIUtils.objReset(unit);
  // Rows are drawn during the layout pass. At that time only sizes set by the skin are known.
  const { explicitWidth, explicitHeight } = group;
  const feet = { x: (explicitWidth || group.width) / 2, y: explicitHeight || group.height };
  Object.assign(unit, { scale, anchorOffsetX: 50, anchorOffsetY: 135, ...feet });
  group.addChild(unit);
  unit.initModel(status, skinId, side, '', type, light);
  figures.set(group, { unit, key });
  return unit;
}

/** Shows a state treasure in a group. */
export const standTreasure = (scope: Scope, group: Group, skinId: number | string, scale = 1): ModelUnit =>
  standFigure(scope, group, skinId, { type: TREASURE, scale });
