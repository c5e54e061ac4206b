import { toastNotOpen } from '../../common/activity/ActivityUtil';
import { Plan } from '../../common/plan/Plan';
import { App } from '../../core/App';
import { timeLeft } from '../../core/fields';
import { GameData } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { Mode } from '../shared/define';

const PUZZLE_SYSTEM = 49;
export const PLAN_WINDOW = 46400;
const BUY = 46401;

const open = (view: number): unknown => {
  if (!GameUtils.systemCanOpen(PUZZLE_SYSTEM)) return undefined;
  if (klotskiPlan.runs) return App.ViewMgr.open(view);
  return toastNotOpen();
};

/** Closes the windows of a plan that has ended, so that it can no longer be bought. */
function endSale(): void {
  if (!klotskiPlan.runs) for (const view of [PLAN_WINDOW, BUY]) App.ViewMgr.close(view);
}

/** Record and requests of `klotskiPlan`: additional rewards for progress in the expedition puzzle. */
export const klotskiPlanMode = new Mode({
  field: 'klotskPlaneData',
  data: {
    exp: 0,
    /** The plan runs if `ef` is set and `open` is not 0. */
    ef: 0,
    open: 1,
    /** 1 if the player has bought the paid track. */
    spe: 0,
    /** Version of the plan, which determines the product. */
    ver: 1,
    /** Claimed steps of the free track and of the paid one. */
    bget: [] as number[],
    sget: [] as number[],
    /** Time until the plan ends. */
    cd: timeLeft('ms', { onEnd: () => App.ViewMgr.close(BUY) }),
  },
  load: 5801,
  // Claims the reward of a step.
  requests: { getPlaneRe: { type: 5804, body: (id: number) => ({ id }), lock: 'eachTap', silent: true } },
  pushes: { 5802: { ifRefused: 'apply', then: endSale }, 5803: { ifRefused: 'apply', then: endSale } },
  red: () => klotskiPlan.red,
  jumps: { 5002: () => open(PLAN_WINDOW), 5003: () => open(BUY) },
});

export const klotskiPlan: Plan = new Plan({
  steps: () => GameData.config['klotski_plan'],
  versions: () => GameData.config['klotski_ver'],
  now: () => klotskiPlanMode.data,
  left: () => klotskiPlanMode.data.cd,
  changed: klotskiPlanMode.changed,
  claim: step => klotskiPlanMode.proxy.getPlaneRe(step),
  purchaseView: BUY,
  texts: {
    title: 12504,
    help: [12505, 12506],
    note: 12501,
    exp: 12509,
    step: 12513,
    great: 12503,
    claimAll: 12502,
    buy: 12507,
    bought: 12508,
    states: [12510, 12511, 12512],
    ask: 12514,
    sale: [12515, 12516, 12519],
  },
});
