import type { Answers } from '../../../../sandbox/answers';
import { grant, pairs, pickRandom, pickWeighted, take } from '../../../../sandbox/player';
import { NOT_ENOUGH } from '../../../../sandbox/refusals';
import { DAY_S } from '../../../engine/time';
import { serveActivity, shuffled } from '../../sandbox';
import { othersWin, randomName, remember } from '../sandbox';

const GOLD = 1;
/** Prices of one purchase, of ten, and of a refresh, in gold. */
const [ONE_PRICE, TEN_PRICE, REFRESH_PRICE] = [100, 900, 20];
/** Item that is bought with each spin, and the share of the price that is added to the pool. */
const [BOUGHT_ITEM, PAYMENT_SHARE] = [30_201, 0.1];

/** Prizes that are shares of the pool. Low weights keep it from running empty. */
const POOL_SHARES: [per: number, weight: number][] = [
  [0.2, 1],
  [0.1, 4],
  [0.05, 15],
  [0.02, 40],
];
/** `ty` is 2 for shares of the pool, and 1 for a number of items. */
const sharePrizes = POOL_SHARES.map(([per, weight]) => ({ id: GOLD, ty: 2, per, weight }));
/** The best eight, which a player can get by refreshing the board, are worth no more than eight spins cost. */
const itemPrizes = pairs('30101:2;30006:5;30103:10;30109:1;30205:30;5:45;2:200000;30201:70;30004:60;1:60;30206:7').map(
  ({ k: id, v: num }) => ({ id, ty: 1, num, weight: 600 }),
);

const newBoard = () =>
  [...sharePrizes.map(prize => ({ ...prize, rate: 1 })), ...shuffled(itemPrizes).slice(0, 8)].map((prize, index) => ({
    num: 0,
    per: 0,
    uid: index + 1,
    ...prize,
  }));

const randomWin = () => ({ n: randomName(), ob: pickRandom(pairs('1:2680;30103:10;30006:5;1:536')) });

othersWin(10_120, ({ rrl }) => {
  const arl = [randomWin()];
  remember(rrl, ...arl);
  return { arl };
});

export const answers: Answers = serveActivity(
  10_120,
  () => ({
    // Prizes on the board, all prizes, and free spins.
    rp: newBoard(),
    pv: [...sharePrizes, ...itemPrizes],
    rl: 1,
    one: { v: ONE_PRICE },
    ten: { v: TEN_PRICE },
    rf: { v: REFRESH_PRICE },
    // Gold in the pool, and the share of each payment that is added to it.
    bo: { v: 26_800 },
    bc: PAYMENT_SHARE,
    g: BOUGHT_ITEM,
    // The activity ends earlier, which also ends the pool.
    cd: 7 * DAY_S,
    rrl: Array.from({ length: 30 }, randomWin),
  }),
  {
    6128({ rp, rl, bo, rrl }, { num }, player) {
      const isFree = num === 1 && rl > 0;
      if (!isFree && !take(player, [{ k: GOLD, v: num === 1 ? ONE_PRICE : TEN_PRICE }])) return NOT_ENOUGH;
      let pool = bo.v + Math.round(num * ONE_PRICE * PAYMENT_SHARE);
      const won = Array.from({ length: num }, () => {
        const slot = pickWeighted<any>(rp);
        const v = slot.num || Math.round(pool * slot.per);
        if (slot.per) pool -= v;
        return { uid: slot.uid, item: { k: slot.id, v } };
      });
      const ob = [...won.map(({ item }) => item), { k: BOUGHT_ITEM, v: num }];
      grant(player, ob);
      const arl = won.slice(-2).map(({ item }) => ({ n: player.record.n, ob: item }));
      remember(rrl, ...arl);
      return { rl: isFree ? rl - 1 : rl, bo: { v: pool }, ob, news: { arl }, tg: won.at(-1)!.uid };
    },
    6129: (_, __, player) => (take(player, [{ k: GOLD, v: REFRESH_PRICE }]) ? { rp: newBoard() } : NOT_ENOUGH),
  },
);
