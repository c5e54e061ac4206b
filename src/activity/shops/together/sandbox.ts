import { priceOf } from '../../../../resource/config/_worth';
import type { Player } from '../../../../sandbox/answers';
import { now, simulate, until } from '../../../../sandbox/life';
import { grant, isNew, pairs, take } from '../../../../sandbox/player';
import { NOT_ENOUGH } from '../../../../sandbox/refusals';
import { type Person, people } from '../../../../sandbox/world';
import { MINUTE_MS } from '../../../engine/time';
import { activityOf, pushChange, serveActivity } from '../../sandbox';
import { RULES } from './tables';

const ID = 10_063;
/** How long a group waits for members, and the interval at which other players act, in ms. */
const [GROUP_MS, ACTION_INTERVAL_MS] = [20 * MINUTE_MS, 40_000];
/** How many groups are open at once, and how many closed ones stay in the list. */
const [OPEN_GROUPS, CLOSED_GROUPS] = [9, 12];
const GOLD = 1;
const [FULL, NO_MORE, NOT_NOW, BOUGHT] = [1791, 1792, 1793, 1795].map(state => ({ state }));
const [OVER, RUNNING, AHEAD] = [1, 2, 3];

/** Names of the stages, one for each day. */
const STAGES = ['第一日', '第二日', '第三日'];
const GOODS = ['30102:7', '30101:20', '30103:15', '5:500', '6:4', '2:1000000'];

const goodsOf = (stage: number) =>
  GOODS.map((item, index) => {
    const discount = 9 - ((index + stage) % 3);
    const orgPrice = priceOf(item);
    return {
      id: stage * 100 + index,
      item: pairs(item)[0]!,
      discount,
      orgPrice,
      curPrice: Math.round((orgPrice * discount) / 10),
    };
  });

const stagesAt = (running: number) =>
  STAGES.map((time, index) => ({
    id: index + 1,
    stage: index + 1,
    time,
    goodsList: goodsOf(index + 1),
    t: index < running ? OVER : index === running ? RUNNING : AHEAD,
  }));

type Goods = ReturnType<typeof goodsOf>[0];

const memberOf = ({ id, name, head, frame }: Pick<Person, 'id' | 'name' | 'head' | 'frame'>) => ({
  aid: id,
  name,
  icon: head,
  hb: frame,
  isCap: false,
});
const ownMember = ({ record: { id, n: name, so } }: Player) => memberOf({ id, name, head: so[1]!, frame: so[2]! });

function groupOf(orderId: number, { id: gid, ...goods }: Goods, captain: ReturnType<typeof memberOf>, begun = now()) {
  const ends = begun + GROUP_MS;
  return {
    orderId,
    gid,
    ...goods,
    joins: [{ ...captain, isCap: true }],
    start: begun,
    isFinish: false,
    /** Getter, so that each message contains the current remaining time. */
    get cd() {
      return Math.round(until(ends) / 1000);
    },
  };
}

type Group = ReturnType<typeof groupOf>;

interface SaleState {
  /** Stages of the sale, all groups, and the player's own ones: `state` is 0 while open, 1 if bought, 2 if failed. */
  cf: ReturnType<typeof stagesAt>;
  ol: Group[];
  rl: { recordId: number; orderVo: Group; state: number }[];
  /** How many groups the player has created, and joined. */
  oc: number;
  jc: number;
}

const running = ({ cf }: SaleState): Goods[] => cf.find(({ t }) => t === RUNNING)?.goodsList ?? [];
const nextId = ({ ol, rl }: SaleState): number =>
  1 + Math.max(0, ...ol.map(({ orderId }) => orderId), ...rl.map(({ orderVo }) => orderVo.orderId));
const isIn = ({ joins }: Group, { record }: Player): boolean => joins.some(({ aid }) => aid === record.id);

function start(player: Player): SaleState {
  const sale: SaleState = { cf: stagesAt(1), ol: [], rl: [], oc: 0, jc: 0 };
  const goods = running(sale);
  for (let at = 0; at < OPEN_GROUPS - 2; at++) {
    const group = groupOf(at + 1, goods[(at * 2) % goods.length]!, memberOf(people[at * 3]!), now() - at * MINUTE_MS);
    if (at % 2) group.joins.push(memberOf(people[at * 3 + 1]!));
    sale.ol.push(group);
  }
  if (isNew(player)) return sale;
  const past = groupOf(99, goodsOf(1)[0]!, memberOf(people[5]!));
  past.joins.push(ownMember(player), memberOf(people[6]!));
  sale.rl.push({ recordId: 99, orderVo: Object.assign(past, { isFinish: true }), state: 1 });
  return sale;
}

