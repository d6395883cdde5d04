import { isSignedOut } from '../../core/account/account';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { guestTryEvent, sessionStartedEvent } from '../../core/data/telemetry/product-events';
import { telemetryEmitterProvider } from '../../core/data/telemetry/providers';
import { ApiFailure } from '../../core/network/failure';
import { SessionDeadline } from '../../core/practice/practice-session';
import { practiceStatusOf, withPracticeFailure } from '../../core/practice/practice-status';
import {
  currentItemAnswered,
  isOnLastPracticeItem,
  practiceElapsed,
} from '../../core/practice/session-figures';
import {
  advancePracticeItem,
  beginPracticeSubmit,
  completePracticeSession,
  initialPracticeSession,
  loadingPracticeSession,
  runningPracticeSession,
} from '../../core/practice/session-steps';
import { newUuid } from '../../core/records/uuid';
import { controller } from '../../core/state/notifier';
import { QuizChecks, sessionExpired } from './quiz-checks';
import {
  canContinue,
  canSkip,
  canStartQuiz,
  currentQuizAnswer,
  effectiveQuestionCount,
  submitAnswerList,
} from './quiz-state';

/** Each answer gives it as much time again. */
const sessionWindow = 30 * 60_000;

/** One quiz from its set-up to its results. */
export class QuizController extends QuizChecks {
  private sessionTracked = false;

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

  async goToNextQuestion(): Promise<void> {
    const { state } = this;
    if (!canContinue(state) && !canSkip(state)) return;
    if (isOnLastPracticeItem(state.session)) return this.submitAnswers();
    this.change({ session: advancePracticeItem(state.session) });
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

  /** Asks once more for what has failed: the questions, or the verdict on an answer. */
  async retryQuiz(): Promise<void> {
    const { session } = this.state;
    if (session.phase === 'setup') {
      return session.failure ? this.startQuiz() : this.loadQuizMeta();
    }
    if (currentQuizAnswer(this.state) && !currentItemAnswered(session)) await this.checkOnServer();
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

  private trackQuizStart(): void {
    if (this.sessionTracked) return;
    this.sessionTracked = true;
    const telemetry = this.ref.read(telemetryEmitterProvider);
    telemetry.trackEvent(sessionStartedEvent('quiz'));
    if (isSignedOut(this.ref.read(sessionProvider))) telemetry.trackEvent(guestTryEvent('quiz'));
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

export const quizControllerProvider = provider(
  'quizControllerProvider',
  controller(() => new QuizController()),
  { auto: true },
);
