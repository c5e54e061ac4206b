import type { Commands, Player } from '../../../../sandbox/answers';
import { grant, multiply, pairs, take } from '../../../../sandbox/player';
import { actionCounters, GOAL } from '../../../../sandbox/progress';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { sellPack } from '../../../account/recharge/sandbox';
import { activityOf, pushChange, serveActivity } from '../../sandbox';
import { priced } from '../sandbox';

const ID = 10_078;
/** Message type of changes to an activity. */
const ACTIVITY_CHANGED = 2107;

const firstPair = (pair: string) => pairs(pair)[0]!;
const goods = (id: number, commodity: string, discount: number, limit: number) => ({
  id,
  commodity: firstPair(commodity),
  discount,
  limit,
  price: priced(commodity, discount),
  costPrice: priced(commodity),
});

const SHOP = [
  goods(1, '30101:10', 5, 5),
  goods(2, '30201:100', 6, 3),
  goods(3, '5:200', 7, 3),
  goods(4, '2:500000', 4, 2),
  goods(5, '30103:10', 5, 1),
  goods(6, '30109:3', 8, 10),
  goods(7, '30102:2', 5, 4),
];
/** Goods that arrive while the player is online, one for each stage of the missions. */
const NEXT = [
  goods(21, '30104:1', 3, 1),
  goods(22, '30004:200', 5, 2),
  goods(23, '6:1', 4, 1),
  goods(24, '5:500', 5, 2),
  goods(25, '30201:250', 5, 3),
  goods(26, '30106:3', 4, 2),
  goods(27, '30103:12', 5, 3),
  goods(28, '2:1200000', 5, 2),
  goods(29, '30109:6', 6, 3),
  goods(30, '30101:12', 6, 2),
  goods(31, '30101:20', 4, 1),
  goods(32, '30102:4', 5, 1),
];

const mission = (title: string, desc: string, kind: number, period: number, linked: number, unlock = 1) => ({
  title,
  desc,
  linked,
  unlock,
  showLv: 1,
  kind,
  period,
});
/** Missions with several stages. Each completed stage adds new goods, and the next one has twice the target. */
const MISSIONS: Record<number, ReturnType<typeof mission>> = {
  1: mission('挥金如土', '花费元宝', GOAL.SPENDING, 2000, 1103),
  2: mission('招贤纳士', '在聚贤阁招募武将', GOAL.DRAW, 10, 900),
  3: mission('沙场点兵', '挑战征战关卡', GOAL.STAGE, 5, 100),
  4: mission('名震一方', '在比武场挑战', GOAL.ARENA, 3, 2100, 15),
};
const STAGES = 3;

/** State of a mission: stage, progress, and target. `f` would allow it below its level. */
const state = (p: number, period: number, s = 1) => ({ s, p, period, f: 0 });
const newMissions = () =>
  Object.fromEntries(Object.entries(MISSIONS).map(([id, { period }]) => [id, state(0, period)]));

const gift = (name: string, reward: string, time: number, pid?: string) => ({
  name,
  reward: pairs(reward),
  time,
  pid,
  showLv: 1,
});
const paidGift = (key: number, name: string, p: number, reward: string, limit: number) =>
  gift(name, reward, limit, sellPack(`r${970 + key}`, { activity: ID, bought: 'alGift', key, name, p, reward, limit }));
const GIFTS: Record<number, ReturnType<typeof gift>> = {
  1: gift('商队见面礼', '1:50;2:50000', 1),
  2: paidGift(2, '西域奇珍', 12, '1:240;30101:10;30201:10', 2),
  3: paidGift(3, '大宛良驹', 68, '1:1360;30101:16;2:800000', 1),
};

const keyed = <T extends { id: number }>(rows: T[]) => Object.fromEntries(rows.map(row => [row.id, row]));

const start = () => ({
  shopVo: keyed(SHOP),
  alShop: {},
  giftVo: GIFTS,
  alGift: {},
  missionVo: MISSIONS,
  ms: newMissions(),
});

export const answers = serveActivity(ID, start, {
  2237({ shopVo, alShop }, { id, num }, player) {
    const row = shopVo[id];
    const bought = (alShop[id] ?? 0) + num;
    if (!row || !(num > 0) || (row.limit !== -1 && bought > row.limit)) return CONDITION_NOT_MET;
    if (!take(player, multiply([row.price], num))) return NOT_ENOUGH;
    return { alShop: { ...alShop, [id]: bought }, ob: grant(player, multiply([row.commodity], num)) };
  },
  2242({ alGift }, { taskId }, player) {
    const row = GIFTS[taskId];
    if (!row || row.pid || (alGift[taskId] ?? 0) >= row.time) return CONDITION_NOT_MET;
    return { alGift: { ...alGift, [taskId]: (alGift[taskId] ?? 0) + 1 }, ob: grant(player, row.reward) };
  },
});

function addNewGoods(player: Player): void {
  const record = activityOf(player, ID);
  const next = record && (NEXT.find(({ id }) => !record['shopVo'][id]) ?? NEXT[0]!);
  if (!next) throw new Error('the merchant activity does not run');
  record['shopVo'] = { ...record['shopVo'], [next.id]: next };
  player.push(ACTIVITY_CHANGED, { id: ID, cshopVo: { [next.id]: next } });
}

actionCounters.push((player, kind, times) => {
  for (const [id, mission] of Object.entries(MISSIONS)) {
    const { s, p, period } = activityOf(player, ID)?.['ms'][id] ?? {};
    if (mission.kind !== kind || !(p < period)) continue;
    const isDone = p + times >= period;
    const next = isDone && s < STAGES ? state(0, 2 * period, s + 1) : state(Math.min(period, p + times), period, s);
    pushChange(player, ID, ({ ms }) => ({ ms: { ...ms, [id]: next } }));
    if (isDone) addNewGoods(player);
  }
});

export const commands: Commands = {
  merchant: {
    help: 'give the merchant new goods',
    run: addNewGoods,
  },
};
