import { isSignedOut } from '../../core/account/account';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { guestTryEvent, sessionStartedEvent } from '../../core/data/telemetry/product-events';
import { telemetryEmitterProvider } from '../../core/data/telemetry/providers';
import { newUuid } from '../../core/data/uuid';
import { ApiFailure } from '../../core/network/failure';
import { soundCuesProvider } from '../../core/platform/sound-cues';
import { PracticeItemResult, SessionDeadline } from '../../core/practice/practice-session';
import { practiceStatusOf, withPracticeFailure } from '../../core/practice/practice-status';
import {
  currentItem,
  currentItemAnswered,
  deadlinePassedAt,
  isOnLastPracticeItem,
  practiceElapsed,
} from '../../core/practice/session-figures';
import {
  advancePracticeItem,
  beginPracticeSubmit,
  completePracticeSession,
  dismissPracticeStatus,
  initialPracticeSession,
  loadingPracticeSession,
  recordPracticeResult,
  runningPracticeSession,
} from '../../core/practice/session-steps';
import type { Time } from '../../core/records/time';
import { controller } from '../../core/state/notifier';
import {
  canCheckLocally,
  findHashedOptionIndex,
  isRightChoice,
  type QuizQuestion,
} from './data/quiz-question';
import type { QuizAnswer } from './data/quiz-results';
import { QuizSetup } from './quiz-setup';
import {
  canCheckCurrentQuestion,
  canContinue,
  canSkip,
  canStartQuiz,
  currentQuizAnswer,
  effectiveQuestionCount,
  submitAnswerList,
} from './quiz-state';

const sessionExpired = ApiFailure.notFound({ code: 'SESSION_EXPIRED' });

/** Each answer gives it as much time again. */
const sessionWindow = 30 * 60_000;

/** One quiz from its set-up to its results. */
export class QuizController extends QuizSetup {
  private sessionTracked = false;

  quizNow = (): Time => this.repository.serverNow();

  async startQuiz(): Promise<void> {
    const { ref, repository, state } = this;
    if (!canStartQuiz(state)) return;
    const session = loadingPracticeSession(state.session);
    this.change({ ...noSession, session });
    const { level, types } = state;
    const count = effectiveQuestionCount(state);
    const reply = await repository.fetchQuizQuestions(level, count, types);
    if (!ref.alive || this.state.session !== session) return;
    const fresh = initialPracticeSession(session);
    if (reply.is === 'Err') {
      const { failure } = reply;
      const isCancelled = failure.is === 'cancelled';
      return this.change({ session: isCancelled ? fresh : withPracticeFailure(fresh, failure) });
    }
    const { questions, sessionId } = reply.value;
    if (questions.length === 0) return this.change({ session: fresh });
    const now = this.quizNow();
    const deadline =
      sessionId === null
        ? null
        : new SessionDeadline({ anchor: now, window: sessionWindow, sliding: true });
    this.change({ session: runningPracticeSession(fresh, questions, now, deadline), sessionId });
    this.trackQuizStart();
  }

  /** Back to the set-up, as it was chosen. */
  resetQuizToSetup(): void {
    const session = initialPracticeSession(this.state.session);
    this.change({ ...noSession, session, metaLoading: false, metaFailure: null });
  }

  // Questions

  async answerQuestion(answer: QuizAnswer): Promise<void> {
    const { session } = this.state;
    const question = currentItem(session);
    if (!question || !canCheckCurrentQuestion(this.state)) return;
    if (this.state.sessionId === null) return this.fail(sessionExpired);
    this.change({ answers: new Map(this.state.answers).set(session.index, answer) });
    if (answer.is !== 'ChoiceAnswer' || !canCheckLocally(question)) return this.checkOnServer();
    this.recordQuizAnswer(question, answer, isRightChoice(question, answer.index));
    await this.confirmAnswerInBackground(question, answer);
  }

  async goToNextQuestion(): Promise<void> {
    const { state } = this;
    if (!canContinue(state) && !canSkip(state)) return;
    if (isOnLastPracticeItem(state.session)) return this.submitAnswers();
    this.change({ session: advancePracticeItem(state.session) });
  }

  checkQuizDeadline(): void {
    const { deadline } = this.state.session;
    if (this.isAsking && deadline && deadlinePassedAt(deadline, this.quizNow())) {
      this.fail(sessionExpired);
    }
  }

