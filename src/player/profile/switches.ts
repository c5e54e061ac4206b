/** Switches of the channels that several windows of the player use. */

/** On: the game has a feedback form. Off: the channel has its own. */
export const FEEDBACK_HERE = 10039;
/** On: the game has a contact page. Off: the channel answers its players. */
export const CONTACT_HERE = 10008;
