/** Switches of the channels that several of the player's windows ask for. */

/** The game takes complaints itself; off, the channel does. */
export const FEEDBACK_HERE = 10039;
/** The game has its own contact page; off, the channel talks with its players. */
export const CONTACT_HERE = 10008;
