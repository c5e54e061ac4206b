import type { Answers, Commands } from '../../../sandbox/answers';
import { Plan } from '../../../sandbox/plan';
import { klotski_plan, klotski_ver } from './tables';

/** Plan that advances with the player's progress in the expedition puzzle. */
export const expeditionPlan = new Plan('klotskiPlan', {
  name: '历练计划',
  steps: klotski_plan,
  sold: { ...klotski_ver[1], price: 68 },
  pushes: { exp: 5802, plan: 5802 },
  startingRecord: { exp: 190, bget: [1] },
});

export const answers: Answers = {
  5801: (_, player) => expeditionPlan.reply(player),
  5804: ({ id }, player) => expeditionPlan.take(player, id),
};

export const commands: Commands = {
  klotskiplan: {
    help: 'EXP   set the experience of the expedition plan',
    run(player, exp = '600') {
      expeditionPlan.of(player).exp = 0;
      expeditionPlan.gain(player, Number(exp));
    },
  },
};
