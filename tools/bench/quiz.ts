import subscribe from '../../src/account/subscribe/module';
import subscribeViews from '../../src/account/subscribe/views';
import { App } from '../../src/core/App';
import { clock, type Group } from '../../src/engine';
import { exam } from '../../src/modes/quiz/mode';
import { QuizPhase } from '../../src/modes/quiz/types';
import views from '../../src/modes/quiz/views';
import player from '../../src/player/module';
import chat from '../../src/social/chat/module';
import chatViews from '../../src/social/chat/views';
import ui from '../../src/ui/module';
import type { Sides } from '../measure';
import { enter, startGame } from './_game';
import { compareAnimation, maskLists } from './_plain';
import { FRAME_MS, ZOOM } from './_stage';

/** Compares the quiz hall, while the answers of a full room fall, with a copy in plain PixiJS. Runs in the page. */
export const name = 'a frame of the quiz with 150 answers falling';
export const limit = 1.2;
export const drawnLimit = 1.2;
/** Fewer frames than the answers take to fall. */
export const calls = 20;

const [WINDOW, ANSWERS] = [20110, 20147];
const PLAYERS_PER_ANSWER = 50;
/** Time for the pictures to load. */
const LOADING_MS = 2500;
/** After this many frames most answers are falling. */
const FRAMES_TO_FALL = 30;

let question = 0;
/** Asks a question that all players answer at once. */
function ask(): void {
  question = (question % 9) + 1;
  // Id and number of the question, remaining seconds, players by chosen answer, and number of players.
  exam.applyRecord({ s: QuizPhase.ASKED, qi: question, qn: question, rcd: 3600, ac: {}, pn: PLAYERS_PER_ANSWER });
  exam.applyRecord({ ac: { 1: PLAYERS_PER_ANSWER, 2: PLAYERS_PER_ANSWER, 3: PLAYERS_PER_ANSWER } });
  for (let frame = 0; frame < FRAMES_TO_FALL; frame++) clock.advance(FRAME_MS);
}

export async function prepare(): Promise<Sides> {
  await startGame(ZOOM);
  enter([ui, player, subscribe, subscribeViews, chat, chatViews, exam.module, views]);
  ask();
  const hall = App.ViewMgr.open(WINDOW);
  if (!hall) throw new Error('the quiz hall did not open');
  ask();
  await new Promise(loaded => setTimeout(loaded, LOADING_MS));
  ask();
  const { slips } = App.ViewMgr.getOpenView(ANSWERS) as unknown as { slips: Group };
  const falling = slips.children.filter(({ visible }) => visible).length;
  if (falling !== 3 * PLAYERS_PER_ANSWER) throw new Error(`only ${falling} answers are falling`);
  return {
    ...(await compareAnimation(hall, calls, { begin: maskLists, minChanges: PLAYERS_PER_ANSWER })),
    before: ask,
  };
}
