/** Training effects by id of the potential that has grown. */
export const HeroEffect = {
  TRAIN_EFFECT: { 1101: 'jmtx_mc_gxs', 1102: 'jmtx_mc_gxz', 1103: 'jmtx_mc_gxy' } as Record<number, string>,
};
