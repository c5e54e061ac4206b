import type { Container, Matrix, ViewContainer } from 'pixi.js';

/** The visible parts of a moving figure: the transform of each part, and the parts that are pictures. */
export interface Parts {
  age: number;
  places: Matrix[];
  pictures: ViewContainer[];
}

const SEEN = 7;

/** Increases whenever a figure is added, removed, hidden, or changes its parts. */
let age = 0;

/** Runs before the render group of a crowd is drawn. */
function watch(this: Container): void {
  if (this.renderGroup.structureDidChange) age++;
}

/** Lets `shift` move the figures in this render group. */
export const watchCrowd = (ground: Container): void => {
  ground.onRender = watch;
};

/**
 * Moves a figure and returns its parts. PixiJS would calculate the transform of each part again, although all parts
 * move by the same distance. For a crowd that takes twice as long. This shortcut works only in a watched render group
 * without other pending changes.
 */
export function shift(one: Container, x: number, y: number, known?: Parts): Parts | undefined {
  const { parent, parentRenderGroup: ground, position } = one;
  const isCrowd = ground?.root.onRender === watch && parent !== ground.root;
  if (!isCrowd || one.didChange || ground.structureDidChange || one.globalDisplayStatus < SEEN) {
    position.set(x, y);
    return known;
  }
  const { a, b, c, d } = parent!.relativeGroupTransform;
  const [right, down] = [x - position.x, y - position.y];
  const parts = known?.age === age ? known : partsOf(one);
  for (const place of parts.places) {
    place.tx += right * a + down * c;
    place.ty += right * b + down * d;
  }
  // Pictures whose appearance changes too are updated later in this frame.
  for (const picture of parts.pictures) if (!picture.didViewUpdate) ground.updateRenderable(picture);
  // PixiJS ignores a new position while `didChange` is already set.
  one.didChange = true;
  position.set(x, y);
  one.didChange = false;
  return parts;
}

function partsOf(one: Container): Parts {
  const parts: Parts = { age, places: [], pictures: [] };
  const take = (part: Container) => {
    if (part.globalDisplayStatus < SEEN) return;
    parts.places.push(part.relativeGroupTransform);
    if ('renderPipeId' in part) parts.pictures.push(part as ViewContainer);
    if (!part.renderGroup) part.children.forEach(take);
  };
  take(one);
  return parts;
}
