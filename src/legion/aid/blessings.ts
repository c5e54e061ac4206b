/** A vocation's levels raise its attributes in turn. */
export const ATTRIBUTES = 6;

/** How often an attribute was raised, of those that take turns. */
export const timesRaised = (level: number, index: number): number =>
  Math.floor(level / ATTRIBUTES) + Number(index < level % ATTRIBUTES);
