// Ids of the screens that all modules know. All others belong to their modules.

export const CITY = 20100;
/** The idle battlefield of the campaign, where the player's troops march. */
export const IDLE_BATTLEFIELD = 30200;
/** The screen on which all fights are played. */
export const BATTLE = 10020;
export const TOP_BAR = 20102;
export const BOTTOM_BAR = 20101;
/** The editors of a line-up before a fight: the usual one, and those of the maze, the puzzle and single generals. */
export const FIGHT_EDITORS = [10024, 10027, 10028, 10029] as const;
/** All screens that edit a line-up. They cover the scene. The last one edits the saved line-ups. */
export const LINE_UP_EDITORS = [...FIGHT_EDITORS, 10022] as const;
