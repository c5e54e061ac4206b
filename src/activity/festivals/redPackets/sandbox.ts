import { priceOf } from '../../../../resource/config/_worth';
import type { Player } from '../../../../sandbox/answers';
import { now } from '../../../../sandbox/life';
import { grant, isNew, multiply, pairs } from '../../../../sandbox/player';
import { GOAL } from '../../../../sandbox/progress';
import { ALREADY_CLAIMED, CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { HOUR_MS } from '../../../engine/time';
import { BATTLEFIELD_JUMP, DAILY_TASKS_JUMP, GENERALS_JUMP, RECRUITING_JUMP, SWEEP_JUMP } from '../../../ui/jumps';
import { runsFor, serveActivity } from '../../sandbox';
import { allStatesOf, trackGoals } from '../../tasks/sandbox';

const ID = 10_100;
/** Link to the event's shop. */
const SHOP = 5403;
/** Missions that are completed by buying in the shop and by the first withdrawal. */
const [BUY, WITHDRAW] = [104, 304];

const MISSIONS: [id: number, desc: string, done: number, wanted: number, cash: number, hours: number, to: number][] = [
  [101, '今日登录游戏（{0}/{1}）', 1, 1, 0.3, 20, DAILY_TASKS_JUMP],
  [102, '今日活跃度达到{1}（{0}/{1}）', 40, 100, 0.5, 20, DAILY_TASKS_JUMP],
  [103, '今日挑战征战关卡三次（{0}/{1}）', 3, 3, 0.2, 20, BATTLEFIELD_JUMP],
  [BUY, '在红包商店购买一次道具（{0}/{1}）', 0, 1, 0.1, 20, SHOP],
  [105, '昨日招募武将十次（{0}/{1}）', 6, 10, 0.5, 0, RECRUITING_JUMP],
  [201, '主公达到{1}级（{0}/{1}）', 60, 60, 1, 70, SWEEP_JUMP],
  [202, '拥有五名五星武将（{0}/{1}）', 3, 5, 2, 70, GENERALS_JUMP],
  [203, '招募武将{1}次（{0}/{1}）', 18, 50, 1.5, 70, RECRUITING_JUMP],
  [301, '通关征战第八章（{0}/{1}）', 8, 8, 1, 70, BATTLEFIELD_JUMP],
  [302, '通关征战第十二章（{0}/{1}）', 9, 12, 3, 70, BATTLEFIELD_JUMP],
  [303, '一小时内挑战征战关卡五次（{0}/{1}）', 5, 5, 0.6, 1, BATTLEFIELD_JUMP],
  [WITHDRAW, '首次提现（{0}/{1}）', 0, 1, 0.5, 70, 5402],
];

/** Returns a mission with a fixed end, so that its time also runs while the player is offline. */
const mission = ([id, desc, p, value, cash, hours, linked]: (typeof MISSIONS)[number], sort: number) => {
  const end = now() + hours * HOUR_MS;
  return {
    id,
    desc,
    p,
    value,
    cash,
    linked,
    sort,
    tabs: Math.floor(id / 100),
    f: Number(p >= value),
    r: 0,
    get cd() {
      return end - now();
    },
  };
};

/**
 * Goods of the cash shop. `state` is 0 for normal, 1 for discounted and 2 for announced goods, and 3 after the sale.
 * `discount` is the price in tenths of their value.
 */
const WARES: [goods: string, limit: number, state: number, discount?: number][] = [
  ['1:100', 20, 1, 5],
  ['30101:1', 10, 0],
  ['30201:40', 30, 0],
  ['30208:3', 2, 1, 8],
  ['30102:1', 5, 2],
  ['30205:75', 1, 0],
  ['30103:8', 10, 0],
  ['2:100000', 50, 0],
  ['30206:10', 3, 3],
];
/** Value in gold of one yuan of the activity's money. */
const GOLD_PER_YUAN = 100;

/** The counted action of each mission. */
const KINDS: Record<number, number> = {
  101: GOAL.LOGIN,
  102: GOAL.POINTS,
  103: GOAL.STAGE,
  201: GOAL.LORD_LEVEL,
  202: GOAL.FIVE_STARS,
  203: GOAL.DRAW,
  301: GOAL.CHAPTERS,
  302: GOAL.CHAPTERS,
  303: GOAL.STAGE,
};

const byId = <T extends { id: number }>(rows: T[]) => Object.fromEntries(rows.map(row => [row.id, row]));

const cents = (sum: number) => Math.round(sum * 100) / 100;

/** Returns a new mission. Login missions are completed at once. */
const newMission = ([id, desc, , ...rest]: (typeof MISSIONS)[number], sort: number) =>
  mission([id, desc, Number(KINDS[id] === GOAL.LOGIN), ...rest], sort);

const start = (player: Player) => {
  const { until } = runsFor(3);
  return {
    start: now(),
    end: until,
    until,
    /** Condition for withdrawing: days since the server opened, level and power. */
    cond: '1:3,30,100000',
    red: 1,
    /** Balance, number of days, and missions. */
    ...(isNew(player)
      ? { m: 0, ctd: 1, cms: byId(MISSIONS.map(newMission)) }
      : { m: 2.6, ctd: 3, cms: byId(MISSIONS.map(mission)) }),
    /** Goods of the shop. */
    sgl: byId(
      WARES.map(([goods, limit, state, discount = 10], index) => ({
        id: index + 1,
        commodity: pairs(goods)[0]!,
        limit,
        state,
        discount,
        buyNum: 0,
        costPrice: cents(priceOf(goods, discount) / GOLD_PER_YUAN),
      })),
    ),
    /** The discounts run (`k` is 1) until the activity ends. */
    scd: {
      k: 1,
      get v() {
        return until - now();
      },
    },
    withdrawalOptions: byId([
      // `m`: amount, `rt`: remaining withdrawals, `t`: their total number.
      { id: 1, m: 1, rt: 1, t: 1 },
      { id: 2, m: 2, rt: 3, t: 3 },
      { id: 3, m: 5, rt: 5, t: 5 },
      { id: 4, m: 20, rt: 0, t: 1 },
    ]),
  };
};

type ActivityState = Record<string, any>;

/** Completes a mission, and returns the change. */
function completeMission({ cms }: ActivityState, id: number) {
  Object.assign(cms[id], { p: 1, f: 1 });
  return [{ id, p: 1, f: 1 }];
}

trackGoals(
  ID,
  MISSIONS.flatMap(([id, , , value]) => (KINDS[id] ? [{ id, kind: KINDS[id], value }] : [])),
  allStatesOf('cms'),
  'cms',
);

/** Returns the missions that start anew each day: those of the first tab, except the expired one. */
const newDailyMissions = () => byId(MISSIONS.filter(([id, , , , , hours]) => id < 200 && hours).map(newMission));

/** To try other balances and conditions, type `activity change 10100 m=50 ctd=9 cond=2:7,30,1000` in the console. */
export const answers = serveActivity(
  ID,
  start,
  {
    2293: ({ first, m }) => (first ? ALREADY_CLAIMED : { first: 1, m: cents(m + 1) }),
    2294({ cms, m }, { mid }) {
      const mission = cms[mid];
      if (mission?.r) return ALREADY_CLAIMED;
      if (!mission?.f || mission.cd <= 0) return CONDITION_NOT_MET;
      mission.r = 1;
      return { m: cents(m + mission.cash), news: { ums: [{ id: mid, r: 1 }] } };
    },
    2295(activity, { gid, num }, player) {
      const ware = activity['sgl'][gid];
      if (!ware || ware.state > 1 || !(num > 0 && num <= ware.limit - ware.buyNum)) return CONDITION_NOT_MET;
      const total = cents(ware.costPrice * num);
      if (total > activity['m']) return NOT_ENOUGH;
      ware.buyNum += num;
      return {
        m: cents(activity['m'] - total),
        ob: grant(player, multiply([ware.commodity], num)),
        news: { ug: { id: gid, buyNum: ware.buyNum }, ums: completeMission(activity, BUY) },
      };
    },
    2296(activity, { target }) {
      const option = activity['withdrawalOptions'][target];
      if (!option?.rt) return CONDITION_NOT_MET;
      if (option.m > activity['m']) return NOT_ENOUGH;
      option.rt--;
      return {
        m: cents(activity['m'] - option.m),
        news: { uwd: { ...option }, ums: completeMission(activity, WITHDRAW) },
      };
    },
    2297: ({ withdrawalOptions }) => ({ news: { wd: withdrawalOptions } }),
    6137: () => ({ red: 0 }),
  },
  ({ ctd, cms }) => ({ ctd: ctd + 1, cms: { ...cms, ...newDailyMissions() } }),
);

export const viewArgs = {
  49502: '{ id: 1, commodity: { k: 1, v: 100 }, costPrice: 0.8, limit: 20, buyNum: 0, state: 0, discount: 10 }',
};
