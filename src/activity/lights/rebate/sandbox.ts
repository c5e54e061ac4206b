import type { Answers } from '../../../../sandbox/answers';
import { grant, isNew, pairs, pickRandom } from '../../../../sandbox/player';
import { CONDITION_NOT_MET } from '../../../../sandbox/refusals';
import { giveOnce, onPayment, serveActivity, unclaimedRewards, unclaimedUpTo } from '../../sandbox';
import { othersWin, randomName, remember } from '../sandbox';
import { activity_base } from './tables';

/** How much gold must be recharged for a spin, and the gold for one yuan. */
const GOLD_PER_SPIN = 648;
const GOLD_PER_YUAN = 10;
const PRIZES = pairs(
  '1:3000;2:50000;30101:5;30006:6;60013:1;30201:20;5:45;30102:4;30109:2;1:100;30004:10;70001:1;2:200000;30006:12',
);
const SCORES: Record<number, string> = {
  10: '1:100',
  30: '30006:6',
  60: '30101:8',
  100: '1:500',
  160: '30101:24',
  240: '60013:1',
  350: '1:2000',
  500: '70002:1',
};

const SCORE_REWARDS = Object.fromEntries(Object.entries(SCORES).map(([score, reward]) => [score, pairs(reward)]));

/** Returns a line about another player's prize. It is shown for `cd` seconds. */
const newsLine = (cd: number) => {
  const { k, v } = pickRandom(PRIZES);
  return { name: randomName(), itemId: k, num: v, cd };
};

othersWin(10_070, ({ cr }) => {
  const cv = [newsLine(900)];
  remember(cr, ...cv);
  return { cv };
});

/** Recharging `GOLD_PER_SPIN` gold gives a spin. Any rest counts towards the next one. */
onPayment(10_070, ({ rt, rest = 0 }, price) => {
  const gold = rest + price * GOLD_PER_YUAN;
  return { rt: rt + Math.floor(gold / GOLD_PER_SPIN), rest: gold % GOLD_PER_SPIN };
});

/** The remaining spins are made for the player. */
unclaimedRewards(10_070, activity_base, ({ rt, s, ar }) => [
  ...Array.from({ length: rt }, () => pickRandom(PRIZES)),
  ...unclaimedUpTo(s, SCORE_REWARDS, ar),
]);

export const answers: Answers = serveActivity(
  10_070,
  player => ({
    // Available spins, score, and the scores whose rewards have been claimed.
    ...(isNew(player) ? { rt: 0, s: 0, ar: [] } : { rt: 13, s: 34, ar: [10] }),
    // Gold for a spin, number of visible lines about prizes, and seconds between two of them.
    um: GOLD_PER_SPIN,
    m: 20,
    v: 5,
    rVo: PRIZES.map((reward, index) => ({ slot: index + 1, reward })),
    sVo: Object.fromEntries(Object.entries(SCORE_REWARDS).map(([score, [first]]) => [score, first])),
    cr: Array.from({ length: 8 }, (_, index) => newsLine(600 + 60 * index)),
  }),
  {
    2226({ rt, s }, { num }, player) {
      if (rt < num) return CONDITION_NOT_MET;
      const slots = Array.from({ length: num }, () => 1 + Math.floor(Math.random() * PRIZES.length));
      const ob = grant(
        player,
        slots.map(slot => PRIZES[slot - 1]!),
      );
      const { k, v } = ob.at(-1)!;
      const cv = [{ name: player.record.n, itemId: k, num: v, cd: 900 }, newsLine(900), newsLine(900)];
      return { rt: rt - num, s: s + 5 * num, slot: slots.at(-1)!, ob, news: { cv } };
    },
    2227: (activity, { score }, player) =>
      giveOnce(activity, 'ar', score, activity['s'] >= score && SCORE_REWARDS[score]!, player),
  },
);
