import type { Answers, Player } from '../../../sandbox/answers';
import { boards, rowOf } from '../../../sandbox/board';
import { after, now, phases, secondsUntil, seededRandom } from '../../../sandbox/life';
import { grant, pairs } from '../../../sandbox/player';
import { HOME, people } from '../../../sandbox/world';
import { saidIn, say } from '../../social/chat/sandbox';
import { shuffled } from '../shared/sandbox';
import { questionRows, rightAnswer } from './questions';
import { answer_init } from './tables';
import { type Champion, QuizPhase } from './types';

const [ANSWER_SECONDS, REVEAL_SECONDS] = [15, 6];
const QUESTIONS = Number(answer_init['maxNum']!.value);
const BOARD = 3;
const [CHANNEL, TEXT_MESSAGE] = [7, 1];
/** After this many wrong or missing answers, a player only watches. */
const MISSES = 3;
/** Points for a right answer, and for each second that was left then. */
const [ANSWER_POINTS, SECOND_POINTS] = [100, 10];
/** Seconds after which the other players answer. */
const THINKING = { least: 1, most: ANSWER_SECONDS - 2 };
/** Share of questions that the best players can answer, and the worst. */
const KNOWLEDGE = [0.9, 0.15] as const;
/** Replies to an answer that is too late, and to one of a player who is out. */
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

interface Quiz {
  /** When the quiz began. */
  since: number;
  /** Ids of all questions in their order, and the number of the current one, from 1. */
  questionIds: number[];
  questionNumber: number;
  results: Record<number, Result>;
  /** Answers to the current question by player, and after how many seconds they arrive. */
  chosen: Record<number, { answer: number; after: number }>;
  /** Seconds since the question was asked. */
  seconds: number;
  tookPart: boolean;
}

const NO_RESULT: Result = { cn: 0, en: 0, it: 0 };
const everybody = (player: Player): number[] => [...people.map(({ id }) => id), player.record.id];

function begin(player: Player): Quiz {
  const questionIds = shuffled(player, questionRows)
    .slice(0, QUESTIONS)
    .map(({ id }) => id);
  const quiz: Quiz = {
    since: now(),
    questionIds,
    questionNumber: 0,
    seconds: 0,
    tookPart: false,
    results: Object.fromEntries(everybody(player).map(id => [id, { ...NO_RESULT }])),
    chosen: {},
  };
  player.state['quiz'] = quiz;
  return quiz;
}

/** Returns the current or last quiz. At first, it simulates one from before the player joined. */
function quizOf(player: Player): Quiz {
  if (player.state['quiz']) return player.state['quiz'];
  const quiz = begin(player);
  for (let number = 1; number <= QUESTIONS; number++) {
    ask(player, number);
    judge(player);
  }
  saveChampions(player);
  return quiz;
}

// ---- a question -----------------------------------------------------------------------------------------------------

const isOut = ({ results }: Quiz, id: number): boolean => results[id]!.en >= MISSES;
const questionId = ({ questionIds, questionNumber }: Quiz): number => questionIds[questionNumber - 1]!;

function ask(player: Player, number: number): void {
  const quiz = quizOf(player);
  const luck = seededRandom(player);
  Object.assign(quiz, { questionNumber: number, seconds: 0, chosen: {} });
  const right = rightAnswer(questionId(quiz));
  people.forEach(({ id }, index) => {
    if (isOut(quiz, id)) return;
    const [best, worst] = KNOWLEDGE;
    const knows = luck() < best - ((best - worst) * index) / people.length;
    const guess = 1 + Math.floor(luck() * 3);
    const after = THINKING.least + Math.floor(luck() ** 2 * (THINKING.most - THINKING.least));
    quiz.chosen[id] = { answer: knows ? right : guess, after };
  });
}

/** Returns how many players have chosen each answer so far. */
function counts({ chosen, seconds }: Quiz): Record<number, number> {
  const given = Object.values(chosen).filter(({ after }) => after <= seconds);
  return Object.fromEntries([1, 2, 3].map(each => [each, given.filter(({ answer }) => answer === each).length]));
}

/** Sends the new answers every second. */
function sendNewAnswers(player: Player): void {
  after(player, 'quiz answers', 1000, () => {
    const quiz = quizOf(player);
    if (!schedule.phase(player).startsWith('ask')) return;
    const before = Object.values(counts(quiz)).join();
    quiz.seconds++;
    const ac = counts(quiz);
    if (Object.values(ac).join() !== before) player.push(2904, { ac, rcd: secondsLeft(player) });
    if (seededRandom(player)() < 0.25) chatter(player);
    sendNewAnswers(player);
  });
}

function chatter(player: Player): void {
  const luck = seededRandom(player);
  const pick = <T>(list: readonly T[]) => list[Math.floor(luck() * list.length)]!;
  say(player, CHANNEL, pick(people).id, TEXT_MESSAGE, { msg: pick(LINES) });
}

