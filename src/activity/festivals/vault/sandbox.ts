import { grant } from '../../../../sandbox/player';
import { host } from '../../sandbox';

const DAY = 86_400;
const NOT_YET = 1106;

/** `activity change 10088 pr=1 cg=300 act=100` on the console opens it. */
export const answers = host(
  10_088,
  () => ({
    vo: { activity: 100, vault: 3000, recharge: { k: 1, v: 10 }, consumption: { k: 10, v: 1 } },
    ...{ gn: 1280, pr: 0, cd: 2 * DAY, act: 60, cg: 0, ag: 1280 },
  }),
  {
    2259({ pr, act, vo, gn, cg }, _, player) {
      if (!pr || act < vo.activity || cg <= 0) return { state: NOT_YET };
      return { cg: 0, gn: Math.max(0, gn - cg), ob: grant(player, [{ k: 1, v: cg }]) };
    },
  },
);
