import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { phases } from '../../../sandbox/life';
import { collect, PERIOD, startPlan, takeSteps } from '../../../sandbox/plan';
import { isNew, pairs } from '../../../sandbox/player';
import { sells } from '../../account/recharge/sandbox';
import type { PlanRecord } from '../../common/plan/Plan';
import { mailLetter } from '../../social/mail/sandbox';
import { klotski_plan, klotski_ver } from './tables';

const planOf = (player: Player): PlanRecord =>
  (player.state['klotskiPlan'] ??= startPlan(isNew(player) ? {} : { exp: 190, bget: [1] }));

/** Another one follows. What was reached by then, and not taken, comes by mail. */
const season = phases('klotskiPlan', { running: PERIOD / 1000 }, player => {
  const left = collect(planOf(player), klotski_plan);
  if (left.length) mailLetter(player, '远征计划奖励', '本期远征计划已结束，主公尚有奖励未领取，特此送达。', left);
  player.state['klotskiPlan'] = startPlan({});
  player.push(5802, told(player));
});

const told = (player: Player): object => ({ ...planOf(player), cd: season.left(player) });

/** Climbing brings it on. */
export function gainOnPlan(player: Player, exp: number): void {
  const plan = planOf(player);
  plan.exp += exp;
  player.push(5802, { exp: plan.exp });
}

sells(klotski_ver[1].pid, {
  ...{ n: '远征计划', p: 68 },
  may: player => !planOf(player).spe,
  paid(player) {
    planOf(player).spe = 1;
    player.push(5802, { spe: 1 });
    return pairs(klotski_ver[1].show);
  },
});

export const answers: Answers = {
  5801: (_, player) => told(player),
  5804: ({ id }, player) => takeSteps(player, planOf(player), klotski_plan, id),
};

export const commands: Commands = {
  klotskiplan: {
    help: 'EXP   brings the plan of the expedition puzzle as far',
    run(player, exp = '600') {
      planOf(player).exp = Number(exp);
      player.push(5802, { exp: Number(exp) });
    },
  },
};
