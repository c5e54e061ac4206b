import { type Display, Group, Image, PushButton, setPressEffect } from '../../engine';
import { classes } from '../../engine/classes';

interface Decoration {
  /** Whether to remove all decorations. */
  remove?: boolean;
  /** Name of the class of a decoration to add, arguments of its constructor, and properties to set. */
  type?: string;
  createParam?: unknown[];
  decorateInfo?: Record<string, unknown>;
  visible?: boolean;
}

const NAME = 'decoration';
const COVERING = { left: 0, right: 0, top: 0, bottom: 0, touchEnabled: false, touchChildren: false };

/** Adds a decoration above a display, or hides or removes all of them. Returns the new decoration. */
export function decorateDisplay(
  target: Group,
  { remove, type, createParam = [], decorateInfo, visible }: Decoration,
): Display | undefined {
  let overlay = target.getChildByName(NAME) as Group | undefined;
  if (remove) {
    overlay?.removeChildren();
    return undefined;
  }
  let created: Display | undefined;
  if (type) {
    if (!overlay) {
      overlay = target.addChild(Object.assign(new Group(), { name: NAME, ...COVERING }));
      if (target instanceof PushButton) setPressEffect(target);
    }
    overlay.visible = true;
    created = classes.create(type, ...createParam);
    if (created) overlay.addChild(Object.assign(created, decorateInfo));
  }
  if (visible !== undefined && overlay) overlay.visible = visible;
  return created;
}

/** Returns a large picture that is stored as nine tiles. */
export function tiledPicture(prefix: string, width: number, height: number, ending = 'jpg'): Group {
  const picture = Object.assign(new Group(), { width, height });
  const [across, down] = [Math.round(width / 3), Math.round(height / 3)];
  for (let row = 0; row < 3; row++)
    for (let column = 0; column < 3; column++) {
      const position = { x: across * column, y: down * row };
      picture.addChild(Object.assign(new Image(`${prefix}_${row}_${column}_${ending}`), position));
    }
  return picture;
}
