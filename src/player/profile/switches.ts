/** Switches of the channels that several windows of the player use. */

/** On: the game has a feedback form. Off: the channel has its own. */
export const FEEDBACK_HERE = 10039;
/** On: the game's contact page and feedback form open. Off: the channel's customer service opens instead. */
export const CONTACT_HERE = 10008;
