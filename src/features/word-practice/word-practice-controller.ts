/*
 * Takes a word practice from its set-up through a session to the summary. A request goes out
 * through beginSession, and its reply either fills the queue and shows the first question or
 * leaves a reason why there is none. The inherited round then asks and grades, and calls
 * finishSession, which submits the answers or completes the session here when the server keeps
 * none. The key decides the kind of practice: a station makes it a ride that starts itself, null
 * lets the learner choose first.
 */
import { family } from '../../core/account/provider';
import { sessionStartedEvent } from '../../core/data/telemetry/product-events';
import { telemetryEmitterProvider } from '../../core/data/telemetry/providers';
import type { ApiFailure } from '../../core/network/failure';
import { answerDeadline } from '../../core/practice/practice-session';
import { practiceStatusOf, withPracticeFailure } from '../../core/practice/practice-status';
import {
  completePracticeSession,
  initialPracticeSession,
  loadingPracticeSession,
  runningPracticeSession,
} from '../../core/practice/session-steps';
import type { Time } from '../../core/records/time';
import { controller } from '../../core/state/notifier';
import { collect } from '../collection/collect-word';
import {
  readCollectWordsResult,
  type WordPracticeResult,
  type WordPracticeSession,
} from './data/practice-replies';
import type { WordPracticeRequest } from './data/word-practice-repository';
import { freshQueue } from './question-queue';
import { WordPracticeRound } from './word-practice-round';
import {
  answersInOrder,
  canStart,
  missedItemIndexes,
  mostQuestions,
  noRound,
  queueIsEmpty,
} from './word-practice-state';

const questionsOfRide = 15;

/** The practice of words from its set-up to its summary; or a ride, which begins at once. */
export class WordPracticeController extends WordPracticeRound {
  /**
   * Stays true for the life of the controller, so a second session in it sends no second event.
   */
  private sessionTracked = false;

  /**
   * An arrow function, so that it can be handed over as a clock without losing this.
   */
  practiceNow = (): Time => this.repository.serverNow();

  /** What the page begins with. */
  open(): Promise<void> {
    return this.key ? this.startFromStation() : this.loadSources();
  }

  async startSession(): Promise<void> {
    const { source, mode, level, requestedCount, sources } = this.state;
    if (!canStart(this.state)) return;
    // The count may have been chosen before the limit was known: 50 requested where mostQuestions
    // gives 10 asks for 10.
    const count = Math.min(requestedCount, mostQuestions(sources));
    // The other sources send an empty list, as the level does not narrow them.
    const levels = source === 'level' ? [level] : [];
    await this.beginSession({ source, mode, count, levels });
  }

  /** Rides to the station of the page, for the first time or once more. */
  async startFromStation(): Promise<void> {
    const { key: ride } = this;
    const { phase } = this.state.session;
    // During loading or a running round a second call does nothing, so questions already asked are
    // not thrown away.
    if (!ride || !['setup', 'summary', 'halted'].includes(phase)) return;
    const [source, mode] = ['conquest', 'meaning'] as const;
    this.change({ source, mode });
    await this.beginSession({ source, mode, count: questionsOfRide, ride });
  }

  /** What was missed, once more. The server is told nothing of it. */
  replayMissed(): void {
    const { session, degraded, guest, readingReveals } = this.state;
    const missed = missedItemIndexes(this.state);
    const items = missed.flatMap((index) => session.items[index] ?? []);
    if (items.length === 0) return;
    // Reveals are kept by item index, and the replay numbers its items anew. With items 2 and 5
    // missed, a reveal stored at 5 moves to 1.
    const known = missed.flatMap((index, place) => {
      const reveal = readingReveals.get(index);
      return reveal ? [[place, reveal] as const] : [];
    });
    // noRound comes first so that the fields below it win. isReplay is what later keeps
    // finishSession from submitting these answers.
    this.change({
      ...noRound,
      degraded,
      guest,
      isReplay: true,
      readingReveals: new Map(known),
      session: runningPracticeSession(session, items, this.repository.serverNow()),
      queue: freshQueue(items.length),
    });
    this.showNext();
  }

  async collectWords(wordIds: readonly number[]): Promise<void> {
    const { ref } = this;
    // One request at a time: a second tap while the first is out is dropped.
    if (this.state.isCollecting || wordIds.length === 0) return;
    this.change({ isCollecting: true, collectFailed: false });
    const request = { path: '/api/word-practice/collect', body: { wordIds } };
    const answer = await collect(ref, wordIds, request, readCollectWordsResult);
    if (!ref.alive) return;
    // Null means that there is no answer yet, which is shown as waiting and not as a failure. A
    // new answer replaces the outcome of the one before.
    this.change({
      isCollecting: false,
      collectWaits: answer === null,
      collectOutcome: answer?.is === 'Ok' ? answer.value : null,
      collectFailed: answer?.is === 'Err',
    });
  }