  async submitAnswers(): Promise<void> {
    const { ref, repository, state } = this;
    if (state.session.submitKey !== null || !this.isAsking) return;
    if (isSignedOut(ref.read(sessionProvider))) return this.finishQuiz();
    const { sessionId, level } = state;
    if (sessionId === null) return this.fail(sessionExpired);
    const session = beginPracticeSubmit(state.session, newUuid());
    this.change({ session });
    const elapsed = practiceElapsed(session, this.quizNow());
    const reply = await repository.submitQuiz(sessionId, level, submitAnswerList(state), elapsed);
    if (!ref.alive || this.state.session !== session) return;
    if (reply.is === 'Err') return this.applyQuizSubmitFailure(reply.failure);
    this.change({ result: reply.value });
    this.finishQuiz();
  }

  // When something went wrong

  dismiss(): void {
    this.change({ session: dismissPracticeStatus(this.state.session) });
  }

  /** Asks once more for what has failed: the questions, or the verdict on an answer. */
  async retryQuiz(): Promise<void> {
    const { session } = this.state;
    if (session.phase === 'setup') {
      return session.failure ? this.startQuiz() : this.loadQuizMeta();
    }
    if (currentQuizAnswer(this.state) && !currentItemAnswered(session)) await this.checkOnServer();
  }

  private async checkOnServer(): Promise<void> {
    const { ref, repository, state } = this;
    const [question, answer] = [currentItem(state.session), currentQuizAnswer(state)];
    const { sessionId } = state;
    if (!question || !answer || sessionId === null || state.isChecking) return;
    this.dismiss();
    this.change({ isChecking: true });
    const given = { questionId: question.id, answer };
    const reply = await repository.checkQuizAnswer(sessionId, given);
    if (!ref.alive || this.state.sessionId !== sessionId) return;
    this.change({ isChecking: false });
    if (reply.is === 'Ok') this.recordQuizAnswer(question, answer, reply.value);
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
    if (!ref.alive || this.state.sessionId !== sessionId || reply.is === 'Ok') return;
    if (practiceStatusOf(reply.failure) === 'sessionOver') this.change({ trackingLost: true });
  }

  private recordQuizAnswer(question: QuizQuestion, answer: QuizAnswer, correct: boolean): void {
    const { state } = this;
    const result = new PracticeItemResult({ correct, credit: correct ? 1 : 0 });
    const recorded = recordPracticeResult(state.session, result, this.quizNow(), question);
    this.ref.read(soundCuesProvider).playCues(recorded.cues);
    const right = rightChoiceOf(question, answer, correct);
    const index = state.session.items.indexOf(question);
    const revealed = right === null ? state.revealed : new Map(state.revealed).set(index, right);
    this.change({ session: recorded.session, revealed });
  }

  /** What the device has counted is shown; only what ended the session takes its place. */
  private applyQuizSubmitFailure(failure: ApiFailure): void {
    const session = withPracticeFailure(this.state.session, failure);
    const wasAnnounced = this.state.trackingLost && practiceStatusOf(failure) === 'sessionOver';
    if (session.phase === 'halted' && !wasAnnounced) return this.change({ session });
    this.change({ submitFailed: true });
    this.finishQuiz();
  }

  private finishQuiz(): void {
    this.change({ session: completePracticeSession(this.state.session, this.quizNow()) });
  }

  private fail(failure: ApiFailure): void {
    this.change({ session: withPracticeFailure(this.state.session, failure) });
  }

  private trackQuizStart(): void {
    if (this.sessionTracked) return;
    this.sessionTracked = true;
    const telemetry = this.ref.read(telemetryEmitterProvider);
    telemetry.trackEvent(sessionStartedEvent('quiz'));
    if (isSignedOut(this.ref.read(sessionProvider))) telemetry.trackEvent(guestTryEvent('quiz'));
  }

  private get isAsking(): boolean {
    return ['running', 'feedback'].includes(this.state.session.phase);
  }
}

const noSession = {
  sessionId: null,
  answers: new Map(),
  revealed: new Map(),
  isChecking: false,
  result: null,
  submitFailed: false,
  trackingLost: false,
} as const;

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

export const quizControllerProvider = provider(
  'quizControllerProvider',
  controller(() => new QuizController()),
  { auto: true },
);
