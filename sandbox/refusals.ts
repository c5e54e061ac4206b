/** What the server says no with, as the client's texts tell it. */

export const INVALID_REQUEST = { state: 1101 };
/** He has too little of something. */
export const NOT_ENOUGH = { state: 1102 };
export const ALREADY_CLAIMED = { state: 1105 };
/** A condition is not met: it is not done, not yet or no more to be had. */
export const CONDITION_NOT_MET = { state: 1106 };
