import { isSignedOut } from '../../core/account/account';
import { provider } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import { sessionStartedEvent } from '../../core/data/telemetry/product-events';
import { telemetryEmitterProvider } from '../../core/data/telemetry/providers';
import type { JlptLevel } from '../../core/models/jlpt-level';
import type { ApiFailure, Result } from '../../core/network/failure';
import { PracticeController } from '../../core/practice/practice-controller';
import { PracticeItemResult, SessionDeadline } from '../../core/practice/practice-session';
import { practiceStatusShapeOf, withPracticeFailure } from '../../core/practice/practice-status';
import { currentItem } from '../../core/practice/session-figures';
import {
  advancePracticeItem,
  completePracticeSession,
  dismissPracticeStatus,
  initialPracticeSession,
  loadingPracticeSession,
  recordPracticeResult,
  runningPracticeSession,
} from '../../core/practice/session-steps';
import type { Time } from '../../core/records/time';
import { soundCuesProvider } from '../../core/senses/sound-cues';
import { controller } from '../../core/state/notifier';
import { collectionChange } from '../collection/collect-word';
import type { DiscoveryDifficulty } from './data/difficulty';
import type {
  DiscoveryBatch,
  DiscoveryChallenge,
  DiscoveryVerdict,
} from './data/discovery-replies';
import { discoveryRepositoryProvider } from './data/discovery-repository';
import {
  canAnswerNow,
  DiscoverySlot,
  DiscoveryState,
  guestSearches,
  hasNextChallenge,
  noteAnswer,
  recordLedgerAnswer,
  startLedgerSearch,
} from './discovery-state';

/** How long the questions for a word can be answered. */
const challengeWindow = 10 * 60_000;

const unanswered = { chosenSenseId: null, correctSenseId: null, verdict: null };

export const discoveryControllerProvider = provider(
  'discoveryController',
  controller(() => new DiscoveryController()),
  { auto: true },
);

/** One visit: words that the learner looks up, and a question for each of their meanings. */
export class DiscoveryController extends PracticeController<DiscoveryState> {
  private isStartReported = false;

  protected initialState() {
    return new DiscoveryState();
  }

  protected override backOnline(): void {
    const { slot, session } = this.state;
    const failure = slot.is === 'failed' ? slot.failure : session.failure;
    if (failure?.is === 'network') void this.retryDiscovery();
  }

  private get repository() {
    return this.ref.read(discoveryRepositoryProvider);
  }

  serverNow = (): Time => this.repository.serverNow();

  get isAtGuestLimit(): boolean {
    return (
      isSignedOut(this.ref.read(sessionProvider)) && this.state.ledger.searches >= guestSearches
    );
  }

  async searchWord(typed: string): Promise<void> {
    const { ref, repository } = this;
    const query = typed.trim();
    const { difficulty, level, isAnswering } = this.state;
    if (query === '' || isAnswering || this.isAtGuestLimit) return;
    const session = loadingPracticeSession(this.state.session);
    const slot = DiscoverySlot.empty();
    this.change({ ...unanswered, session, slot, query, isFinished: false });
    const reply = await repository.discoverWord(difficulty, query, level);
    if (!ref.alive || this.state.slot !== slot) return;
    if (reply.is === 'Err') await this.failSearch(reply.failure);
    else if (reply.value.challenges.length === 0) await this.suggest();
    else this.begin(reply.value);
  }

  async answerSense(senseId: number): Promise<void> {
    const { ref, repository } = this;
    const challenge = currentItem(this.state.session);
    if (!challenge || !canAnswerNow(this.state)) return;
    const session = dismissPracticeStatus(this.state.session).copy({ failure: null });
    this.change({ session, chosenSenseId: senseId, isAnswering: true });
    const changed = collectionChange(ref);
    await repository.answerChallenge(challenge.challengeId, senseId, (reply) => {
      if (reply?.is === 'Ok' && (reply.value.collected || reply.value.boosted)) void changed();
      if (ref.alive) this.hearVerdict(challenge, reply);
    });
  }

  nextChallenge(): void {
    if (!hasNextChallenge(this.state)) return;
    this.change({ ...unanswered, session: advancePracticeItem(this.state.session) });
  }

  /** An answer that was given in time is left to the server. */
  expireChallenges(): void {
    const { slot, isWaiting } = this.state;
    if (slot.is === 'challenges' && !slot.expired && !isWaiting)
      this.change({ slot: slot.copy({ expired: true }) });
  }

