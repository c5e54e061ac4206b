/** Where the player is: these screens everybody knows by their numbers. All others are known to their modules. */

export const CITY = 20100;
/** The road of the campaign, where his troops march. */
export const FIELD = 30200;
export const BATTLE = 10020;
export const TOP_BAR = 20102;
export const BOTTOM_BAR = 20101;
