// Ids of the screens that all modules know. All others belong to their modules.

export const CITY = 20100;
/** The idle battlefield of the campaign, where the player's troops march. */
export const IDLE_BATTLEFIELD = 30200;
/** The screen on which all fights are played. */
export const BATTLE = 10020;
export const TOP_BAR = 20102;
export const BOTTOM_BAR = 20101;
