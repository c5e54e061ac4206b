import { heroNamed } from '../../../../resource/config/heroes';
import { demonstrationFight } from '../../../../sandbox/fight/preparedFights';
import { simulate } from '../../../../sandbox/life';
import { grant, isNew, pairs } from '../../../../sandbox/player';
import { GOAL, progressByGoal } from '../../../../sandbox/progress';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { activityOf, pushChange, serveActivity } from '../../sandbox';

const ID = 10_017;
const ALL = -1;
const LAST = 3;

/** Kind of each target, its value, and the link to where it is reached. */
const TARGETS = [
  [GOAL.GENERALS, 10, 900],
  [GOAL.FIVE_STARS, 1, 700],
  [GOAL.CLEARED, 30, 100],
] as const;
const GENERAL = heroNamed('曹操').id;
const vo = {
  show: pairs(`${GENERAL}:1;30207:5;30203:2;1:1000`),
  task: { 1: 1, 2: 1, 3: 1 },
  linked: TARGETS.map(([, , link]) => link),
};
const TARGET_REWARD = pairs('30207:10;1:500');

simulate('three targets', 2000, player => {
  const before: number[] = activityOf(player, ID)?.['t'] ?? [];
  const more = TARGETS.flatMap(([kind, value], index) =>
    !before.includes(index + 1) && progressByGoal[kind]!(player) >= value ? [index + 1] : [],
  );
  if (more.length) pushChange(player, ID, () => ({ t: [...before, ...more] }));
});

// Reached targets, those whose own reward has been claimed, and whether the common reward has been claimed.
export const answers = serveActivity(ID, player => ({ t: isNew(player) ? [] : [1, 2, 3], gift: [], tf: 0, vo }), {
  2133({ t, tf, gift }, { target }, player) {
    if (target === ALL) return t.length < LAST || tf ? CONDITION_NOT_MET : { tf: 1, ob: grant(player, vo.show) };
    if (!t.includes(target) || gift.includes(target)) return CONDITION_NOT_MET;
    return { gift: [...gift, target], ob: grant(player, TARGET_REWARD) };
  },
  2144: (_, __, player) => ({ fr: demonstrationFight(player, GENERAL) }),
});
