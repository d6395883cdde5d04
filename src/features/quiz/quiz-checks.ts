/*
 * Takes the learner's answers, has them judged and records the verdicts. `answerQuestion` first
 * stores the answer and its time under the item's index, then asks `verdictOf`. A verdict from the
 * device is recorded at once and the server hears of it afterwards; without one, `checkOnServer`
 * waits for the reply. Both ways end in `recordQuizAnswer`. After each wait the code makes sure
 * that the controller is alive and the session id unchanged, so a late reply cannot touch another
 * quiz.
 */
import { PracticeItemResult } from '../../core/practice/practice-session';
import { practiceStatusOf, sessionExpired } from '../../core/practice/practice-status';
import { currentItem, deadlinePassedAt } from '../../core/practice/session-figures';
import { recordPracticeResult, withMoreTime } from '../../core/practice/session-steps';
import type { Time } from '../../core/records/time';
import { soundCuesProvider } from '../../core/senses/sound-cues';
import type { QuizQuestion } from './data/quiz-question';
import type { QuizAnswer } from './data/quiz-results';
import { canCheckLocally, findHashedOptionIndex, verdictOf } from './grading';
import { QuizSetup } from './quiz-setup';
import { canCheckCurrentQuestion, currentQuizAnswer } from './quiz-state';

/** Finds out what is right: by itself where it can, else from the server. */
export abstract class QuizChecks extends QuizSetup {
  quizNow = (): Time => this.repository.serverNow();

  /**
   * Declared here because `checkQuizDeadline` has to end the quiz, while the sending itself is
   * left to the subclass.
   */
  abstract submitAnswers(): Promise<void>;

  async answerQuestion(answer: QuizAnswer): Promise<void> {
    this.checkQuizDeadline(); // a page that has rested does not know yet
    // Read only after the deadline check, which may itself have changed the state by failing or
    // submitting.
    const { session, answers, answeredAt } = this.state;
    const question = currentItem(session);
    if (!question || !canCheckCurrentQuestion(this.state)) return;
    // Without a session id an answer could be neither confirmed nor submitted, so it is refused
    // before it is stored.
    if (this.state.sessionId === null) return this.fail(sessionExpired);
    const now = this.quizNow();
    // Stored before the verdict is known, because `checkOnServer` takes the answer from the state,
    // also on a later retry. The maps are copied, as earlier states still hold the old ones.
    this.change({
      session: withMoreTime(session, now),
      answers: new Map(answers).set(session.index, answer),
      answeredAt: new Map(answeredAt).set(session.index, now),
    });
    const verdict = verdictOf(question, answer);
    if (verdict === null) return this.checkOnServer();
    this.recordQuizAnswer(question, answer, verdict);
    await this.confirmAnswerInBackground(question, answer);
  }

  /** What was answered until then counts. */
  checkQuizDeadline(): void {
    const { session, answers } = this.state;
    // A quiz without a session id has no deadline, and outside the asking phases there is nothing
    // left to end.
    if (!this.isAsking || !session.deadline) return;
    if (!deadlinePassedAt(session.deadline, this.quizNow())) return;
    // With no answers there is nothing to submit, so the session fails as expired. Otherwise the
    // answers are sent, unless a held key shows that a submission is already pending.
    if (answers.size === 0) this.fail(sessionExpired);
    else if (session.heldKey === null) void this.submitAnswers();
  }

  /** What had to wait for a connection. A quiz begins only when the learner says so. */
  protected override backOnline(): void {
    // The order matters: missing set-up data is loaded first, then an unfinished check is
    // repeated, and only otherwise does the base class act.
    const { metaFailure, session } = this.state;
    if (metaFailure) void this.loadQuizMeta();
    else if (session.phase === 'running' && session.failure) void this.checkOnServer();
    else super.backOnline();
  }

  protected async checkOnServer(): Promise<void> {
    const { ref, repository, state } = this;
    // Question and answer come from the state as it was at the start, so the verdict is recorded
    // for the pair that was sent. `isChecking` keeps a second check from starting meanwhile.
    const [question, answer] = [currentItem(state.session), currentQuizAnswer(state)];
    const { sessionId } = state;
    if (!question || !answer || sessionId === null || state.isChecking) return;
    this.dismiss();
    this.change({ isChecking: true });
    const given = { questionId: question.id, answer };
    const reply = await repository.checkQuizAnswer(sessionId, given);
    // Compares with the present state, not the earlier copy. A reset sets the session id to null
    // and clears `isChecking`, so nothing needs tidying up here.
    if (!ref.alive || this.state.sessionId !== sessionId) return;
    this.change({ isChecking: false });
    if (reply.is === 'Ok') return this.recordQuizAnswer(question, answer, reply.value);
    // A session that is over is noted without an error, and a cancelled request passes silently.
    // Other failures are shown and can be retried.
    if (practiceStatusOf(reply.failure) === 'sessionOver') this.change({ trackingLost: true });
    else if (reply.failure.is !== 'cancelled') this.fail(reply.failure);
  }

  /** The verdict of the device stands. Only the end of the session is news. */
  private async confirmAnswerInBackground(
    { id: questionId }: QuizQuestion,
    answer: QuizAnswer,
  ): Promise<void> {
    const { ref, repository } = this;
    const { sessionId } = this.state;
    if (sessionId === null) return;
    const reply = await repository.checkQuizAnswer(sessionId, { questionId, answer });
    // An Ok reply ends here even if its verdict differs, and ordinary failures are ignored.
    if (!ref.alive || this.state.sessionId !== sessionId || reply.is === 'Ok') return;
    if (practiceStatusOf(reply.failure) === 'sessionOver') this.change({ trackingLost: true });
  }

  private recordQuizAnswer(question: QuizQuestion, answer: QuizAnswer, correct: boolean): void {
    const { state } = this;
    const result = new PracticeItemResult({ correct, credit: correct ? 1 : 0 });
    // Found by identity, so it has to be the very object from the session's items, not a copy.
    const index = state.session.items.indexOf(question);
    // The moment of answering counts, not that of the verdict, so a slow reply does not lengthen
    // the answer.
    const answeredAt = state.answeredAt.get(index) ?? this.quizNow();
    const recorded = recordPracticeResult(state.session, result, answeredAt, question);
    this.ref.read(soundCuesProvider).playCues(recorded.cues);
    const right = rightChoiceOf(question, answer, correct);
    const revealed = right === null ? state.revealed : new Map(state.revealed).set(index, right);
    this.change({ session: recorded.session, revealed });
  }

  protected get isAsking(): boolean {
    return ['running', 'feedback'].includes(this.state.session.phase);
  }
}

/**
 * Finds the choice to reveal. A right answer reveals itself. After a wrong pick of 2 among four
 * choices, the indexes 0 to 3 are hashed until one fits. Null means that nothing can be revealed,
 * as for orders or choices that only the server can judge.
 */
function rightChoiceOf(
  question: QuizQuestion,
  answer: QuizAnswer,
  correct: boolean,
): number | null {
  if (answer.is !== 'ChoiceAnswer') return null;
  if (correct) return answer.index;
  if (!canCheckLocally(question)) return null;
  const { nonce, answerToken, choices } = question;
  return findHashedOptionIndex(nonce ?? '', answerToken ?? '', choices.length);
}
