/** How the layout of the parent places an object. A value set to NaN returns to its default here. */
export class Constraints {
  left = NaN;
  right = NaN;
  top = NaN;
  bottom = NaN;
  horizontalCenter = NaN;
  verticalCenter = NaN;
  percentWidth = NaN;
  percentHeight = NaN;
  minWidth = 0;
  maxWidth = Number.POSITIVE_INFINITY;
  minHeight = 0;
  maxHeight = Number.POSITIVE_INFINITY;
}

/** Shared by all objects without constraints. Never written. */
export const UNCONSTRAINED: Readonly<Constraints> = Object.freeze(new Constraints());
