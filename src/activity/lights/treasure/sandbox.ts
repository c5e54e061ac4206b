import { numbered } from '../../../../resource/config/_rows';
import type { Answers } from '../../../../sandbox/answers';
import { now, until } from '../../../../sandbox/life';
import { grant, isNew, pairs, pickRandom, pickWeighted, take } from '../../../../sandbox/player';
import { NOT_ENOUGH } from '../../../../sandbox/refusals';
import { HOUR_MS } from '../../../engine/time';
import { changeLater, giveOnce, serveActivity, shuffled } from '../../sandbox';
import { othersWin, randomName, remember } from '../sandbox';
import { treasure_init as init, treasure_ordinary, treasure_precious } from './tables';

/** How many spins the second button makes at once. */
const MANY = 10;
const FREE_REFRESH_MS = 2 * HOUR_MS;

/** Both pools. `p` is the prefix of the pool's fields in the record. */
const POOLS = {
  1: { rows: treasure_ordinary, key: 'ordinary', p: 'o' },
  2: { rows: treasure_precious, key: 'precious', p: 'p' },
} as const;
type Type = keyof typeof POOLS;

/** Returns a shuffled board without one of the pairs of prizes that `tables.ts` explains. */
const board = (type: Type): Record<number, number> => {
  const ids = Object.keys(POOLS[type].rows).map(Number);
  ids.splice(2 * Math.floor((Math.random() * ids.length) / 2), 2);
  return numbered(shuffled(ids));
};

const randomFind = (type: Type) => ({
  name: randomName(),
  id: pairs(pickRandom(Object.values(POOLS[type].rows)).reward)[0]!.k,
});
const records = (type: Type) => Array.from({ length: 12 }, () => randomFind(type));

/** Records a prize, and returns the change to push to all players. */
function addRecord(activity: { [field: string]: any }, type: Type, found: ReturnType<typeof randomFind>): object {
  const { p } = POOLS[type];
  remember(activity[`${p}r`], found);
  return { [`c${p}`]: [found] };
}

othersWin(10_007, activity => {
  const type = pickRandom<Type>([1, 2]);
  return addRecord(activity, type, randomFind(type));
});

/** Returns the items of the entry that begins with `number`, from a text such as "1,10:20;2,30102:1". */
const entry = (text: string, number: number) =>
  pairs(
    text
      .split(';')
      .find(part => part.startsWith(`${number},`))
      ?.split(',')[1] ?? '',
  );

export const answers: Answers = serveActivity(
  10_007,
  player => {
    const nextFreeAt = now() + FREE_REFRESH_MS / 4;
    return {
      oPool: board(1),
      pPool: board(2),
      oTurn: {},
      pTurn: {},
      oReware: [],
      pReware: [],
      ...(isNew(player) ? { oLuck: 0, pLuck: 0 } : { oLuck: 26, pLuck: 12 }),
      ocd: 0,
      or: records(1),
      pr: records(2),
      get pcd() {
        return until(nextFreeAt, 1000);
      },
    };
  },
  {
    5301: () => ({}),
    5302(activity, { type }, player) {
      const { p } = POOLS[type];
      const isFree = !activity[`${p}cd`];
      if (!isFree && !take(player, pairs(init.price.value))) return NOT_ENOUGH;
      const nextFree = { field: `${p}cd`, unit: 1000, ms: FREE_REFRESH_MS };
      return { [`${p}Pool`]: board(type), ...(isFree && changeLater(player, activity, nextFree)) };
    },
    5303(activity, { type: spin }, player) {
      // `spin` is 1 or 2 for one spin in the pool of that number, and 3 or 4 for `MANY`.
      const type = (((spin - 1) % 2) + 1) as Type;
      const { p, key, rows } = POOLS[type];
      const count = spin > 2 ? MANY : 1;
      if (!take(player, entry(count > 1 ? init.continuation.value : init.expend.value, type))) return NOT_ENOUGH;
      const won: Record<number, number> = { ...activity[`${p}Turn`] };
      const slots = Object.entries<number>(activity[`${p}Pool`]).map(([slot, id]) => ({ slot: Number(slot), id }));
      const hits = Array.from({ length: count }, () => {
        const left = slots.map(slot => {
          const { weight, time } = rows[slot.id]!;
          return { ...slot, weight: time === -1 || (won[slot.id] ?? 0) < time ? weight : 0 };
        });
        const hit = pickWeighted(left);
        won[hit.id] = (won[hit.id] ?? 0) + 1;
        return hit;
      });
      const gains = hits.flatMap(({ id }) => pairs(rows[id]!.reward));
      const ob = [...gains, ...pairs(init[`${key}Score`].value).map(({ k, v }) => ({ k, v: v * count }))];
      const news = addRecord(activity, type, { name: player.record.n, id: gains.at(-1)!.k });
      const changed = { [`${p}Turn`]: won, [`${p}Luck`]: activity[`${p}Luck`] + count };
      return { ...changed, news, slot: hits.at(-1)!.slot, ob: grant(player, ob) };
    },
    5304(activity, { type, target }, player) {
      const { p, key } = POOLS[type];
      const earned = activity[`${p}Luck`] >= target && entry(init[`${key}Award`].value, target);
      return giveOnce(activity, `${p}Reware`, target, earned, player);
    },
  },
);
