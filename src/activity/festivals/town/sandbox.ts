import type { Player } from '../../../../sandbox/answers';
import { boards } from '../../../../sandbox/board';
import { contest, simulate, until, untilMidnight } from '../../../../sandbox/life';
import { grant, isNew, itemChangeListeners, type Pairs, pairs, take } from '../../../../sandbox/player';
import { ALREADY_CLAIMED, CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { people } from '../../../../sandbox/world';
import { MINUTE_MS } from '../../../engine/time';
import { mailLetter } from '../../../social/mail/sandbox';
import { activityOf, giveOnce, mailRankRewards, pushChange, serveActivity } from '../../sandbox';
import { trackGoals } from '../../tasks/sandbox';
import { activity_base, glory_city, glory_manage, glory_mission, kindOf } from './tables';

const ID = 10_087;
const [COIN, BRICK, TIMBER] = [38, 39, 40];
const RUNNING = 1;
const MAX_CONTRIBUTIONS = 20;

export const startingItems = `${COIN}:160;${BRICK}:45;${TIMBER}:36`;

const COST = pairs(glory_manage[1].build);
const LEVELS = Object.values(glory_city);
const bandsOf = (text: string) => text.split('|').map(band => band.split(/,(.*)/) as [range: string, items: string]);
const CONTRIBUTION_REWARDS = new Map(
  bandsOf(glory_manage[1].personal).map(([amount, items]) => [Number(amount), items]),
);

interface Contribution {
  name: string;
  goods: Pairs;
}

interface Task {
  id: number;
  /** 1 when completed, 1 when claimed, progress, and remaining time. */
  f: number;
  r: number;
  p: number;
  cd: number;
}

interface Town {
  actState: number;
  /** Level, progress since then, and place among the towns. */
  lv: number;
  exp: number;
  gy: number;
  /** Tasks, and the latest contributions. */
  m: Record<number, Task>;
  rd: Contribution[];
}

const townOf = (player: Player) => activityOf(player, ID) as unknown as Town | undefined;

// ---- rankings of towns and builders ---------------------------------------------------------------------------------

/** Name of the player's own server and town. */
const OWN_SERVER = people[0]!.server;
const TOWN_NAMES =
  '洛阳 长安 许昌 邺城 建业 成都 襄阳 荆州 官渡 汉中 街亭 陈仓 江陵 合肥 濡须 夷陵 白帝 乌巢 赤壁'.split(' ');
const OTHER_TOWNS = TOWN_NAMES.map((name, index) => ({ ...people[0]!, id: 90_000 + index, name }));

/** Numbers of the rankings. */
const [TOWNS_BOARD, BUILDERS_BOARD] = [37, 38];
const towns = contest('towns', { who: OTHER_TOWNS, topPoints: 25_000, gainPerMinute: 12 });
const builders = contest(BUILDERS_BOARD, { topPoints: 900, gainPerMinute: 0.3 });
/** Contribution of a returning player, and the amount of the first reward, which has been claimed. */
const [OWN_CONTRIBUTION, CLAIMED_AMOUNT] = [85, 20];

/** Returns the total progress of a town. */
const builtFor = ({ lv, exp }: Pick<Town, 'lv' | 'exp'>): number =>
  LEVELS.slice(0, lv - 1).reduce((sum, level) => sum + level.exp, exp);

function levelFor(built: number): Pick<Town, 'lv' | 'exp'> {
  let exp = built;
  for (const level of LEVELS) {
    if (level.exp < 0 || exp < level.exp) return { lv: level.level, exp };
    exp -= level.exp;
  }
  return { lv: LEVELS.length, exp };
}

function ranked(player: Player, own: Pick<Town, 'lv' | 'exp'>) {
  const others = towns.places(player).filter(({ i }) => i !== player.record.id);
  return [...others.map(({ n, p }) => ({ n, built: p })), { n: OWN_SERVER, built: builtFor(own) }]
    .sort((one, other) => other.built - one.built)
    .map(({ n, built }, index) => {
      const { lv: p, exp } = levelFor(built);
      // The ranking sends the level as `p`.
      return { r: index + 1, sn: n, p, exp };
    });
}

const ownPlace = (player: Player, own: Pick<Town, 'lv' | 'exp'>) =>
  ranked(player, own).find(({ sn }) => sn === OWN_SERVER)!;

boards[TOWNS_BOARD] = player => {
  const own = townOf(player);
  const as = own ? ranked(player, own) : [];
  return { as, me: as.find(({ sn }) => sn === OWN_SERVER) ?? { r: 0, p: 0, exp: 0 } };
};

// ---- building -------------------------------------------------------------------------------------------------------

const sumOf = (goods: Pairs): number => goods.reduce((sum, { v }) => sum + v, 0);

/** Adds a contribution to the town. A new level sends a reward to everyone by mail. */
function build(player: Player, town: Town, name: string, goods: Pairs) {
  const next = levelFor(builtFor(town) + sumOf(goods));
  for (const { level, reward } of LEVELS.slice(town.lv, next.lv))
    if (reward)
      mailLetter(player, '新城落成', `${OWN_SERVER}已升至${level}级，特备薄礼，与诸位主公同庆。`, pairs(reward));
  const srd = { name, goods };
  Object.assign(town, next, { gy: ownPlace(player, next).r, rd: [...town.rd, srd].slice(-MAX_CONTRIBUTIONS) });
  return { ...next, gy: town.gy, srd };
}

/** Returns a random contribution, mostly less than the maximum. */
function randomContribution(random: () => number): Pairs {
  const goods = COST.map(({ k, v }) => ({ k, v: Math.ceil(v * random() ** 2) }));
  return random() < 0.3 ? [goods[random() < 0.5 ? 0 : 1]!] : goods;
}

simulate('builders of the town', MINUTE_MS, (player, random) => {
  const town = townOf(player);
  if (town?.actState !== RUNNING) return;
  const { name } = people[Math.floor(random() * people.length)]!;
  player.push(2107, { id: ID, ...build(player, town, name, randomContribution(random)) });
});

// ---- tasks ----------------------------------------------------------------------------------------------------------

const isDaily = (id: number): boolean => glory_mission[id]!.tabs === 1;

const newTask = (player: Player, id: number, p = 0): Task => ({
  id,
  p,
  f: Number(p >= glory_mission[id]!.value),
  r: 0,
  get cd() {
    return isDaily(id) ? untilMidnight() : until(activityOf(player, ID)?.until ?? 0);
  },
});

const countLogin = trackGoals(
  ID,
  Object.values(glory_mission).map(({ id, value }) => ({ id, kind: kindOf(id), value })),
  changed => ({ sm: Object.fromEntries(changed.map(task => [task.id, task])) }),
  'm',
);

// ---- state and replies ----------------------------------------------------------------------------------------------

const heldGoods = ({ holdings }: Player) => ({
  co: holdings.get(COIN) ?? 0,
  b: holdings.get(BRICK) ?? 0,
  w: holdings.get(TIMBER) ?? 0,
});

/** Copies the player's number of coins, bricks and pieces of timber to the activity's record. */
itemChangeListeners.push((player, changed) => {
  if (changed.some(({ k }) => k >= COIN && k <= TIMBER)) pushChange(player, ID, () => heldGoods(player));
});

function start(player: Player) {
  towns.reset(player);
  builders.reset(player);
  if (!isNew(player)) builders.add(player, OWN_CONTRIBUTION);
  const grown = { lv: 4, exp: 1600 };
  const m = countLogin(Object.fromEntries(Object.keys(glory_mission).map(id => [id, newTask(player, Number(id))])));
  const rd = people.slice(3, 12).map(({ name }) => ({ name, goods: randomContribution(Math.random) }));
  return {
    ...grown,
    ...heldGoods(player),
    m,
    rd,
    /** The player's contribution, the claimed rewards for it, and the town's place. */
    bd: builders.pointsOf(player),
    ct: isNew(player) ? [] : [CLAIMED_AMOUNT],
    gy: ownPlace(player, grown).r,
  };
}

mailRankRewards(ID, activity_base, glory_manage[1].rank, TOWNS_BOARD);

export const answers = serveActivity(
  ID,
  start,
  {
    2255(activity, _, player) {
      const town = activity as unknown as Town;
      const goods = COST.map(({ k, v }) => ({ k, v: Math.min(v, player.holdings.get(k) ?? 0) })).filter(({ v }) => v);
      if (town.actState !== RUNNING) return CONDITION_NOT_MET;
      if (!goods.length || !take(player, goods)) return NOT_ENOUGH;
      builders.add(player, sumOf(goods));
      grant(player, [{ k: COIN, v: Math.ceil(sumOf(goods) / 2) }]);
      return { bd: builders.pointsOf(player), news: build(player, town, player.record.n, goods) };
    },
    2256(activity, { taskId }, player) {
      const task = (activity as unknown as Town).m[taskId];
      if (!task?.f) return CONDITION_NOT_MET;
      if (task.r) return ALREADY_CLAIMED;
      task.r = 1;
      return { ob: grant(player, pairs(glory_mission[taskId]!.reward)), news: { sm: { [taskId]: task } } };
    },
    2257: (activity, { target }, player) =>
      giveOnce(
        activity,
        'ct',
        target,
        activity['bd'] >= target && pairs(CONTRIBUTION_REWARDS.get(target) ?? ''),
        player,
      ),
    2258: () => ({}),
  },
  (activity, player) => {
    const m = { ...(activity as unknown as Town).m };
    for (const id of Object.keys(m).map(Number).filter(isDaily)) m[id] = newTask(player, id);
    return { m: countLogin(m) };
  },
);

export const viewArgs = { 48110: 'App.UserData.shop && GameData.config.shop_211[1]' };
