interface Ring {
  count: number;
  /** Centre of the ring, and its distance to the centres of the slots. */
  centre: readonly [x: number, y: number];
  radius: number;
  /** Width and height of a slot. */
  size: number;
}

/** Returns the positions of a ring's slots, clockwise from the top. */
export const ring = ({ count, centre: [x, y], radius, size }: Ring): { x: number; y: number }[] =>
  Array.from({ length: count }, (_, index) => {
    const angle = ((index + 0.5) * 2 * Math.PI) / count;
    return {
      x: Math.round(x + radius * Math.sin(angle) - size / 2),
      y: Math.round(y - radius * Math.cos(angle) - size / 2),
    };
  });
