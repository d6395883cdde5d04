/*
 * Leads a quiz from loading its questions to handing in the answers. `startQuiz` clears the last
 * quiz, fetches questions and sets the session running; the inherited checks then judge each
 * answer, and `goToNextQuestion` moves on or submits after the last item. A signed-out learner's
 * quiz is completed on the device, while a signed-in one is sent through the outbox. `retryQuiz`
 * reads from the state which of these steps has failed and repeats that one.
 */
import { isSignedOut } from '../../core/account/account';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { guestTryEvent, sessionStartedEvent } from '../../core/data/telemetry/product-events';
import { telemetryEmitterProvider } from '../../core/data/telemetry/providers';
import { answerDeadline } from '../../core/practice/practice-session';
import { sessionExpired, withPracticeFailure } from '../../core/practice/practice-status';
import {
  currentItemAnswered,
  isOnLastPracticeItem,
  practiceElapsed,
} from '../../core/practice/session-figures';
import {
  advancePracticeItem,
  completePracticeSession,
  initialPracticeSession,
  loadingPracticeSession,
  runningPracticeSession,
} from '../../core/practice/session-steps';
import { controller } from '../../core/state/notifier';
import type { QuizSubmitResult } from './data/quiz-results';
import { QuizChecks } from './quiz-checks';
import {
  canContinue,
  canSkip,
  canStartQuiz,
  currentQuizAnswer,
  effectiveQuestionCount,
  submitAnswerList,
} from './quiz-state';

/** One quiz from its set-up to its results. */
export class QuizController extends QuizChecks {
  /**
   * Not part of `noSession`, so it outlasts a reset: further quizzes on the same controller are
   * not tracked as new starts.
   */
  private sessionTracked = false;

  async startQuiz(): Promise<void> {
    const { ref, repository, state } = this;
    if (!canStartQuiz(state)) return;
    // This object also serves as a mark. If a reset or another start replaces it during the
    // request, the comparison after the wait fails and the old reply is dropped.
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
      // A cancelled request leads back to the set-up without an error. Other failures are kept in
      // the session, where `retryQuiz` finds them.
      return this.change({ session: isCancelled ? fresh : withPracticeFailure(fresh, failure) });
    }
    const { questions, sessionId } = reply.value;
    // An empty page returns to the set-up, since a running session needs an item to show.
    if (questions.length === 0) return this.change({ session: fresh });
    const now = this.quizNow();
    // Without a session id no deadline is set, and `checkQuizDeadline` then does nothing.
    const deadline = sessionId === null ? null : answerDeadline(now);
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
    // Either permission is enough: to go on after an answer, or to skip the question.
    if (!canContinue(state) && !canSkip(state)) return;
    if (isOnLastPracticeItem(state.session)) return this.submitAnswers();
    this.change({ session: advancePracticeItem(state.session) });
  }

  async submitAnswers(): Promise<void> {
    const { ref, repository, state } = this;
    // Also reached from the deadline check, so a call in another phase has to end without effect.
    if (!this.isAsking) return;
    const now = this.quizNow();
    // Comes before the session id is needed: a signed-out learner's quiz ends here and nothing is
    // sent.
    if (isSignedOut(ref.read(sessionProvider))) {
      return this.change({ session: completePracticeSession(state.session, now) });
    }
    const { sessionId, level } = state;
    if (sessionId === null) return this.fail(sessionExpired);
    const given = submitAnswerList(state);
    const quiz = { sessionId, level, given, elapsed: practiceElapsed(state.session, now) };
    // `submit` supplies the key that travels as `clientMutationId`, and `hear`, through which the
    // result comes back.
    await this.submit<QuizSubmitResult>((key, hear) => repository.submitQuiz(key, quiz, hear));
  }

  /** Asks once more for what has failed: the questions, the result, or the verdict on an answer. */
  async retryQuiz(): Promise<void> {
    const { session } = this.state;
    // In the set-up a failure in the session means that the questions did not load. Without one,
    // the level's figures are fetched again.
    if (session.phase === 'setup') {
      return session.failure ? this.startQuiz() : this.loadQuizMeta();
    }
    // A held key belongs to a submission, so this is tried before any single answer is checked.
    if (session.heldKey !== null) return this.submitAnswers();
    // An answer that is stored while its item still counts as unanswered is waiting for its
    // verdict.
    if (currentQuizAnswer(this.state) && !currentItemAnswered(session)) await this.checkOnServer();
  }

  private trackQuizStart(): void {
    if (this.sessionTracked) return;
    this.sessionTracked = true;
    const telemetry = this.ref.read(telemetryEmitterProvider);
    telemetry.trackEvent(sessionStartedEvent('quiz'));
    if (isSignedOut(this.ref.read(sessionProvider))) telemetry.trackEvent(guestTryEvent('quiz'));
  }
}

/**
 * Spread into the state at each start and reset, so the same empty maps are shared by successive
 * quizzes. `as const` does not freeze their contents: they have to be copied before an entry is
 * added, as `answerQuestion` does.
 */
const noSession = {
  sessionId: null,
  answers: new Map(),
  answeredAt: new Map(),
  revealed: new Map(),
  isChecking: false,
  result: null,
  isLate: false,
  submitFailed: false,
  trackingLost: false,
} as const;

export const quizControllerProvider = provider(
  'quizControllerProvider',
  controller(() => new QuizController()),
  { auto: true },
);
