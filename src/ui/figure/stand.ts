import { ObjectPool } from '../../core/ObjectPool';
import type { Scope } from '../../core/scope';
import type { Group } from '../../engine';
import { UIUtils } from '../UIUtils';
import { ModelStatus, type ModelUnit } from './ModelUnit';

/** Type of figures that are no generals. */
const TREASURE = 2;

export interface FigureLook {
  status?: number;
  side?: number;
  type?: number;
  scale?: number;
  /** Awakening light. */
  light?: string;
}

const figures = new WeakMap<Group, { unit: ModelUnit; key: string }>();

/** Takes away whoever stands there by then: the first figure may long stand elsewhere. */
function leave(group: Group): void {
  const { unit } = figures.get(group) ?? {};
  figures.delete(group);
  if (unit?.parent === group) unit.removeFromParent();
}

/** Puts a figure into a group, its feet in the middle of the bottom edge. The same figure asked for again just stays. */
export function standFigure(
  scope: Scope,
  group: Group,
  skin: number | string,
  { status = ModelStatus.STILL, side = 2, type = 1, scale = 1, light = '' }: FigureLook = {},
): ModelUnit {
  const key = [skin, status, side, light].join();
  const known = figures.get(group);
  if (known?.key === key && known.unit.parent === group) return known.unit;
  if (known) leave(group);
  else scope.add(() => leave(group));
  const unit = ObjectPool.pop<ModelUnit>('ModelUnit');
  UIUtils.objReset(unit);
  // Rows are drawn while their list is laid out: what a skin states is known by then, nothing else.
  const { explicitWidth, explicitHeight } = group;
  const feet = { x: (explicitWidth || group.width) / 2, y: explicitHeight || group.height };
  Object.assign(unit, { scale, anchorOffsetX: 50, anchorOffsetY: 135, ...feet });
  group.addChild(unit);
  unit.initModel(status, skin, side, '', type, light);
  figures.set(group, { unit, key });
  return unit;
}

/** A state treasure. */
export const standTreasure = (scope: Scope, group: Group, model: number | string, scale = 1): ModelUnit =>
  standFigure(scope, group, model, { type: TREASURE, scale });
