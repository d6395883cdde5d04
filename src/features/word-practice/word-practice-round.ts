/*
 * Runs the round in a circle: showNext takes a question from the queue, an answer method grades
 * it, recordAnswer stores the verdict, and advance shows the next question or ends the round. A
 * question that can be graded here needs no request; a choice without a local grade is checked by
 * the server, and a wrong reading may ask it for the right one. The methods share the state, where
 * showing names the question and its attempt, and one timer for going on without a press. After a
 * wait for the server the state is looked at again, since the learner may have moved on.
 */
import type { ApiFailure } from '../../core/network/failure';
import { clockProvider } from '../../core/platform/clock';
import { PracticeItemResult } from '../../core/practice/practice-session';
import { practiceStatusOf, sessionExpired } from '../../core/practice/practice-status';
import { deadlinePassedAt } from '../../core/practice/session-figures';
import { recordPracticeResult, withMoreTime } from '../../core/practice/session-steps';
import { hapticsProvider } from '../../core/senses/haptics';
import type { WordReadingQuestion } from './data/practice-question';
import type { GivenWord, WordPracticeAnswer } from './data/word-practice-repository';
import { gradeChoice, gradeReading } from './grading';
import { requeueForRepeat, takeNext } from './question-queue';
import { WordPracticeSetup } from './word-practice-setup';
import {
  canAdvance,
  canAnswer,
  currentQuestion,
  isFirstShowing,
  queueIsEmpty,
  ReadingReveal,
  type WordPracticeState,
} from './word-practice-state';

/** How long an answer stays when the next question comes by itself. */
const pauses = { right: 900, wrong: 2000 };

/** Asks one question after the other, and grades the answers. */
export abstract class WordPracticeRound extends WordPracticeSetup {
  /**
   * Cancels the waiting step to the next question. It does nothing until the first one is
   * scheduled.
   */
  private stopAdvance = () => {};

  build() {
    // Wrapped in a function, so that disposal calls the canceller stored last and not the empty
    // one from the start.
    this.ref.onDispose(() => this.stopAdvance());
    return super.build();
  }

  /**
   * Called when the queue has run empty, and also early when the server no longer knows a session
   * that has answers.
   */
  protected abstract finishSession(): Promise<void>;

  async answerChoice(index: number): Promise<void> {
    this.expireIfPastDeadline(); // a page that has rested does not know yet
    const question = currentQuestion(this.state);
    if (question?.is !== 'WordChoiceQuestion' || !canAnswer(this.state)) return;
    // Refuses an index without a choice: with four choices 0 to 3 pass, while 4 and -1 do not.
    if (!(index in question.choices)) return;
    const grade = gradeChoice(question, index);
    // No grade means that the question does not carry its solution, so the server has to judge.
    if (!grade) return this.checkChoiceOnServer(question.qid, index);
    const { showing, revealed, options } = this.state;
    this.recordAnswer(index, grade.correct);
    // A right answer marks its choice in any case. After a miss the right choice is marked only if
    // the option allows it, so with the option off it stays unknown for a later repeat.
    if (showing && grade.correctIndex !== null && (grade.correct || options.showAnswerWhenWrong)) {
      this.change({ revealed: new Map(revealed).set(showing.index, grade.correctIndex) });
    }
    this.scheduleAutoAdvance(grade.correct);
  }

  /** An empty text gives up. */
  async answerReading(typed: string): Promise<void> {
    const { ref } = this;
    this.expireIfPastDeadline();
    // Held to see after the wait whether the same showing is still on the page.
    const { showing } = this.state;
    const question = currentQuestion(this.state);
    if (question?.is !== 'WordReadingQuestion' || !canAnswer(this.state)) return;
    const isRight = gradeReading(question, typed);
    this.recordAnswer(typed, isRight);
    if (!isRight) {
      // One of the two spellings is enough to reveal the reading without a request. Otherwise the
      // server is asked, after the verdict has been recorded.
      const { answers } = question;
      if (answers?.kana || answers?.romaji) this.revealReading(answers);
      else await this.revealReadingFromServer(question, typed);
    }
    // Nobody has read yet what has only just come.
    if (ref.alive && this.state.showing === showing) this.scheduleAutoAdvance(isRight);
  }

  async advance(): Promise<void> {
    // Buttons and the timer both end up here, so a call that comes too early or too late is
    // stopped by this check.
    if (!canAdvance(this.state)) return;
    // After a press the timer may still be waiting, and would skip the question shown next.
    this.cancelAdvance();
    if (queueIsEmpty(this.state)) await this.finishSession();
    else this.showNext();
  }

  expireIfPastDeadline(): void {
    const { session, trackingLost } = this.state;
    // Once tracking is lost there is nothing more to find out, and a session without a deadline
    // does not expire.
    if (trackingLost || !session.deadline) return;
    if (deadlinePassedAt(session.deadline, this.repository.serverNow())) this.loseTracking();
  }

  protected showNext(): void {
    const { queue, showing } = takeNext(this.state.queue);
    const { session } = this.state;
    // A repeat leaves the session index and phase alone, so progress does not jump back to an
    // earlier question.
    const isNew = showing?.attempt === 1;
    this.change({
      queue,
      showing,
      session: isNew ? session.copy({ index: showing.index, phase: 'running' }) : session,
      picked: null,
      showingCorrect: null,
      shownAt: this.repository.serverNow(),
    });
  }

