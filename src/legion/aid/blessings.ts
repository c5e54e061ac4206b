/** Number of attributes of a vocation. Its levels raise them in turn. */
export const ATTRIBUTES = 6;

/** Returns how often an attribute has been raised at a level. */
export const timesRaised = (level: number, index: number): number =>
  Math.floor(level / ATTRIBUTES) + Number(index < level % ATTRIBUTES);
