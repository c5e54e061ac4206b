import type { Container, Matrix, ViewContainer } from 'pixi.js';

/**
 * Transforms of a figure and its visible PixiJS descendants, and those of them that are pictures. Valid while `version`
 * is the same.
 */
export interface FigureCache {
  version: number;
  transforms: Matrix[];
  pictures: ViewContainer[];
}

/** `globalDisplayStatus` of a PixiJS display that is visible, renderable and not culled. */
const VISIBLE = 7;

/** Increases whenever a figure is added, removed, hidden, or changes its parts. */
let version = 0;

/** Runs before the render group of a crowd is drawn. */
function trackStructure(this: Container): void {
  if (this.renderGroup.structureDidChange) version++;
}

/** Lets `moveFigure` use its shortcut for the figures in this render group. */
export const watchCrowd = (renderGroup: Container): void => {
  renderGroup.onRender = trackStructure;
};

/**
 * Moves a figure and returns its cache. PixiJS would calculate the transform of each part again, although all parts
 * move by the same distance. For a crowd that takes twice as long. This shortcut works only in a watched render group
 * without other pending changes.
 */
export function moveFigure(figure: Container, x: number, y: number, known?: FigureCache): FigureCache | undefined {
  const { parent, parentRenderGroup: renderGroup, position } = figure;
  const isCrowd = renderGroup?.root.onRender === trackStructure && parent !== renderGroup.root;
  if (!isCrowd || figure.didChange || renderGroup.structureDidChange || figure.globalDisplayStatus < VISIBLE) {
    position.set(x, y);
    return known;
  }
  const { a, b, c, d } = parent!.relativeGroupTransform;
  const [dx, dy] = [x - position.x, y - position.y];
  const cache = known?.version === version ? known : cacheOf(figure);
  for (const transform of cache.transforms) {
    transform.tx += dx * a + dy * c;
    transform.ty += dx * b + dy * d;
  }
  // Pictures whose appearance changes too are updated later in this frame.
  for (const picture of cache.pictures) if (!picture.didViewUpdate) renderGroup.updateRenderable(picture);
  // While `didChange` is set, PixiJS stores a new position without calculating the transforms again.
  figure.didChange = true;
  position.set(x, y);
  figure.didChange = false;
  return cache;
}

function cacheOf(figure: Container): FigureCache {
  const cache: FigureCache = { version, transforms: [], pictures: [] };
  const collect = (part: Container) => {
    if (part.globalDisplayStatus < VISIBLE) return;
    cache.transforms.push(part.relativeGroupTransform);
    if ('renderPipeId' in part) cache.pictures.push(part as ViewContainer);
    if (!part.renderGroup) part.children.forEach(collect);
  };
  collect(figure);
  return cache;
}