/**
 * Completes the purchase of a full group. The player pays the final price, or gets nothing if there is too little gold.
 */
function settle(player: Player, sale: SaleState, group: Group): object {
  group.isFinish = true;
  const record = sale.rl.find(({ orderVo }) => orderVo === group);
  if (!record) return {};
  const discount = group.discount - (group.joins.length - 1) * RULES.step - RULES.full;
  const paid = take(player, [{ k: GOLD, v: Math.round((group.orgPrice * discount) / 10) }]);
  record.state = paid ? 1 : 2;
  return paid ? { ob: grant(player, [group.item]) } : {};
}

const settleIfFull = (player: Player, sale: SaleState, group: Group): object =>
  group.joins.length >= RULES.team ? settle(player, sale, group) : {};

function addRecord(sale: SaleState, group: Group) {
  const re = { recordId: group.orderId, orderVo: group, state: 0 };
  sale.rl.push(re);
  return re;
}

export const answers = serveActivity(
  ID,
  start,
  {
    2216(activity, { gid }, player) {
      const sale = activity as unknown as SaleState;
      const goods = running(sale).find(({ id }) => id === gid);
      if (!goods) return NOT_NOW;
      if (sale.oc >= RULES.open) return NO_MORE;
      const or = groupOf(nextId(sale), goods, ownMember(player));
      sale.ol.push(or);
      return { oc: sale.oc + 1, news: { or, re: addRecord(sale, or) } };
    },
    2217(activity, { orderId }, player) {
      const sale = activity as unknown as SaleState;
      const or = sale.ol.find(group => group.orderId === orderId);
      if (!or || or.isFinish || isIn(or, player)) {
        // The player came too late, so the client gets the current groups.
        queueMicrotask(() => pushChange(player, ID, ({ ol }) => ({ ol })));
        return FULL;
      }
      if (sale.jc >= RULES.join) return NO_MORE;
      or.joins.push(ownMember(player));
      const re = addRecord(sale, or);
      const gains = settleIfFull(player, sale, or);
      return { ...gains, jc: sale.jc + 1, news: { or, re } };
    },
    2218(activity, { orderId }, player) {
      const { ol, rl } = activity as unknown as SaleState;
      const or = ol.find(group => group.orderId === orderId);
      const re = rl.find(({ orderVo }) => orderVo === or);
      if (re?.state === 1) return BOUGHT;
      if (!or || !re || re.state || or.joins[0]!.aid !== player.record.id) return FULL;
      if (!take(player, [{ k: GOLD, v: or.curPrice }])) return NOT_ENOUGH;
      or.isFinish = true;
      re.state = 1;
      return { ob: grant(player, [or.item]), news: { or, re } };
    },
  },
  ({ cf }) => {
    const at = (cf as SaleState['cf']).findIndex(({ t }) => t === RUNNING);
    return { oc: 0, jc: 0, cf: stagesAt((at + 1) % STAGES.length) };
  },
);

/** Other players create and join groups, and groups expire. */
simulate('group purchases', ACTION_INTERVAL_MS, (player, random) => {
  const sale = activityOf(player, ID) as unknown as SaleState | undefined;
  if (!sale) return;
  for (const group of sale.ol) {
    if (group.isFinish || group.cd > 0) continue;
    group.isFinish = true;
    for (const record of sale.rl) if (record.orderVo === group) record.state = 2;
  }
  const open = sale.ol.filter(({ isFinish }) => !isFinish);
  const free = people.filter(({ id }) => !open.some(({ joins }) => joins.some(({ aid }) => aid === id)));
  const newMember = free[Math.floor(random() * free.length)]!;
  const goods = running(sale);
  // Other players prefer to join the player's own group.
  const group = open.find(one => isIn(one, player)) ?? open[Math.floor(random() * open.length)];
  let gains = {};
  if (group && (open.length >= OPEN_GROUPS || random() < 0.5)) {
    group.joins.push(memberOf(newMember));
    gains = settleIfFull(player, sale, group);
  } else if (goods.length)
    sale.ol.push(groupOf(nextId(sale), goods[Math.floor(random() * goods.length)]!, memberOf(newMember)));
  const over = sale.ol.filter(({ isFinish }) => isFinish).slice(0, -CLOSED_GROUPS);
  sale.ol = sale.ol.filter(one => !over.includes(one));
  pushChange(player, ID, () => ({ ol: sale.ol, rl: sale.rl }));
  if ('ob' in gains) player.push(2107, { id: ID, ...gains });
});

const [first] = goodsOf(2);

export const viewArgs = { 46504: `${first!.id}`, 46505: JSON.stringify(first) };