  protected cancelAdvance(): void {
    this.stopAdvance();
  }

  /** Only the first answer to a question counts; with each the session goes on. */
  private recordAnswer(
    answer: GivenWord,
    correct: boolean,
    answeredAt = this.repository.serverNow(),
  ): void {
    // The state from before the change: isFirstShowing and counted must judge the showing without
    // the verdict that is being written.
    const { state } = this;
    const { showing, queue, options } = state;
    if (!showing) return;
    const comesBack = !correct && options.smartRepeat;
    // One change for all, so that no reader sees a verdict without its queue. The counted part is
    // spread last: on a first showing its session replaces the one given above, and on a repeat
    // nothing is added.
    this.change({
      session: withMoreTime(state.session, answeredAt),
      queue: comesBack ? requeueForRepeat(queue, showing) : queue,
      picked: answer,
      showingCorrect: correct,
      ...(isFirstShowing(state) && this.counted(state, { answer, answeredAt }, correct)),
    });
    this.ref.read(hapticsProvider)(correct ? 'selection' : 'medium');
  }

  private counted(
    state: WordPracticeState,
    given: Pick<WordPracticeAnswer, 'answer' | 'answeredAt'>,
    correct: boolean,
  ) {
    const { answeredAt } = given;
    const index = state.showing?.index ?? state.session.index;
    // Shown at 1000 and answered at 2500 gives 1500. Without a time of showing the result is -1,
    // and like a clock that has moved back it is sent as null instead of a wrong duration.
    const elapsed = state.shownAt === null ? -1 : answeredAt - state.shownAt;
    const result = new PracticeItemResult({ correct, credit: correct ? 1 : 0 });
    const counted = {
      ...given,
      questionId: state.session.items[index]?.qid ?? '',
      responseMs: elapsed < 0 ? null : Math.trunc(elapsed),
    };
    return {
      session: recordPracticeResult(state.session, result, answeredAt).session,
      answers: new Map(state.answers).set(index, counted),
    };
  }

  private async checkChoiceOnServer(questionId: string, index: number): Promise<void> {
    const { ref, repository } = this;
    const { sessionId, session } = this.state;
    if (sessionId === null) return this.fail(sessionExpired);
    // Taken before the request and used for the answer too, so the wait for the server does not
    // count as time to respond.
    const now = repository.serverNow();
    // Marks the choice at once, while the verdict is still open.
    this.change({ session: withMoreTime(session, now), picked: index, isChecking: true });
    const reply = await repository.checkWordAnswer(sessionId, questionId, index);
    // Another session, or none, has taken its place, and the verdict would land on the wrong
    // question.
    if (!ref.alive || this.state.sessionId !== sessionId) return;
    this.change({ isChecking: false });
    if (reply.is === 'Err') return this.applyCheckFailure(reply.failure);
    this.recordAnswer(index, reply.value.correct, now);
    this.scheduleAutoAdvance(reply.value.correct);
  }

  /** The verdict stands already, and the learner may go on without it. */
  private async revealReadingFromServer(
    question: WordReadingQuestion,
    typed: string,
  ): Promise<void> {
    const { ref, repository } = this;
    const { sessionId, showing, options, session } = this.state;
    // A repeat does not ask again, and with the option off the reading is not fetched at all.
    const isWanted = options.showAnswerWhenWrong && isFirstShowing(this.state);
    if (!showing || !isWanted || sessionId === null) return;
    const reply = await repository.checkWordAnswer(sessionId, question.qid, typed);
    // Compared by start time, because the session object changes with every answer. Moving on
    // within the same session is fine: the reveal is stored under the index it was asked for.
    if (!ref.alive || this.state.session.startedAt !== session.startedAt) return;
    if (reply.is === 'Ok') this.revealReading(reply.value, showing.index);
    else if (practiceStatusOf(reply.failure) === 'sessionOver') this.loseTracking();
  }

  private revealReading(
    { kana, romaji }: Pick<ReadingReveal, 'kana' | 'romaji'>,
    index = this.state.showing?.index ?? -1,
  ): void {
    // A copy, so that the map in the earlier state stays as it was.
    const known = new Map(this.state.readingReveals);
    this.change({ readingReveals: known.set(index, new ReadingReveal({ kana, romaji })) });
  }

  /** Where the server has forgotten what it asked, nobody can tell what is right: the round ends. */
  private applyCheckFailure(failure: ApiFailure): void {
    if (failure.is === 'cancelled') return;
    // With at least one answer there is something to hand in, so the round is finished. With none
    // the failure itself is shown.
    const isOver = practiceStatusOf(failure) === 'sessionOver' && this.state.answers.size > 0;
    if (isOver) void this.finishSession();
    else this.fail(failure);
  }

  private loseTracking(): void {
    // Outside these phases no question is open, and the passing of the deadline changes nothing.
    const isAsking = ['running', 'feedback'].includes(this.state.session.phase);
    if (isAsking) this.change({ trackingLost: true });
  }

  private scheduleAutoAdvance(correct: boolean): void {
    // Replaces a step that is still waiting, so two timers never run for one question.
    this.cancelAdvance();
    if (!this.state.options.autoAdvance) return;
    const pause = correct ? pauses.right : pauses.wrong;
    this.stopAdvance = this.ref.read(clockProvider).after(pause, () => void this.advance());
  }
}
