import type { Answers, Commands, Player, SandboxModule } from '../../../sandbox/answers';
import { grant, type Pairs, pairs } from '../../../sandbox/player';
import { GOAL, recordAction } from '../../../sandbox/progress';
import { CONDITION_NOT_MET } from '../../../sandbox/refusals';
import { activityOf, countPayment, pushChange, serveActivity } from '../../activity/sandbox';
import { pushCommissions } from '../../modes/commissions/sandbox';

/** Product that is sold for money: its data for clients, and what a payment does. */
interface Offer {
  /** Name, and price in yuan. */
  n: string;
  p: number;
  /** Gold that the player gets at once. */
  g?: number;
  /** Bonus of the first purchase and of later ones. */
  fc?: number;
  oc?: number;
  /** Icon. The recharge window lists the products that have one. */
  ic?: string;
  /** Activity that must be running. */
  during?: number;
  /** Whether the player can buy it now. */
  may?: (player: Player) => boolean;
  /** Applies the payment and returns the purchased items. */
  paid: (player: Player) => Pairs;
}

const OFFERS = new Map<string, Offer>();

/** Declares a product. Each id can belong to only one product. */
export function sells(pid: string, offer: Offer): void {
  const other = OFFERS.get(pid);
  if (other) throw new Error(`${pid} is declared twice: for ${other.n} and ${offer.n}`);
  OFFERS.set(pid, offer);
}

/** Pack of an activity that can be bought a limited number of times. */
interface PackSale {
  activity: number;
  /** Name of the field with the number of purchases, and the key of this pack in it. */
  bought: string;
  key: number;
  name: string;
  /** Price in money. */
  p: number;
  reward: string;
  limit: number;
}

const packsBought = (player: Player, { activity, bought, key }: PackSale): number =>
  activityOf(player, activity)?.[bought][key] ?? 0;

/** Sells a pack of an activity for money. Returns the id of the product. */
export function sellPack(pid: string, sale: PackSale): string {
  const { activity, bought, key, name, p, reward, limit } = sale;
  sells(pid, {
    n: name,
    p,
    during: activity,
    may: player => packsBought(player, sale) < limit,
    paid(player) {
      const count = packsBought(player, sale) + 1;
      pushChange(player, activity, ({ [bought]: all }) => ({ [bought]: { ...all, [key]: count } }));
      return pairs(reward);
    },
  });
  return pid;
}

const GOLD = 1;

/** Prices of the gold packs. The gold and the bonus follow from them. */
const GOLD_PACKS = [6, 30, 68, 128, 198, 328, 648, 998, 1998];

const timesBought = ({ record }: Player, pid: string): number => (record.rs as Record<string, number>)[pid] ?? 0;

for (const [index, p] of GOLD_PACKS.entries()) {
  const pid = `r${101 + index}`;
  const g = p * 10;
  const oc = index > 1 ? Math.floor(g / 10) : 0;
  const bonus = (player: Player) => (timesBought(player, pid) ? oc : g);
  const paid = (player: Player) => [{ k: GOLD, v: g + bonus(player) }];
  sells(pid, { n: `${g}元宝`, p, g, fc: g, oc, ic: `cz_img_yuanbao${index + 1}_png`, paid });
}

const isOnSale = ({ during, may }: Offer, player: Player): boolean =>
  (!during || activityOf(player, during)?.actState === 1) && (may?.(player) ?? true);

const productOf = ([pid, { n, p, g = 0, fc = 0, oc = 0, ic = '' }]: [string, Offer]) => ({
  pid,
  ty: Number(Boolean(ic)),
  n,
  p,
  pm: p,
  m: 'CNY',
  c: `sandbox.${pid}`,
  g,
  fc,
  oc,
  ic,
});

/** Delivers an order once, even if the channel confirms it several times or the player is offline. */
export const paid: SandboxModule['paid'] = (player, pid, order) => {
  player.state['orders'] ??= [];
  const delivered: string[] = player.state['orders'];
  const offer = OFFERS.get(pid);
  if (!offer || delivered.includes(order)) return;
  delivered.push(order);
  const ob = offer.paid(player);
  const { record } = player;
  record.rs = { ...record.rs, [pid]: timesBought(player, pid) + 1 };
  // `r` is the total of all payments.
  record.r += offer.p;
  grant(player, ob);
  player.push(2300, { ua: { r: record.r } });
  player.push(2091, { ob, rs: record.rs, pid });
  countPayment(player, offer.p);
  // The payment may have activated a month card, which has privileges there.
  pushCommissions(player);
  recordAction(player, GOAL.PAYMENT);
  recordAction(player, GOAL.RECHARGE, offer.p);
};

export const answers: Answers = {
  ...serveActivity(10_004, () => ({}), {}),
  2092: () => ({ rs: Object.fromEntries([...OFFERS].map(offer => [offer[0], productOf(offer)])) }),
  2093: ({ pid }, player) => {
    const offer = OFFERS.get(String(pid));
    return offer && isOnSale(offer, player) ? { pid: String(pid) } : CONDITION_NOT_MET;
  },
};

export const commands: Commands = {
  paid: {
    help: 'PRODUCT          deliver a paid product, such as r101',
    run(player, pid = '') {
      if (!OFFERS.has(pid)) throw new Error(`for sale: ${[...OFFERS.keys()].join(' ')}`);
      paid(player, pid, `console-${pid}-${Date.now()}`);
    },
  },
};
