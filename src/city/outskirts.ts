/** What of the phone's map lies beyond its first picture comes in pictures of its own, while the player stands there already. */
export const OUTSKIRTS: Record<string, { x: number; y: number; width: number; height: number }> = {
  zjm_bg_left_jpg: { x: 0, y: 0, width: 112, height: 1920 },
  zjm_bg_right_jpg: { x: 848, y: 0, width: 112, height: 1920 },
  zjm_bg_foot_jpg: { x: 104, y: 1640, width: 752, height: 280 },
};
