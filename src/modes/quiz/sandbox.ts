import type { Answers, Player } from '../../../sandbox/answers';
import { boards, rowOf } from '../../../sandbox/board';
import { after, now, phases, seededRandom, upTo } from '../../../sandbox/life';
import { grant, pairs } from '../../../sandbox/player';
import { HOME, people } from '../../../sandbox/world';
import { saidIn, say } from '../../social/chat/sandbox';
import { shuffled } from '../shared/sandbox';
import { asked, rightAnswer } from './questions';
import { answer_init } from './tables';
import { type Champion, QuizPhase } from './types';

const [ASK, TELL] = [15, 6];
const LAST = Number(answer_init['maxNum']!.value);
const BOARD = 3;
const [CHANNEL, WORDS] = [7, 1];
/** After this many wrong or missing answers, a player only watches. */
const MISSES = 3;
/** Points for a right answer, and for each second that is left. */
const [RIGHT, SECOND] = [100, 10];
/** Seconds after which the other players answer. */
const THINKING = { least: 1, most: ASK - 2 };
/** Share of questions that the best players can answer, and the worst. */
const KNOWLEDGE = [0.9, 0.15] as const;
const [LATE, OUT] = [{ state: 1841 }, { state: 1842 }];

const LINES = [
  '这题我会！',
  '选第一个，信我@大笑@',
  '书到用时方恨少@流泪@',
  '谁泄的题？',
  '承让承让@抱拳@',
  '我先出局一步，诸位加油@加油@',
  '这也太难了吧',
  '答得真快@点赞@',
  '夜读春秋果然有用',
];

interface Result {
  /** Right and wrong answers, and points. */
  cn: number;
  en: number;
  it: number;
}

interface Evening {
  since: number;
  /** Ids of the questions in their order, and how many have been asked. */
  asks: number[];
  at: number;
  results: Record<number, Result>;
  /** Answers to this question by player, and after how many seconds they arrive. */
  chosen: Record<number, { answer: number; after: number }>;
  /** Seconds since the question was asked. */
  seconds: number;
  tookPart: boolean;
}

const NEW: Result = { cn: 0, en: 0, it: 0 };
const everybody = (player: Player): number[] => [...people.map(({ id }) => id), player.record.id];

function begin(player: Player): Evening {
  const asks = shuffled(player, asked)
    .slice(0, LAST)
    .map(({ id }) => id);
  const evening: Evening = {
    since: now(),
    asks,
    at: 0,
    seconds: 0,
    tookPart: false,
    results: Object.fromEntries(everybody(player).map(id => [id, { ...NEW }])),
    chosen: {},
  };
  player.state['quiz'] = evening;
  return evening;
}

/** Returns the current quiz. If there is none yet, the last one took place before the player joined. */
function eveningOf(player: Player): Evening {
  if (player.state['quiz']) return player.state['quiz'];
  const evening = begin(player);
  for (let number = 1; number <= LAST; number++) {
    ask(player, number);
    judge(player);
  }
  crown(player);
  return evening;
}

// ---- a question -----------------------------------------------------------------------------------------------------

const isOut = ({ results }: Evening, id: number): boolean => results[id]!.en >= MISSES;
const question = ({ asks, at }: Evening): number => asks[at - 1]!;

function ask(player: Player, number: number): void {
  const evening = eveningOf(player);
  const luck = seededRandom(player);
  Object.assign(evening, { at: number, seconds: 0, chosen: {} });
  const right = rightAnswer(question(evening));
  people.forEach(({ id }, index) => {
    if (isOut(evening, id)) return;
    const [best, worst] = KNOWLEDGE;
    const knows = luck() < best - ((best - worst) * index) / people.length;
    const guess = 1 + Math.floor(luck() * 3);
    const after = THINKING.least + Math.floor(luck() ** 2 * (THINKING.most - THINKING.least));
    evening.chosen[id] = { answer: knows ? right : guess, after };
  });
}

/** Returns how many players have chosen each answer so far. */
function counts({ chosen, seconds }: Evening): Record<number, number> {
  const given = Object.values(chosen).filter(({ after }) => after <= seconds);
  return Object.fromEntries([1, 2, 3].map(each => [each, given.filter(({ answer }) => answer === each).length]));
}

/** Sends the new answers every second. */
function listen(player: Player): void {
  after(player, 'quiz answers', 1000, () => {
    const evening = eveningOf(player);
    if (!event.now(player).startsWith('ask')) return;
    const before = Object.values(counts(evening)).join();
    evening.seconds++;
    const ac = counts(evening);
    if (Object.values(ac).join() !== before) player.push(2904, { ac, rcd: secondsLeft(player) });
    if (seededRandom(player)() < 0.25) chatter(player);
    listen(player);
  });
}

function chatter(player: Player): void {
  const luck = seededRandom(player);
  const pick = <T>(list: readonly T[]) => list[Math.floor(luck() * list.length)]!;
  say(player, CHANNEL, pick(people).id, WORDS, { msg: pick(LINES) });
}

function judge(player: Player): void {
  const evening = eveningOf(player);
  const right = rightAnswer(question(evening));
  for (const id of everybody(player)) {
    if (isOut(evening, id)) continue;
    const result = evening.results[id]!;
    const given = evening.chosen[id];
    if (given?.answer === right) {
      result.cn++;
      result.it += RIGHT + SECOND * (ASK - given.after);
    } else result.en++;
  }
  evening.seconds = ASK;
  if (evening.chosen[player.record.id]?.answer === right) grant(player, pairs(answer_init['rightItem']!.value));
}

