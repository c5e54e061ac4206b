import type { Answers, Player } from '../../../sandbox/answers';
import { now, phases } from '../../../sandbox/life';
import { collect, PERIOD, startPlan, takeSteps } from '../../../sandbox/plan';
import { any, grant, isNew, pairs, take, times } from '../../../sandbox/player';
import { SHORT, UNMET } from '../../../sandbox/refusals';
import { sells } from '../../account/recharge/sandbox';
import { givePrivilege, Privilege, privilegeDays } from '../../activity/sandbox';
import type { PlanRecord } from '../../common/plan/Plan';
import { mailLetter } from '../../social/mail/sandbox';
import type { StudySlotInfo } from './StudyModel';
import { book_compose, book_plan, book_research, book_ver } from './tables';

export const stock = '30230:26;30231:85;30232:12';

export const openings = { 45901: '3', 45904: 'Object.values(App.UserData.study.getSynthesisMsg())[0]' };

const HOUR = 3_600_000;
const ALL = -1;
const GOLD = 1;
const EXP = 20;

interface Desk extends StudySlotInfo {
  id: number;
  /** When it is done. */
  end: number;
}

interface Study {
  desks: Record<number, Desk>;
  plan: PlanRecord;
}

/** Who has come some way has one research done, and one on its way. */
const begun = (): Study => ({
  desks: {
    1: { pos: 1, id: 3, cd: 0, qua: 5, end: now() },
    2: { pos: 2, id: 2, cd: 0, qua: 4, end: now() + HOUR },
  },
  plan: startPlan({ exp: 250, bget: [1] }),
});

function studyOf(player: Player): Study {
  player.state['study'] ??= isNew(player) ? { desks: {}, plan: startPlan({}) } : begun();
  return player.state['study'];
}

/** Another plan follows. What was reached by then, and not taken, comes by mail. */
const season = phases('researchPlan', { running: PERIOD / 1000 }, player => {
  const study = studyOf(player);
  const left = collect(study.plan, book_plan);
  if (left.length) mailLetter(player, '钻研计划奖励', '本期钻研计划已结束，主公尚有奖励未领取，特此送达。', left);
  study.plan = startPlan({});
  player.push(5743, toldPlan(player));
});

const toldPlan = (player: Player): object => ({ ...studyOf(player).plan, cd: season.left(player) });

sells(book_ver[1].pid, {
  ...{ n: '钻研计划', p: 30 },
  may: player => !studyOf(player).plan.spe,
  paid(player) {
    studyOf(player).plan.spe = 1;
    player.push(5743, { spe: 1 });
    return pairs(book_ver[1].show);
  },
});

const days = (player: Player): number => privilegeDays(player, Privilege.DESKS);
export const tellDesks = (player: Player): void => player.push(5736, { pd: days(player) });

const told = ({ pos, id, qua, end }: Desk): StudySlotInfo => ({ pos, id, qua, cd: Math.max(0, end - now()) });

/** Ends some researches: their desks are empty, and the plan has come further. */
function finish(player: Player, desks: Desk[]): object {
  const study = studyOf(player);
  for (const { pos } of desks) delete study.desks[pos];
  study.plan.exp += EXP * desks.length;
  player.push(5742, { exp: study.plan.exp });
  const ob = desks.flatMap(({ id }) => pairs(any(book_research[id]!.gains.split('|'))));
  return {
    cbrv: Object.fromEntries(desks.map(({ pos }) => [pos, { pos, id: 0, cd: 0 }])),
    ob: grant(player, ob),
  };
}

const wanted = (player: Player, pos: number): Desk[] =>
  Object.values(studyOf(player).desks).filter(desk => pos === ALL || desk.pos === pos);

export const answers: Answers = {
  5737: (_, player) => {
    const { desks } = studyOf(player);
    return { brv: Object.fromEntries(Object.values(desks).map(desk => [desk.pos, told(desk)])), pd: days(player) };
  },
  5741: (_, player) => toldPlan(player),
  5733: ({ pos, id }, player) => {
    const row = book_research[id]!;
    const { desks } = studyOf(player);
    if (desks[pos]) return UNMET;
    if (!take(player, pairs(row.item))) return SHORT;
    desks[pos] = { pos, id, cd: 0, qua: 3 + (id % 3), end: now() + row.time * 1000 };
    return { brv: told(desks[pos]) };
  },
  5734: ({ pos }, player) => {
    const desks = wanted(player, pos);
    const price = desks.reduce(
      (sum, { id, end }) => sum + Math.floor((book_research[id]!.quicken * Math.max(0, end - now())) / 1000),
      0,
    );
    return take(player, [{ k: GOLD, v: price }]) ? finish(player, desks) : SHORT;
  },
  5735: ({ pos }, player) =>
    finish(
      player,
      wanted(player, pos).filter(({ end }) => end <= now()),
    ),
  5739: ({ id, num }, player) => {
    const row = Object.values(book_compose).find(({ item }) => pairs(item)[0]!.k === id)!;
    if (!take(player, times(pairs(row.expend), num))) return SHORT;
    return { ob: grant(player, times(pairs(row.item), num)) };
  },
  5744: ({ id }, player) => takeSteps(player, studyOf(player).plan, book_plan, id),
};

export const commands = {
  studyplan: {
    help: 'buys the second line of the research plan, and brings it further',
    run(player: Player) {
      const { plan } = studyOf(player);
      Object.assign(plan, { spe: 1, exp: plan.exp + 300 });
      player.push(5743, { spe: 1, exp: plan.exp });
    },
  },
  studydone: {
    help: 'ends all researches, and opens the desks of the privilege',
    run(player: Player) {
      const study = studyOf(player);
      givePrivilege(player, Privilege.DESKS);
      for (const desk of Object.values(study.desks)) desk.end = now();
      const cbrv = Object.fromEntries(Object.values(study.desks).map(desk => [desk.pos, told(desk)]));
      player.push(5736, { cbrv, pd: days(player) });
      player.push(5738, {});
    },
  },
};
