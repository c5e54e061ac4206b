/** How a stage stands in its chapter's row. */
export const IdleConst = {
  UNPASS: 0,
  PASSED: 1,
  CUR: 2,
  /** Pixels a second of the field's time. */
  RoleMoveSpeed: 400,
  BulletSpeed: 700,
} as const;

export type StageState = 0 | 1 | 2;