  finishDiscovery(): void {
    const { session, ledger, isFinished } = this.state;
    if (isFinished || ledger.answered + ledger.searches === 0) return;
    const done = completePracticeSession(session, this.serverNow());
    this.change({ session: done, isFinished: true });
  }

  restartDiscovery(): void {
    const { level, difficulty } = this.state;
    this.state = new DiscoveryState({ level, difficulty });
  }

  searchAgain(): Promise<void> {
    return this.searchWord(this.state.query);
  }

  searchAllLevels(): Promise<void> {
    this.change({ level: null });
    return this.searchAgain();
  }

  /** Sends the answer that did not arrive once more; where there is none, the search. */
  async retryDiscovery(): Promise<void> {
    const { chosenSenseId } = this.state;
    const canSend = chosenSenseId !== null && canAnswerNow(this.state);
    await (canSend ? this.answerSense(chosenSenseId) : this.searchAgain());
  }

  /** The chosen level, once more, stands for all of them. */
  setDiscoveryLevel(level: JlptLevel | null): void {
    this.change({ level: level === this.state.level ? null : level });
  }

  setDiscoveryDifficulty(difficulty: DiscoveryDifficulty): void {
    this.change({ difficulty });
  }

  private begin(batch: DiscoveryBatch): void {
    const now = this.serverNow();
    const deadline = new SessionDeadline({ anchor: now, window: challengeWindow });
    const fresh = initialPracticeSession(this.state.session);
    this.change({
      slot: DiscoverySlot.challenges({ batch }),
      session: runningPracticeSession(fresh, batch.challenges, now, deadline),
      ledger: startLedgerSearch(this.state.ledger, now),
    });
    if (this.isStartReported) return;
    this.isStartReported = true;
    this.ref.read(telemetryEmitterProvider).trackEvent(sessionStartedEvent('discovery'));
  }

  private async suggest(): Promise<void> {
    const { ref, repository } = this;
    const { query, session } = this.state;
    const slot = DiscoverySlot.suggestions({ query });
    this.change({ slot, session: initialPracticeSession(session) });
    const reply = await repository.fetchSuggestions(query);
    if (!ref.alive || this.state.slot !== slot || reply.is === 'Err') return;
    this.change({ slot: slot.copy({ suggestions: reply.value }) });
  }

  private async failSearch(failure: ApiFailure): Promise<void> {
    if (failure.is === 'notFound') return this.suggest();
    const session = initialPracticeSession(this.state.session);
    if (failure.is === 'cancelled') return this.change({ session });
    if (practiceStatusShapeOf(failure)) {
      return this.change({ session: withPracticeFailure(session, failure) });
    }
    this.change({ session, slot: DiscoverySlot.failed({ failure, query: this.state.query }) });
  }

  /** The learner may look up another word before it comes. */
  private hearVerdict(challenge: DiscoveryChallenge, reply: Result<DiscoveryVerdict> | null): void {
    const isShown = currentItem(this.state.session) === challenge;
    const ledger = noteAnswer(this.state.ledger, challenge, reply !== null);
    this.change({ ledger, ...(isShown && { isAnswering: false }) });
    if (reply?.is === 'Ok') this.judge(challenge, reply.value);
    else if (reply && isShown) this.failAnswer(reply.failure);
  }

  private judge(challenge: DiscoveryChallenge, verdict: DiscoveryVerdict): void {
    const { correct, correctSenseId } = verdict;
    const result = new PracticeItemResult({ correct, credit: correct ? 1 : 0 });
    const { session, cues } = recordPracticeResult(
      this.state.session,
      result,
      this.serverNow(),
      challenge,
    );
    this.ref.read(soundCuesProvider).playCues(cues);
    const ledger = recordLedgerAnswer(this.state.ledger, verdict, challenge);
    const isShown = currentItem(session) === challenge;
    this.change({ session, ledger, ...(isShown && { correctSenseId, verdict }) });
  }

  /** The questions stay: the answer can be sent again. */
  private failAnswer(failure: ApiFailure): void {
    if (failure.is === 'cancelled') return;
    if (failure.is === 'notFound' || failure.is === 'gone') this.expireChallenges();
    if (failure.is !== 'notFound') this.fail(failure);
  }
}