  /** The same ride again; else back to the set-up. */
  restart(): Promise<void> {
    return this.key ? this.startFromStation() : this.resetToSetup();
  }

  /** As it was chosen. */
  private async resetToSetup(): Promise<void> {
    // The timer goes first; otherwise it could still call advance on a round that has been
    // cleared.
    this.cancelAdvance();
    this.change({ ...noRound, session: initialPracticeSession(this.state.session) });
    // With sources at hand they are only refreshed in the background, and the form stays usable.
    // Without them the full load runs, which also reports its failure.
    await (this.state.sources ? this.countAgain() : this.loadSources());
  }

  /** A result that has not arrived yet goes out by itself. */
  leaveSession(): void {
    this.cancelAdvance();
    // The new session object also makes beginSession drop a start reply that comes in after
    // leaving.
    this.change({ session: this.state.session.copy({ phase: 'exited', submitKey: null }) });
  }

  protected override backOnline(): void {
    const { unreachable, session } = this.state;
    // Other failures would not be mended by a connection, so they wait for the learner. A failure
    // in unreachable goes before the one in the session.
    if ((unreachable ?? session.failure)?.is === 'network') void this.retryAfterFailure();
  }

  /** Asks once more for what has failed. A question that was not checked waits for its answer. */
  async retryAfterFailure(): Promise<void> {
    const { session, showingCorrect } = this.state;
    if (session.phase === 'setup') return this.open();
    // An empty queue with a verdict on the last question means that only the ending is left to do.
    // In any other case the notice is closed and the round stands as it was.
    const isAnswered = queueIsEmpty(this.state) && showingCorrect !== null;
    if (isAnswered) await this.finishSession();
    else this.dismiss();
  }

  protected async finishSession(): Promise<void> {
    const { repository } = this;
    const { session, sessionId, isReplay } = this.state;
    this.cancelAdvance();
    // Without a session id there is nothing to submit to, and a replay must not count twice. Both
    // go straight to the summary.
    if (sessionId === null || isReplay) {
      return this.change({ session: completePracticeSession(session, repository.serverNow()) });
    }
    const answers = answersInOrder(this.state);
    await this.submit<WordPracticeResult>((key, hear) =>
      repository.submitWordPractice(key, sessionId, answers, hear),
    );
  }

  /**
   * Clears the last round, shows the loading phase and asks for questions. The session object made
   * here also serves as the mark of this request.
   */
  private async beginSession(request: WordPracticeRequest): Promise<void> {
    const { ref, repository } = this;
    this.cancelAdvance();
    const session = loadingPracticeSession(initialPracticeSession(this.state.session));
    this.change({ ...noRound, session });
    const reply = await repository.startWordPracticeSession(request);
    // Compared by identity: if another start, a reset or leaving has put a different session in
    // the state, this reply is too late and must not overwrite it.
    if (!ref.alive || this.state.session !== session) return;
    if (reply.is === 'Ok') this.applyStartResult(reply.value);
    else this.applyStartFailure(reply.failure);
  }

  private applyStartResult(reply: WordPracticeSession): void {
    const { questions, sessionId, source, mode, degraded, guest } = reply;
    const fresh = initialPracticeSession(this.state.session);
    // An empty reply is a success without words. The set-up comes back with the note that the
    // source is too small.
    if (questions.length === 0) return this.change({ session: fresh, poolTooSmall: true });
    const now = this.repository.serverNow();
    // Only a session that the server knows can run out there; without an id there is no deadline.
    const deadline = sessionId === null ? null : answerDeadline(now);
    const session = runningPracticeSession(fresh, questions, now, deadline);
    const queue = freshQueue(questions.length);
    // The queue must be in the state before showNext, which takes the first question from there.
    this.change({ session, queue, sessionId, source, mode, degraded, guest });
    this.showNext();
    this.trackSessionStarted();
  }

  /**
   * The order of the cases matters. A cancelled request returns to the set-up without a word, and
   * a failure with no practice status counts as unreachable. outsideRange shows the same note as
   * an empty reply, and what is left is put on the session as its failure.
   */
  private applyStartFailure(failure: ApiFailure): void {
    const session = initialPracticeSession(this.state.session);
    const status = practiceStatusOf(failure);
    if (failure.is === 'cancelled') return this.change({ session });
    if (status === null) return this.change({ session, unreachable: failure });
    if (status === 'outsideRange') return this.change({ session, poolTooSmall: true });
    this.change({ session: withPracticeFailure(session, failure) });
  }

  private trackSessionStarted(): void {
    if (this.sessionTracked) return;
    this.sessionTracked = true;
    this.ref.read(telemetryEmitterProvider).trackEvent(sessionStartedEvent('word_practice'));
  }
}

/**
 * The value handed in, a ride or null, is what the controller reads as its key.
 */
export const wordPracticeControllerProvider = family(
  'wordPracticeControllerProvider',
  controller(() => new WordPracticeController()),
  { auto: true },
);