/** Counts the right and wrong answers to the current question, and gives the points and the reward for them. */
function judge(player: Player): void {
  const quiz = quizOf(player);
  const right = rightAnswer(questionId(quiz));
  for (const id of everybody(player)) {
    if (isOut(quiz, id)) continue;
    const result = quiz.results[id]!;
    const given = quiz.chosen[id];
    if (given?.answer === right) {
      result.cn++;
      result.it += ANSWER_POINTS + SECOND_POINTS * (ANSWER_SECONDS - given.after);
    } else result.en++;
  }
  quiz.seconds = ANSWER_SECONDS;
  if (quiz.chosen[player.record.id]?.answer === right) grant(player, pairs(answer_init['rightItem']!.value));
}

// ---- places ---------------------------------------------------------------------------------------------------------

function places(player: Player) {
  const { results } = quizOf(player);
  const { id, n: name, l: level, so } = player.record;
  const own = { ...people[0]!, id, name, level, head: so[1]!, frame: so[2]!, figure: so[3]!, server: HOME.server };
  return [...people, own]
    .map(person => ({ person, result: results[person.id] ?? NO_RESULT }))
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
  me: placeOf(player) ?? { r: 0, i: player.record.id, n: player.record.n, ...ownResult(player) },
});

const ownResult = (player: Player): Result => quizOf(player).results[player.record.id]!;

function saveChampions(player: Player): void {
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

const ROUNDS = Array.from({ length: QUESTIONS }, (_, index) => index + 1);
/** How long each phase lasts, in seconds. */
const SCRIPT = {
  rest: secondsUntil(answer_init['openTime']!.value),
  opened: 30,
  ...Object.fromEntries(
    ROUNDS.flatMap(number => [
      [`ask${number}`, ANSWER_SECONDS],
      [`tell${number}`, REVEAL_SECONDS],
    ]),
  ),
  over: 20,
} as Record<Phase, number | (() => number)>;

const schedule = phases<Phase>('quiz', SCRIPT, (player, phase) => {
  const number = Number(phase.replace(/\D/g, ''));
  if (phase === 'opened') begin(player);
  // The console may go back to an earlier question, which begins a new quiz.
  if (number && quizOf(player).questionNumber > number) {
    begin(player);
    player.push(2904, { s: QuizPhase.OPENED });
  }
  if (phase.startsWith('ask')) {
    ask(player, number);
    sendNewAnswers(player);
    player.push(2905, state(player));
  } else if (phase.startsWith('tell')) {
    if (quizOf(player).questionNumber !== number) ask(player, number);
    judge(player);
    player.push(2906, state(player));
  } else if (phase === 'over') {
    saveChampions(player);
    const ob = quizOf(player).tookPart && { ob: reward(player) };
    player.push(2907, { ...state(player), ...ob });
  } else player.push(2904, state(player));
});

const secondsLeft = (player: Player): number => Math.ceil(schedule.left(player) / 1000);

const PHASE_CODES = { rest: QuizPhase.WAITING, opened: QuizPhase.OPENED, over: QuizPhase.OVER } as Record<
  string,
  number
>;

/**
 * Returns the phase, the question (`qi`, `qn`) with all answers (`ac`) and the player's (`ma`), the number of remaining
 * players (`pn`), and the player's result.
 */
function state(player: Player) {
  const phase = schedule.phase(player);
  const quiz = quizOf(player);
  const s = PHASE_CODES[phase] ?? (phase.startsWith('ask') ? QuizPhase.ASKED : QuizPhase.ANSWERED);
  const { cn, en, it: inte } = ownResult(player);
  const me = player.record.id;
  const revealed = s === QuizPhase.ANSWERED && { ra: rightAnswer(questionId(quiz)) };
  return {
    s,
    rcd: secondsLeft(player),
    // A quiz takes place today.
    yg: 1,
    // The best players of the last quiz.
    tt: player.state['quiz champions'] ?? [],
    ...((s === QuizPhase.ASKED || s === QuizPhase.ANSWERED) && {
      qi: questionId(quiz),
      qn: quiz.questionNumber,
      ac: counts(quiz),
      ma: quiz.chosen[me]?.answer ?? 0,
      ...revealed,
    }),
    ...(s > QuizPhase.WAITING && {
      pn: everybody(player).filter(id => !isOut(quiz, id)).length,
      out: Number(isOut(quiz, me)),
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
    const quiz = quizOf(player);
    const me = player.record.id;
    if (isOut(quiz, me)) return OUT;
    if (!schedule.phase(player).startsWith('ask') || quiz.chosen[me] || ![1, 2, 3].includes(answer)) return LATE;
    quiz.chosen[me] = { answer, after: quiz.seconds };
    quiz.tookPart = true;
    return { ma: answer, ac: counts(quiz) };
  },
  2903: (_, player) => ({ ...state(player), cms: saidIn(player, CHANNEL, quizOf(player).since) }),
  2908: () => ({}),
};