// ---- places ---------------------------------------------------------------------------------------------------------

function places(player: Player) {
  const { results } = eveningOf(player);
  const { id, n: name, l: level, so } = player.record;
  const own = { ...people[0]!, id, name, level, head: so[1]!, frame: so[2]!, figure: so[3]!, server: HOME.server };
  return [...people, own]
    .map(person => ({ person, result: results[person.id] ?? NEW }))
    .filter(({ result }) => result.it > 0)
    .sort((a, b) => b.result.it - a.result.it)
    .map(({ person, result }, index) => ({
      ...rowOf(person, index + 1),
      ...result,
      an: `${person.server}.${person.name}`,
      sid: person.sid,
      as: { n: person.name, as: person.figure },
    }));
}

const placeOf = (player: Player) => places(player).find(({ i }) => i === player.record.id);

boards[BOARD] = player => ({
  as: places(player),
  me: placeOf(player) ?? { r: 0, i: player.record.id, n: player.record.n, ...own(player) },
});

const own = (player: Player): Result => eveningOf(player).results[player.record.id]!;

function crown(player: Player): void {
  const best: Champion[] = places(player)
    .slice(0, 3)
    .map(({ as, sn }) => ({ n: as.n, sa: sn, as: as.as }));
  player.state['quiz champions'] = best;
}

/** Grants the prize for the player's place, and the one for taking part. */
function reward(player: Player) {
  const r = placeOf(player)?.r ?? 0;
  const bands = answer_init['obtain']!.value.split('|').map(band => band.split(/[-,]/));
  const [, , items = ''] = bands.find(([first, last]) => r >= Number(first) && r <= Number(last)) ?? [];
  return grant(player, pairs(`${items};${answer_init['reward']!.value}`));
}

// ---- the quiz -------------------------------------------------------------------------------------------------------

type Phase = 'rest' | 'opened' | 'over' | `ask${number}` | `tell${number}`;

const ROUNDS = Array.from({ length: LAST }, (_, index) => index + 1);
const SCRIPT = {
  rest: upTo('19:00'),
  opened: 30,
  ...Object.fromEntries(
    ROUNDS.flatMap(number => [
      [`ask${number}`, ASK],
      [`tell${number}`, TELL],
    ]),
  ),
  over: 20,
} as Record<Phase, number | (() => number)>;

const event = phases<Phase>('quiz', SCRIPT, (player, phase) => {
  const number = Number(phase.replace(/\D/g, ''));
  if (phase === 'opened') begin(player);
  // Going back to an earlier question begins a new quiz.
  if (number && eveningOf(player).at > number) {
    begin(player);
    player.push(2904, { s: QuizPhase.OPENED });
  }
  if (phase.startsWith('ask')) {
    ask(player, number);
    listen(player);
    player.push(2905, state(player));
  } else if (phase.startsWith('tell')) {
    if (eveningOf(player).at !== number) ask(player, number);
    judge(player);
    player.push(2906, state(player));
  } else if (phase === 'over') {
    crown(player);
    const ob = eveningOf(player).tookPart && { ob: reward(player) };
    player.push(2907, { ...state(player), ...ob });
  } else player.push(2904, state(player));
});

const secondsLeft = (player: Player): number => Math.ceil(event.left(player) / 1000);

const STAGES = { rest: QuizPhase.WAITING, opened: QuizPhase.OPENED, over: QuizPhase.OVER } as Record<string, number>;

function state(player: Player): object {
  const phase = event.now(player);
  const evening = eveningOf(player);
  const s = STAGES[phase] ?? (phase.startsWith('ask') ? QuizPhase.ASKED : QuizPhase.ANSWERED);
  const { cn, en, it: inte } = own(player);
  const me = player.record.id;
  const told = s === QuizPhase.ANSWERED && { ra: rightAnswer(question(evening)) };
  return {
    s,
    rcd: secondsLeft(player),
    yg: 1,
    tt: player.state['quiz champions'] ?? [],
    ...((s === QuizPhase.ASKED || s === QuizPhase.ANSWERED) && {
      qi: question(evening),
      qn: evening.at,
      ac: counts(evening),
      ma: evening.chosen[me]?.answer ?? 0,
      ...told,
    }),
    ...(s > QuizPhase.WAITING && {
      pn: everybody(player).filter(id => !isOut(evening, id)).length,
      out: Number(isOut(evening, me)),
      cn,
      en,
      inte,
      r: placeOf(player)?.r ?? 0,
    }),
  };
}

export const answers: Answers = {
  2900: (_, player) => state(player),
  2901: ({ answer }, player) => {
    const evening = eveningOf(player);
    const me = player.record.id;
    if (isOut(evening, me)) return OUT;
    if (!event.now(player).startsWith('ask') || evening.chosen[me] || ![1, 2, 3].includes(answer)) return LATE;
    evening.chosen[me] = { answer, after: evening.seconds };
    evening.tookPart = true;
    return { ma: answer, ac: counts(evening) };
  },
  2903: (_, player) => ({ ...state(player), cms: saidIn(player, CHANNEL, eveningOf(player).since) }),
  2908: () => ({}),
};
