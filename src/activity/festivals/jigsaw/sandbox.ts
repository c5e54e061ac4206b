import type { Player } from '../../../../sandbox/answers';
import { after, now, simulate, until, untilMidnight } from '../../../../sandbox/life';
import { grant, itemChangeListeners, pairs, take } from '../../../../sandbox/player';
import { ALREADY_CLAIMED, CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { sellPack } from '../../../account/recharge/sandbox';
import { MINUTE_MS } from '../../../engine/time';
import { friendsOf } from '../../../social/friend/sandbox';
import { activityOf, pushChange, serveActivity } from '../../sandbox';
import { actionOf, jigsaw_market, jigsaw_picture, jigsaw_task } from './tables';

const ID = 10_107;
/** Interval of the friends' actions, how long they take to reply, and the time until one can be asked again, in ms. */
const [ACTION_INTERVAL, REPLY_DELAY, ASK_COOLDOWN] = [4 * MINUTE_MS, 20_000, 5 * MINUTE_MS];
/** How many gifts and wishes are kept, and how many pieces can be given and received each day. */
const [MAX_WAITING, DAILY_LIMIT] = [6, 10];
const GOLD = 1;
/** Refusals: the wish has already been fulfilled, or the gift is gone. */
const [FULFILLED, GONE] = [{ state: 1691 }, { state: 1794 }];

const PIECES = jigsaw_picture[1].fragment.split(';').map(entry => Number(entry.split(':')[1]));
const REWARD = pairs(jigsaw_picture[1].reward);

export const startingItems = PIECES.filter((_, index) => index % 3)
  .map((id, index) => `${id}:${1 + (index % 3)}`)
  .join(';');

interface Gift {
  id: number;
  /** The friend, and the id of the piece. */
  h: object;
  pid: number;
  time: number;
}

/** Returns a new task. Its `cd` is a getter, so that each message contains the current time until midnight. */
const task = () => ({
  p: 0,
  r: 0,
  get cd() {
    return untilMidnight();
  },
});

type Tasks = Record<number, ReturnType<typeof task>>;

/** Part of the activity's record. */
interface JigsawState {
  m: Tasks;
  /** How many times each offer has been bought. */
  b: Record<number, number>;
  /** How many more pieces can be given and received today. */
  g: number;
  r: number;
  /** Gifts and wishes of friends. */
  gr: Gift[];
  rr: Gift[];
  /** 1 if the picture is complete. */
  gy: number;
}

const stateOf = (player: Player) => activityOf(player, ID) as unknown as JigsawState | undefined;
const pushValues = (player: Player, values: object): void => player.push(2107, { id: ID, ...values });

const count = (player: Player, id: number): number => player.holdings.get(id) ?? 0;
const isComplete = (player: Player): number => Number(PIECES.every(id => count(player, id) > 0));
const pickOne = <T>(list: T[], random: () => number): T | undefined => list[Math.floor(random() * list.length)];

/** Advances all tasks for an action, and returns the changed ones. */
function countAction({ m }: Pick<JigsawState, 'm'>, action: string, times = 1): Tasks {
  const affected = Object.entries(m).filter(([id]) => actionOf(Number(id)) === action);
  for (const [, state] of affected) state.p += times;
  return Object.fromEntries(affected);
}

/** Returns the id of the friends' last gift or wish, and when each friend can be asked again. */
function friendship(player: Player): { lastId: number; nextAskAt: Record<string, number> } {
  player.state['jigsaw'] ??= { lastId: 0, nextAskAt: {} };
  return player.state['jigsaw'];
}

function giftFrom(player: Player, friend: ReturnType<typeof friendsOf>[0], pid: number): Gift {
  const { n, lv: l, h, hb } = friend;
  return { id: ++friendship(player).lastId, h: { n, l, h, hb }, pid, time: now() };
}

function start(player: Player) {
  const m: Tasks = Object.fromEntries(Object.keys(jigsaw_task).map(id => [id, task()]));
  countAction({ m }, 'login');
  const [first, second, third] = friendsOf(player);
  return {
    m,
    b: {},
    g: DAILY_LIMIT,
    r: DAILY_LIMIT,
    gy: isComplete(player),
    yp: Object.defineProperties(
      {},
      Object.fromEntries(Object.keys(jigsaw_market).map(id => [id, { enumerable: true, get: untilMidnight }])),
    ),
    gr: [first, second].flatMap((friend, index) => (friend ? giftFrom(player, friend, PIECES[index * 3]!) : [])),
    rr: [second, third].flatMap((friend, index) => (friend ? giftFrom(player, friend, PIECES[index + 1]!) : [])),
    red: Number(Boolean(second)),
  };
}

/** Counts spent gold, and checks whether the last piece completes the picture. */
itemChangeListeners.push((player, changed) => {
  const spent = changed.reduce((sum, { k, v }) => sum + (k === GOLD && v < 0 ? -v : 0), 0);
  const piecesChanged = changed.some(({ k }) => PIECES.includes(k));
  const puzzle = spent || piecesChanged ? stateOf(player) : undefined;
  if (!puzzle) return;
  if (spent) pushValues(player, { sm: countAction(puzzle, 'spend', spent) });
  const gy = isComplete(player);
  if (gy === puzzle.gy) return;
  puzzle.gy = gy;
  pushValues(player, { gy });
});

/** Takes a duplicate piece if the player may still give one today. Returns whether it did. */
const takeDuplicate = (player: Player, { g }: JigsawState, pid: number): boolean =>
  g > 0 && count(player, pid) > 1 && Boolean(take(player, [{ k: pid, v: 1 }]));

/** Returns a refusal, and then pushes the current list. */
function refuseOutdated(player: Player, refusal: object, field: 'gr' | 'rr'): object {
  queueMicrotask(() => pushValues(player, { [field]: stateOf(player)?.[field] }));
  return refusal;
}

const SALES = Object.values(jigsaw_market).filter(({ pid }) => pid);
for (const [index, { id, name, reward, time, pid }] of SALES.entries())
  sellPack(pid, { activity: ID, bought: 'b', key: id, name, p: index ? 30 : 6, reward, limit: time });

export const answers = serveActivity(
  ID,
  start,
  {
    6099(activity, { taskId }, player) {
      const state = (activity as unknown as JigsawState).m[taskId];
      if (!state || state.p < jigsaw_task[taskId]!.value) return CONDITION_NOT_MET;
      if (state.r) return ALREADY_CLAIMED;
      state.r = 1;
      return { ob: grant(player, pairs(jigsaw_task[taskId]!.reward)), news: { sm: { [taskId]: state } } };
    },
    6100(activity, { taskId }, player) {
      const puzzle = activity as unknown as JigsawState;
      const row = jigsaw_market[taskId];
      const bought = puzzle.b[taskId] ?? 0;
      if (!row || row.pid || bought >= row.time) return CONDITION_NOT_MET;
      if (row.price && !take(player, pairs(row.price))) return NOT_ENOUGH;
      const news = row.price ? { sm: countAction(puzzle, 'buy') } : {};
      return { b: { ...puzzle.b, [taskId]: bought + 1 }, ob: grant(player, pairs(row.reward)), news };
    },
    6101(_, __, player) {
      const paid =
        isComplete(player) &&
        take(
          player,
          PIECES.map(k => ({ k, v: 1 })),
        );
      return paid ? { ob: grant(player, REWARD), news: { gy: isComplete(player) } } : CONDITION_NOT_MET;
    },
    6102(activity, { passive, tid }, player) {
      const friend = friendsOf(player).find(({ id }) => id === passive);
      const { nextAskAt } = friendship(player);
      if (!friend || !PIECES.includes(tid)) return CONDITION_NOT_MET;
      if (nextAskAt[passive]! > now()) return { news: { cd: until(nextAskAt[passive]!) } };
      nextAskAt[passive] = now() + ASK_COOLDOWN;
      after(player, `piece from ${passive}`, REPLY_DELAY, () => send(player, giftFrom(player, friend, tid)));
      return { news: { sm: countAction(activity as unknown as JigsawState, 'ask') } };
    },
    /** `ty` is the id of a wish, or 0 for all. */
    6103: ({ rr }, { ty }) => ({ rr: rr.filter(({ id }: Gift) => ty && id !== ty) }),
    6104(activity, { rid }, player) {
      const puzzle = activity as unknown as JigsawState;
      const wish = puzzle.rr.find(({ id }) => id === rid);
      if (!wish) return refuseOutdated(player, FULFILLED, 'rr');
      if (!takeDuplicate(player, puzzle, wish.pid)) return NOT_ENOUGH;
      return { g: puzzle.g - 1, rr: puzzle.rr.filter(one => one !== wish), news: { sm: countAction(puzzle, 'give') } };
    },
    6105(activity, { rid }, player) {
      const puzzle = activity as unknown as JigsawState;
      const taken = puzzle.gr.filter(({ id }) => !rid || id === rid).slice(0, puzzle.r);
      if (!taken.length) return puzzle.r ? refuseOutdated(player, GONE, 'gr') : CONDITION_NOT_MET;
      const ob = grant(
        player,
        taken.map(({ pid: k }) => ({ k, v: 1 })),
      );
      const gr = puzzle.gr.filter(gift => !taken.includes(gift));
      return { r: puzzle.r - taken.length, gr, ob, news: { sm: countAction(puzzle, 'take', taken.length) } };
    },
    6107(activity, { tid }, player) {
      const puzzle = activity as unknown as JigsawState;
      return takeDuplicate(player, puzzle, tid)
        ? { g: puzzle.g - 1, news: { sm: countAction(puzzle, 'give') } }
        : NOT_ENOUGH;
    },
  },
  activity => {
    const { m } = activity as unknown as JigsawState;
    for (const [id, state] of Object.entries(m))
      if (jigsaw_task[Number(id)]!.tabs === 1) Object.assign(state, { p: 0, r: 0 });
    countAction({ m }, 'login');
    return { b: {}, g: DAILY_LIMIT, r: DAILY_LIMIT };
  },
);

function send(player: Player, gift: Gift): void {
  pushChange(player, ID, ({ gr }) => ({ gr: [...gr, gift].slice(-MAX_WAITING) }));
}

/** Friends send missing pieces and ask for others. Only the latest gifts and wishes are kept. */
simulate('jigsaw friends', ACTION_INTERVAL, (player, random) => {
  const friend = pickOne(friendsOf(player), random);
  if (!friend || !stateOf(player)) return;
  const missing = PIECES.filter(id => !count(player, id));
  if (random() < 0.4) send(player, giftFrom(player, friend, pickOne(missing.length ? missing : PIECES, random)!));
  else {
    const wish = giftFrom(player, friend, pickOne(PIECES, random)!);
    pushChange(player, ID, ({ rr }) => ({ rr: [...rr, wish].slice(-MAX_WAITING), red: 1 }));
  }
});

const [piece] = PIECES;

export const viewArgs = {
  50504: `1, GameData.config.item_base[${piece}]`,
  50507: `2, ${piece}`,
};
