// Ids of systems that several modules depend on. `GameUtils.systemCanOpen()` returns whether the player has one.

export const FRIENDS_SYSTEM = 10;
export const LEGION_SYSTEM = 11;
/** Generals' own weapons. */
export const TOOLS_SYSTEM = 35;
export const BOOKS_SYSTEM = 45;
/** Messages to the players of all servers. */
export const HORN_SYSTEM = 56;
/** Stars that generals gain after their awakening. */
export const DEGREES_SYSTEM = 65;
