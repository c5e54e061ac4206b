import type { Answers, Player } from '../../../../sandbox/answers';
import { grant, isNew, pairs, pickWeighted, take } from '../../../../sandbox/player';
import { NOT_ENOUGH } from '../../../../sandbox/refusals';
import { giveOnce, serveActivity } from '../../sandbox';

const TOKEN = 30_102;
const TWICE = 2;
const REWARDS: Record<number, string> = { 10: '1:100', 30: '30006:6', 50: '30101:16', 100: '1:1000' };

/** Item, weight, and how many times it can be won. The first eight are shown on the turntable. */
const PRIZES: [pair: string, weight: number, limit: number][] = [
  ['1:2000', 1, TWICE],
  ['5:660', 4, -1],
  ['60013:1', 2, TWICE],
  ['30109:3', 8, -1],
  ['1:500', 5, 5],
  ['30006:18', 12, -1],
  ['70001:1', 1, 1],
  ['30101:8', 15, -1],
  ['2:500000', 30, -1],
  ['30201:300', 30, -1],
  ['30103:12', 25, -1],
  ['1:200', 20, -1],
];

const temp = {
  // Token, rewards by the number of draws, keys of the shown prizes, and all prizes.
  xh: String(TOKEN),
  r: Object.entries(REWARDS)
    .map(([draws, pair]) => `${draws},${pair}`)
    .join(';'),
  jp: PRIZES.slice(0, 8)
    .map((_, index) => `${index + 1},1`)
    .join(';'),
  jc: PRIZES.map((prize, index) => [index + 1, ...prize].join()).join(';'),
};

/** Returns a random prize by weight, among those that can still be won. */
function drawn(won: Record<string, number>): string {
  const left = PRIZES.map(([, weight, limit], index) => {
    const key = String(index + 1);
    return { key, weight: limit === -1 || (won[key] ?? 0) < limit ? weight : 0 };
  });
  return pickWeighted(left).key;
}

const start = (player: Player) => ({
  temp,
  // Numbers of draws whose rewards have been claimed, red dot, number of draws made, and how often each prize was won.
  gr: [],
  r: 1,
  ...(isNew(player) ? { ln: 0, en: {} } : { ln: 28, en: { 1: TWICE } }),
});

export const answers: Answers = serveActivity(10_112, start, {
  6114({ ln, en }, { num }, player) {
    if (!take(player, [{ k: TOKEN, v: num }])) return NOT_ENOUGH;
    const won: Record<string, number> = { ...en };
    const keys = Array.from({ length: num }, () => {
      const key = drawn(won);
      won[key] = (won[key] ?? 0) + 1;
      return key;
    });
    return { ln: ln + num, en: won, cn: num, ob: keys.flatMap(key => grant(player, pairs(PRIZES[+key - 1]![0]))) };
  },
  6115: (activity, { target }, player) =>
    giveOnce(activity, 'gr', target, activity['ln'] >= target && pairs(REWARDS[target]!), player),
  6127: () => ({ r: 0 }),
});
