/** States of a stage's fort on the main screen, and speeds on the idle battlefield. */
export const IdleConst = {
  UNPASS: 0,
  PASSED: 1,
  CUR: 2,
  /** Pixels per second of the battlefield's time. */
  RoleMoveSpeed: 400,
  BulletSpeed: 700,
} as const;

export type StageState = 0 | 1 | 2;
