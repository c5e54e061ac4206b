import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { FRIENDS_SYSTEM } from '../../core/systems';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import { type Group, ItemRenderer, type ItemTap, Rows, UIEvent } from '../../engine';
import { Composer } from '../../social/chat/Composer';
import { FriendEvent } from '../../social/friend/FriendEvent';
import { ChatNewEvent, DateUtils, UIUtils, withSkin } from '../../ui';
import { openChatChannel } from '../shared/talk';
import { answerText, choose, exam, mayAnswer, questionCount, questionText, TALK } from './mode';
import { Slips } from './Slips';
import { QuizPhase } from './types';

const CHAT_VIEW = 40814;
const ONE_UNIT_FORMAT = 4;
const CHOICES = [1, 2, 3];
/** Id of the text for a player who is out. */
const OUT_TEXT = 1640;

/** Ids of the texts for the remaining time, by phase. */
const COUNTDOWN_TEXTS: Record<number, number> = {
  [QuizPhase.OPENED]: 1628,
  [QuizPhase.ASKED]: 1614,
  [QuizPhase.OVER]: 1621,
};
/** Ids of the texts for the time until the next question, and until the result. */
const [NEXT_QUESTION_TEXT, RESULT_TEXT] = [1632, 1633];
/** Ids of the notes before the first question and after the last one, by phase. */
const NOTE_TEXTS: Record<number, number> = { [QuizPhase.OPENED]: 1616, [QuizPhase.OVER]: 1617 };

interface Choice {
  id: number;
  /** Whether this is the right answer, once it is revealed. */
  select: boolean;
  isGray: boolean;
  /** How many players have chosen this answer, if the server sends the number. */
  count?: number;
}

export class ExamOptionItemRenderer extends withSkin(ItemRenderer<Choice>, 'ExamOptionItemSkin') {
  protected override dataChanged(): void {
    const { id, select, isGray, count } = this.data;
    this.anwser.text = answerText(id);
    this.rightImage.visible = select;
    UIUtils.setGrayFilter(this.bg, isGray);
    this.count.text = count === undefined ? '' : App.tr(1635, count);
  }
}

/** The questions, the answers of all players, and the chat of the room. */
export class ExamAnswerView extends withSkin(BaseUiView, 'ExamAnswerSkin') {
  readonly #composer = new Composer(this);
  readonly #slips = new Slips(this.slips);
  /** Number of the question that is shown, or 0 before the first draw. */
  #shownQuestion = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.socialBtn.label = App.tr(1059);
    this.newtip.text = App.tr(7832);
    this.list.renderer = ExamOptionItemRenderer;
  }

  override getContainer(): Group {
    return this.chatGp;
  }

  override open(): void {
    super.open();
    const { scope } = this;
    this.#shownQuestion = 0;
    this.#slips.open(scope);
    scope.listen(this.list, UIEvent.ITEM_TAP, ({ data }: { data?: ItemTap }) => this.#choose(data!.item as Choice));
    scope.every(1000, this.#showTime, this);
    exam.follow(scope, () => this.#draw());
    this.#openTalk();
  }

  // ---- the question ------------------------------------------------------------------------------------------------

  #choose({ id }: Choice): void {
    if (exam.data.out && exam.data.s === QuizPhase.ASKED) ui.toast(App.tr(OUT_TEXT));
    else void choose(id);
  }

  #draw(): void {
    const { s: phase, qi: questionId, qn: questionNumber, ra: rightAnswer, out: isOut, pn: playersLeft } = exam.data;
    const hasQuestion = phase === QuizPhase.ASKED || phase === QuizPhase.ANSWERED;
    this.numLabel.text = hasQuestion ? App.tr(1630, questionNumber, questionCount()) : '';
    this.roomLabel.text = playersLeft === undefined ? '' : App.tr(1639, playersLeft);
    this.examLabel.text = hasQuestion ? questionText(questionId) : '';
    this.solutionLabel.text = phase === QuizPhase.ANSWERED ? App.tr(1631, answerText(rightAnswer)) : '';
    this.tipsLabel.text = hasQuestion ? (isOut ? App.tr(OUT_TEXT) : '') : App.tr(NOTE_TEXTS[phase] ?? 1629);
    for (const label of [this.examLabel, this.solutionLabel, this.tipsLabel])
      label.includeInLayout = label.visible = Boolean(label.text);
    this.list.visible = hasQuestion;
    this.list.rows = new Rows(CHOICES.map(id => this.#choice(id)));
    this.#showSlips(hasQuestion);
    this.#showTime();
  }

  #choice(id: number): Choice {
    const { s: phase, ra: rightAnswer, ma: ownAnswer, ac: answerCounts } = exam.data;
    const isRevealed = phase === QuizPhase.ANSWERED;
    return {
      id,
      select: isRevealed && id === rightAnswer,
      isGray: id !== ownAnswer && (isRevealed || !mayAnswer()),
      count: answerCounts[id],
    };
  }

  #showSlips(hasQuestion: boolean): void {
    const { s: phase, qn: questionNumber, ra: rightAnswer, ac: answerCounts, pn: playersLeft = 0 } = exam.data;
    const isNew = this.#shownQuestion !== questionNumber;
    if (isNew || !hasQuestion) this.#slips.clear();
    if (!hasQuestion) return;
    // When the view opens, the slips for earlier answers are there already, without an animation.
    this.#slips.fill(
      phase === QuizPhase.ANSWERED ? { [rightAnswer]: answerCounts[rightAnswer] ?? 0 } : answerCounts,
      playersLeft,
      !this.#shownQuestion,
    );
    if (phase === QuizPhase.ANSWERED) this.#slips.keepOnly(rightAnswer);
    this.#shownQuestion = questionNumber;
  }

  #showTime(): void {
    const { s: phase, rcd: phaseEnds, ra: rightAnswer, qn: questionNumber } = exam.data;
    const isLast = rightAnswer && questionNumber === questionCount();
    const afterAnswer = isLast ? RESULT_TEXT : NEXT_QUESTION_TEXT;
    const text = phase === QuizPhase.ANSWERED ? afterAnswer : COUNTDOWN_TEXTS[phase];
    this.timeLabel.text = text ? App.tr(text, DateUtils.formatByType(phaseEnds.leftMs, ONE_UNIT_FORMAT)) : '';
  }

  // ---- chat -------------------------------------------------------------------------------------------------------

  #openTalk(): void {
    const { scope } = this;
    const showNewMessagesButton = (on: boolean) => () => {
      this.newmsgGp.visible = on;
    };
    showNewMessagesButton(false)();
    scope.on(ChatNewEvent.CHAT_SHOW_NEW_TIP, showNewMessagesButton(true));
    scope.on(ChatNewEvent.CHAT_HIDE_NEW_TIP, showNewMessagesButton(false));
    scope.tap(this.newmsgGp, () => App.EventMgr.event(ChatNewEvent.CHAT_UPDATE_NEW_MSG));
    scope.tap(
      this.socialBtn,
      () => GameUtils.systemCanOpen(FRIENDS_SYSTEM) && App.EventMgr.event(FriendEvent.OPEN_FRIEND_VIEW),
    );
    openChatChannel(this, this.#composer, CHAT_VIEW, TALK);
  }
}
