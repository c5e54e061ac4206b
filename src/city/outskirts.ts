/** The outer parts of the phone's map. They load while the player is already in the city. */
export const OUTSKIRTS: Record<string, { x: number; y: number; width: number; height: number }> = {
  zjm_bg_left_jpg: { x: 0, y: 0, width: 112, height: 1920 },
  zjm_bg_right_jpg: { x: 848, y: 0, width: 112, height: 1920 },
  zjm_bg_foot_jpg: { x: 104, y: 1640, width: 752, height: 280 },
};
