interface Ring {
  count: number;
  /** Its middle, and how far from it the middles of its places are. */
  centre: readonly [x: number, y: number];
  radius: number;
  /** How wide and high each is. */
  size: number;
}

/** Where places of a ring stand, clockwise from the top. */
export const ring = ({ count, centre: [x, y], radius, size }: Ring): { x: number; y: number }[] =>
  Array.from({ length: count }, (_, index) => {
    const angle = ((index + 0.5) * 2 * Math.PI) / count;
    return {
      x: Math.round(x + radius * Math.sin(angle) - size / 2),
      y: Math.round(y - radius * Math.cos(angle) - size / 2),
    };
  });
