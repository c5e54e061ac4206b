import { type Display, Group, Image, PushButton, press } from '../../engine';
import { classes } from '../../engine/classes';

interface Decoration {
  remove?: boolean;
  type?: string;
  createParam?: unknown[];
  decorateInfo?: Record<string, unknown>;
  visible?: boolean;
}

const NAME = 'decoration';
const OVER_ALL = { left: 0, right: 0, top: 0, bottom: 0, touchEnabled: false, touchChildren: false };

/** Adds an overlay to a display, or hides or removes it. */
export function decorateDisplay(
  target: Group,
  { remove, type, createParam = [], decorateInfo, visible }: Decoration,
): Display | undefined {
  let holder = target.getChildByName(NAME) as Group | undefined;
  if (remove) {
    holder?.removeChildren();
    return undefined;
  }
  let made: Display | undefined;
  if (type) {
    if (!holder) {
      holder = target.addChild(Object.assign(new Group(), { name: NAME, ...OVER_ALL }));
      if (target instanceof PushButton) press(target);
    }
    holder.visible = true;
    made = classes.create(type, ...createParam);
    if (made) holder.addChild(Object.assign(made, decorateInfo));
  }
  if (visible !== undefined && holder) holder.visible = visible;
  return made;
}

/** Returns a large picture that is stored as nine tiles. */
export function ofTiles(prefix: string, width: number, height: number, ending = 'jpg'): Group {
  const picture = Object.assign(new Group(), { width, height });
  const [across, down] = [Math.round(width / 3), Math.round(height / 3)];
  for (let row = 0; row < 3; row++)
    for (let column = 0; column < 3; column++) {
      const place = { x: across * column, y: down * row };
      picture.addChild(Object.assign(new Image(`${prefix}_${row}_${column}_${ending}`), place));
    }
  return picture;
}
