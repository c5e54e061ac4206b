import { hero_base } from '../../../resource/config/hero';
import type { Answers, Commands, Player } from '../../../sandbox/answers';
import { find } from '../../../sandbox/hero/roster';
import { everyDay, now, until } from '../../../sandbox/life';
import { grant, isNew, type Pairs, pairs, pickRandom, take } from '../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../sandbox/refusals';
import { activityOf } from '../../activity/sandbox';
import { hasCard } from '../../activity/tiers/monthCards/sandbox';
import type { Commission } from './mode';
import { entrust_base, entrust_init, entrust_reward } from './tables';

const GRADES = [1, 2, 3, 4, 5, 6];
/** Free refreshes per day, and additional ones with a month card. */
const [FREE, MORE] = [2, 3];
const [CARD, BEST_CARD] = [entrust_init['primary'], entrust_init['senior']].map(setting => Number(setting!.value));
const ALL = -1;
const GOLD = 1;

/** Task in progress: ids of its generals, and when they return. */
interface RunningTask extends Commission {
  heros: number[];
  ends: number;
}

interface Board {
  offered: Commission[];
  running: RunningTask[];
  /** Free refreshes used today. */
  changes: number;
  /** Id of the newest task. */
  last: number;
}

/** Activity that lowers the price of commissions. */
const EVENT = 10_029;

function priceOf(player: Player, { consume }: { consume: string }): Pairs {
  const event = activityOf(player, EVENT);
  const share = event?.actState === 1 ? Number(event['temp'].parm) : 0;
  return pairs(consume).map(({ k, v }) => ({ k, v: Math.ceil(Number((v * (1 - share)).toFixed(6))) }));
}

const grade = ({ id }: Commission) => entrust_base[entrust_reward[id]!.star]!;

const freeRefreshes = (player: Player): number => FREE + (hasCard(player, CARD!) ? MORE : 0) - boardOf(player).changes;

/** Offers a task of each grade, for generals of up to two countries. The best month card adds a second top task. */
function offer(player: Player, board = boardOf(player)): void {
  board.offered = [...GRADES, ...(hasCard(player, BEST_CARD!) ? GRADES.slice(-1) : [])].map(grade => {
    const rows = Object.values(entrust_reward).filter(({ star }) => star === grade);
    const { id } = pickRandom(rows);
    const inc = ++board.last;
    const country = [1, 2, 3, 4].filter(from => (from + inc) % 2).slice(0, Math.min(2, entrust_base[grade]!.number));
    return { inc, id, n: inc % 3, country };
  });
}

function boardOf(player: Player): Board {
  if (!player.state['commissions']) {
    const board: Board = { offered: [], running: [], changes: 0, last: 2 };
    offer(player, board);
    // One task is complete, and another one soon will be. A new player has sent no general yet.
    board.running = isNew(player)
      ? []
      : [
          { inc: 1, id: 201, n: 0, country: [2], heros: [], ends: now() },
          { inc: 2, id: 302, n: 1, country: [1], heros: [], ends: now() + 3_000_000 },
        ];
    player.state['commissions'] = board;
  }
  return player.state['commissions'];
}

const byInc = <T extends Commission>(tasks: T[]) => Object.fromEntries(tasks.map(task => [task.inc, task]));
const running = (player: Player) =>
  byInc(boardOf(player).running.map(({ ends, ...task }) => ({ ...task, cd: until(ends, 1000) })));

const fullRecord = (player: Player) => {
  const bs = [CARD!, BEST_CARD!].filter(card => hasCard(player, card));
  return { ntask: byInc(boardOf(player).offered), otask: running(player), ft: freeRefreshes(player), bs };
};

/** Completes tasks, and grants their rewards. */
function finish(player: Player, tasks: RunningTask[]) {
  const board = boardOf(player);
  board.running = board.running.filter(task => !tasks.includes(task));
  const bo: Pairs = tasks.flatMap(({ id }) => pairs(entrust_reward[id]!.reward));
  return { ids: tasks.map(({ inc }) => inc), bo: grant(player, bo) };
}

export const pushCommissions = (player: Player): void => player.push(5503, fullRecord(player));

everyDay(player => {
  boardOf(player).changes = 0;
  offer(player);
  pushCommissions(player);
});

export const answers: Answers = {
  5501: (_, player) => fullRecord(player),
  5502: (_, player) => {
    const { expend, price } = entrust_init;
    if (freeRefreshes(player) > 0) boardOf(player).changes++;
    else if (![expend, price].some(cost => take(player, pairs(cost!.value)))) return NOT_ENOUGH;
    offer(player);
    return fullRecord(player);
  },
  5504: ({ id, hids }, player) => {
    const board = boardOf(player);
    const task = board.offered.find(({ inc }) => inc === id);
    const heros = String(hids).split(',').map(Number).filter(Boolean);
    const team = heros.flatMap(hero => find(player, hero) ?? []);
    const busy = new Set(board.running.flatMap(other => other.heros));
    if (!task || team.length < heros.length || heros.some(hero => busy.has(hero))) return CONDITION_NOT_MET;
    const { needstar, number, time } = grade(task);
    const fits =
      team.length <= number &&
      team.some(({ sr }) => sr >= needstar) &&
      task.country.every(country => team.some(({ tid }) => hero_base[tid]!.country === country));
    if (!fits) return CONDITION_NOT_MET;
    if (!take(player, priceOf(player, grade(task)))) return NOT_ENOUGH;
    board.offered = board.offered.filter(other => other !== task);
    board.running.push({ ...task, heros, ends: now() + time * 1000 });
    return { otask: running(player) };
  },
  5505: ({ id }, player) =>
    finish(
      player,
      boardOf(player).running.filter(({ inc, ends }) => (id === ALL || id === inc) && ends <= now()),
    ),
  5506: ({ id }, player) => {
    const task = boardOf(player).running.find(({ inc }) => inc === id);
    if (!task) return CONDITION_NOT_MET;
    const price = Math.floor(Number(grade(task).quicken) * until(task.ends, 1000));
    return take(player, [{ k: GOLD, v: price }]) ? finish(player, [task]) : NOT_ENOUGH;
  },
};

export const commands: Commands = {
  errands: {
    help: 'complete all commissions',
    run(player) {
      for (const task of boardOf(player).running) task.ends = now();
      player.push(5503, { otask: running(player) });
    },
  },
};

export const viewArgs = { 41401: 'Number(Object.keys(App.UserData.delegate.ntask)[3])' };
