import type { Answers, Player } from '../../../sandbox/answers';
import { after, now } from '../../../sandbox/life';
import { Plan } from '../../../sandbox/plan';
import { grant, isNew, multiply, pairs, pickRandom, take } from '../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../sandbox/refusals';
import { givePrivilege, Privilege, privilegeDays } from '../../activity/sandbox';
import { HOUR_MS } from '../../engine/time';
import type { StudySlotInfo } from './StudyModel';
import { book_compose, book_plan, book_research, book_ver } from './tables';

export const startingItems = '30230:26;30231:85;30232:12';

export const viewArgs = { 45901: '3', 45904: 'Object.values(App.UserData.study.getSynthesisMsg())[0]' };

const ALL = -1;
const GOLD = 1;
const EXP_PER_DESK = 20;

interface Desk extends StudySlotInfo {
  id: number;
  /** Time at which the research is done. */
  end: number;
}

type Desks = Record<number, Desk>;

const plan = new Plan('researchPlan', {
  name: '钻研计划',
  steps: book_plan,
  sold: { ...book_ver[1], price: 30 },
  pushes: { exp: 5742, plan: 5743 },
  startingRecord: { exp: 250, bget: [1] },
});

/** Returns the desks of a returning player: one research is done, one is running. */
const begun = (): Desks => ({
  1: { pos: 1, id: 3, cd: 0, qua: 5, end: now() },
  2: { pos: 2, id: 2, cd: 0, qua: 4, end: now() + HOUR_MS },
});

function desksOf(player: Player): Desks {
  if (!player.state['desks of study']) {
    player.state['desks of study'] = isNew(player) ? {} : begun();
    for (const desk of Object.values<Desk>(player.state['desks of study'])) announceEnd(player, desk);
  }
  return player.state['desks of study'];
}

/** Tells the client when a research is done, which updates the red dots. */
const announceEnd = (player: Player, { pos, end }: Desk): void =>
  after(player, `research ${pos}`, Math.max(0, end - now()), () => player.push(5738, {}));

const days = (player: Player): number => privilegeDays(player, Privilege.DESKS);
export const pushDesks = (player: Player): void => player.push(5736, { pd: days(player) });

const toReply = ({ pos, id, qua, end }: Desk): StudySlotInfo => ({ pos, id, qua, cd: Math.max(0, end - now()) });

/** Ends researches: empties their desks, and advances the plan. */
function finish(player: Player, desks: Desk[]) {
  for (const { pos } of desks) delete desksOf(player)[pos];
  plan.gain(player, EXP_PER_DESK * desks.length);
  const ob = desks.flatMap(({ id }) => pairs(pickRandom(book_research[id]!.gains.split('|'))));
  return {
    cbrv: Object.fromEntries(desks.map(({ pos }) => [pos, { pos, id: 0, cd: 0 }])),
    ob: grant(player, ob),
  };
}

const selectedDesks = (player: Player, pos: number): Desk[] =>
  Object.values(desksOf(player)).filter(desk => pos === ALL || desk.pos === pos);

export const answers: Answers = {
  5737: (_, player) => {
    const desks = desksOf(player);
    return { brv: Object.fromEntries(Object.values(desks).map(desk => [desk.pos, toReply(desk)])), pd: days(player) };
  },
  5741: (_, player) => plan.reply(player),
  5733: ({ pos, id }, player) => {
    const row = book_research[id]!;
    const desks = desksOf(player);
    if (desks[pos]) return CONDITION_NOT_MET;
    if (!take(player, pairs(row.item))) return NOT_ENOUGH;
    desks[pos] = { pos, id, cd: 0, qua: 3 + (id % 3), end: now() + row.time * 1000 };
    announceEnd(player, desks[pos]);
    return { brv: toReply(desks[pos]) };
  },
  5734: ({ pos }, player) => {
    const desks = selectedDesks(player, pos);
    const price = desks.reduce(
      (sum, { id, end }) => sum + Math.floor((book_research[id]!.quicken * Math.max(0, end - now())) / 1000),
      0,
    );
    return take(player, [{ k: GOLD, v: price }]) ? finish(player, desks) : NOT_ENOUGH;
  },
  5735: ({ pos }, player) =>
    finish(
      player,
      selectedDesks(player, pos).filter(({ end }) => end <= now()),
    ),
  5739: ({ id, num }, player) => {
    const row = Object.values(book_compose).find(({ item }) => pairs(item)[0]!.k === id)!;
    if (!take(player, multiply(pairs(row.expend), num))) return NOT_ENOUGH;
    return { ob: grant(player, multiply(pairs(row.item), num)) };
  },
  5744: ({ id }, player) => plan.take(player, id),
};

export const commands = {
  studyplan: {
    help: 'buy the paid track of the research plan, and advance the plan',
    run(player: Player) {
      plan.of(player).spe = 1;
      player.push(5743, { spe: 1 });
      plan.gain(player, 300);
    },
  },
  studydone: {
    help: 'end all researches, and open the desks of the privilege',
    run(player: Player) {
      const desks = Object.values(desksOf(player));
      givePrivilege(player, Privilege.DESKS);
      for (const desk of desks) desk.end = now();
      const cbrv = Object.fromEntries(desks.map(desk => [desk.pos, toReply(desk)]));
      player.push(5736, { cbrv, pd: days(player) });
      player.push(5738, {});
    },
  },
};
