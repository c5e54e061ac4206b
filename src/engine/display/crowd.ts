import type { Container, Matrix, ViewContainer } from 'pixi.js';

/** What somebody in a crowd is made of, as far as it is seen: where each part is drawn, and which of them are pictures. */
export interface Parts {
  age: number;
  places: Matrix[];
  pictures: ViewContainer[];
}

const SEEN = 7;

/** Grows whenever somebody comes, goes, hides or changes his parts. */
let age = 0;

/** Runs before a crowd's ground is drawn. */
function watch(this: Container): void {
  if (this.renderGroup.structureDidChange) age++;
}

/** From now on who stands here can be moved by `shift`. */
export const watchCrowd = (ground: Container): void => {
  ground.onRender = watch;
};

/**
 * Moves somebody, and answers what he is made of. PixiJS would work out anew where each of his parts stands, although all of
 * them only move along: that costs a crowd twice as much. Nowhere but on a watched ground is it left out, nor while anything
 * else is to be worked out there.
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
  // Those that change their looks too are drawn anew later in this frame.
  for (const picture of parts.pictures) if (!picture.didViewUpdate) ground.updateRenderable(picture);
  // So PixiJS takes in the place, and does nothing about it.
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
