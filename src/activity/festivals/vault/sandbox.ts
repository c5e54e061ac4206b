import { simulate, until, untilMidnight } from '../../../../sandbox/life';
import { grant, isNew } from '../../../../sandbox/player';
import { actionCounters, GOAL, progressByGoal } from '../../../../sandbox/progress';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { DAY_S } from '../../../engine/time';
import { activityOf, onPayment, pushChange, pushProgress, serveActivity } from '../../sandbox';

const ID = 10_088;
/** How many days the vault fills. It opens at midnight. */
const FILL_DAYS = 2;
const vo = { activity: 100, vault: 3000, recharge: { k: 1, v: 10 }, consumption: { k: 10, v: 1 } };

type Vault = Record<string, any>;

const addGold = ({ pr, gn }: Vault, gold: number) => (pr ? {} : { gn: Math.min(vo.vault, Math.floor(gn + gold)) });

onPayment(ID, (vault, price) => addGold(vault, price * vo.recharge.v));
actionCounters.push((player, kind, gold) => {
  if (kind === GOAL.SPENDING) pushProgress(player, ID, vault => addGold(vault, gold / vo.consumption.k));
});
simulate('activity points for the vault', 2000, player => {
  const act = progressByGoal[GOAL.POINTS]!(player);
  const vault = activityOf(player, ID);
  if (vault && vault['act'] !== act) pushChange(player, ID, () => ({ act }));
});

/** To open the vault, type `activity change 10088 pr=1 cg=300 act=100` in the console. */
export const answers = serveActivity(
  ID,
  player => ({
    vo,
    /** Gold in the vault, and whether it pays out. */
    gn: isNew(player) ? 0 : 1280,
    pr: 0,
    day: 1,
    /** Activity points, gold that can be claimed now, and gold in the vault when it opened. */
    act: progressByGoal[GOAL.POINTS]!(player),
    cg: 0,
    ag: 0,
    get cd(): number {
      const { pr, day, until: end } = this as Vault;
      return pr ? until(end, 1000) : (FILL_DAYS - day) * DAY_S + Math.ceil(untilMidnight() / 1000);
    },
  }),
  {
    2259({ pr, act, vo, gn, cg }, _, player) {
      if (!pr || act < vo.activity || cg <= 0) return CONDITION_NOT_MET;
      return { cg: 0, gn: Math.max(0, gn - cg), ob: grant(player, [{ k: 1, v: cg }]) };
    },
  },
  ({ day, pr, gn }) => ({ day: day + 1, ...(!pr && day >= FILL_DAYS && { pr: 1, cg: gn, ag: gn }) }),
);
