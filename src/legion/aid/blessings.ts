/** Number of attributes that a blessing raises: one with each level, in turn. */
export const ATTRIBUTE_COUNT = 6;

/** Returns how often an attribute has been raised at a level. */
export const timesRaised = (level: number, index: number): number =>
  Math.floor(level / ATTRIBUTE_COUNT) + Number(index < level % ATTRIBUTE_COUNT);
