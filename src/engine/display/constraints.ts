/** How a parent's layout places an object; what is set to NaN goes back to what stands here. */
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

/** Shared by all objects that ask for nothing; never written. */
export const UNCONSTRAINED: Readonly<Constraints> = Object.freeze(new Constraints());
