// Links that several modules use: targets of `JumpUtils.jumpToView`, each declared in the `jumps` of its module. The mock
// server shares them, so this file imports nothing.

/** The idle battlefield, and quick marches, which bring its rewards at once. */
export const BATTLEFIELD_JUMP = 100;
export const SWEEP_JUMP = 102;
export const GENERALS_JUMP = 700;
/** The page where the player dismisses generals. */
export const DISMISSAL_JUMP = 703;
/** The workshop for equipment. */
export const WORKSHOP_JUMP = 800;
/** The hall where players recruit generals. */
export const RECRUITING_JUMP = 900;
/** The window in which players buy gold with money. */
export const RECHARGE_JUMP = 1000;
/** The activity that sells privileges. */
export const PRIVILEGES_JUMP = 1002;
export const TALISMAN_SHOP_JUMP = 1113;
/** The daily sign-in. Tasks that count logins lead there. */
export const SIGN_IN_JUMP = 2200;
export const MONTH_CARDS_JUMP = 2300;
export const DAILY_TASKS_JUMP = 3701;
