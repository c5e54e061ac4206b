import { priceOf } from '../../../../resource/config/_worth';
import type { Player } from '../../../../sandbox/answers';
import { now, simulate, until } from '../../../../sandbox/life';
import { grant, isNew, pairs, take } from '../../../../sandbox/player';
import { NOT_ENOUGH } from '../../../../sandbox/refusals';
import { type Person, people } from '../../../../sandbox/world';
import { activityOf, pushChange, serveActivity } from '../../sandbox';
import { RULES } from './tables';

const ID = 10_063;
const MINUTE = 60_000;
/** How long a group waits for members, and the interval at which other players act, in ms. */
const [WAITS, PACE] = [20 * MINUTE, 40_000];
/** How many groups are open at once, and how many closed ones stay in the list. */
const [GROUPS, KEPT] = [9, 12];
const GOLD = 1;
const [FULL, NO_MORE, NOT_NOW, BOUGHT] = [1791, 1792, 1793, 1795].map(state => ({ state }));
const [OVER, RUNNING, AHEAD] = [1, 2, 3];

/** Names of the stages, one for each day. */
const STAGES = ['第一日', '第二日', '第三日'];
const GOODS = ['30203:10', '30101:20', '30334:50', '5:500', '30207:40', '2:1000000'];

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

const seat = ({ id, name, head, frame }: Pick<Person, 'id' | 'name' | 'head' | 'frame'>, isCap = false) => ({
  aid: id,
  name,
  icon: head,
  hb: frame,
  isCap,
});
const own = ({ record: { id, n: name, so } }: Player, isCap = false) =>
  seat({ id, name, head: so[1]!, frame: so[2]! }, isCap);

function groupOf(orderId: number, { id: gid, ...goods }: Goods, captain: ReturnType<typeof seat>, begun = now()) {
  const ends = begun + WAITS;
  return {
    orderId,
    gid,
    ...goods,
    joins: [captain],
    start: begun,
    isFinish: false,
    /** Getter, so that each message contains the current remaining time. */
    get cd() {
      return Math.round(until(ends) / 1000);
    },
  };
}

type Group = ReturnType<typeof groupOf>;

interface Held {
  cf: ReturnType<typeof stagesAt>;
  ol: Group[];
  rl: { recordId: number; orderVo: Group; state: number }[];
  oc: number;
  jc: number;
}

const running = ({ cf }: Held): Goods[] => cf.find(({ t }) => t === RUNNING)?.goodsList ?? [];
const nextId = ({ ol, rl }: Held): number =>
  1 + Math.max(0, ...ol.map(({ orderId }) => orderId), ...rl.map(({ orderVo }) => orderVo.orderId));
const isIn = ({ joins }: Group, { record }: Player): boolean => joins.some(({ aid }) => aid === record.id);

function start(player: Player): Held {
  const held: Held = { cf: stagesAt(1), ol: [], rl: [], oc: 0, jc: 0 };
  const goods = running(held);
  for (let at = 0; at < GROUPS - 2; at++) {
    const group = groupOf(at + 1, goods[(at * 2) % goods.length]!, seat(people[at * 3]!, true), now() - at * MINUTE);
    if (at % 2) group.joins.push(seat(people[at * 3 + 1]!));
    held.ol.push(group);
  }
  if (isNew(player)) return held;
  const past = groupOf(99, goodsOf(1)[0]!, seat(people[5]!, true));
  past.joins.push(own(player), seat(people[6]!));
  held.rl.push({ recordId: 99, orderVo: Object.assign(past, { isFinish: true }), state: 1 });
  return held;
}

/**
 * Completes the purchase of a full group. The player pays the final price, or gets nothing if there is too little gold.
 */
function settle(player: Player, held: Held, group: Group): object {
  group.isFinish = true;
  const record = held.rl.find(({ orderVo }) => orderVo === group);
  if (!record) return {};
  const discount = group.discount - (group.joins.length - 1) * RULES.step - RULES.full;
  const paid = take(player, [{ k: GOLD, v: Math.round((group.orgPrice * discount) / 10) }]);
  record.state = paid ? 1 : 2;
  return paid ? { ob: grant(player, [group.item]) } : {};
}

const fill = (player: Player, held: Held, group: Group): object =>
  group.joins.length >= RULES.team ? settle(player, held, group) : {};

function enter(held: Held, group: Group) {
  const re = { recordId: group.orderId, orderVo: group, state: 0 };
  held.rl.push(re);
  return re;
}

export const answers = serveActivity(
  ID,
  start,
  {
    2216(activity, { gid }, player) {
      const held = activity as unknown as Held;
      const goods = running(held).find(({ id }) => id === gid);
      if (!goods) return NOT_NOW;
      if (held.oc >= RULES.open) return NO_MORE;
      const or = groupOf(nextId(held), goods, own(player, true));
      held.ol.push(or);
      return { oc: held.oc + 1, news: { or, re: enter(held, or) } };
    },
    2217(activity, { orderId }, player) {
      const held = activity as unknown as Held;
      const or = held.ol.find(group => group.orderId === orderId);
      if (!or || or.isFinish || isIn(or, player)) {
        // The player came too late, so the client gets the current groups.
        queueMicrotask(() => pushChange(player, ID, ({ ol }) => ({ ol })));
        return FULL;
      }
      if (held.jc >= RULES.join) return NO_MORE;
      or.joins.push(own(player));
      const re = enter(held, or);
      const gains = fill(player, held, or);
      return { ...gains, jc: held.jc + 1, news: { or, re } };
    },
    2218(activity, { orderId }, player) {
      const { ol, rl } = activity as unknown as Held;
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
    const at = (cf as Held['cf']).findIndex(({ t }) => t === RUNNING);
    return { oc: 0, jc: 0, cf: stagesAt((at + 1) % STAGES.length) };
  },
);

/** Other players open and join groups, and groups expire. */
simulate('group purchases', PACE, (player, random) => {
  const held = activityOf(player, ID) as unknown as Held | undefined;
  if (!held) return;
  for (const group of held.ol) {
    if (group.isFinish || group.cd > 0) continue;
    group.isFinish = true;
    for (const record of held.rl) if (record.orderVo === group) record.state = 2;
  }
  const open = held.ol.filter(({ isFinish }) => !isFinish);
  const free = people.filter(({ id }) => !open.some(({ joins }) => joins.some(({ aid }) => aid === id)));
  const who = free[Math.floor(random() * free.length)]!;
  const goods = running(held);
  // Other players prefer to join the player's own group.
  const group = open.find(one => isIn(one, player)) ?? open[Math.floor(random() * open.length)];
  let gains = {};
  if (group && (open.length >= GROUPS || random() < 0.5)) {
    group.joins.push(seat(who));
    gains = fill(player, held, group);
  } else if (goods.length)
    held.ol.push(groupOf(nextId(held), goods[Math.floor(random() * goods.length)]!, seat(who, true)));
  const over = held.ol.filter(({ isFinish }) => isFinish).slice(0, -KEPT);
  held.ol = held.ol.filter(one => !over.includes(one));
  pushChange(player, ID, () => ({ ol: held.ol, rl: held.rl }));
  if ('ob' in gains) player.push(2107, { id: ID, ...gains });
});

const [first] = goodsOf(2);

export const viewArgs = { 46504: `${first!.id}`, 46505: JSON.stringify(first) };
