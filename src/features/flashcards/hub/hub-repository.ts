import { provider } from '../../../core/account/provider';
import type { Outbox } from '../../../core/data/outbox/outbox';
import { outboxProvider } from '../../../core/data/sync/providers';
import { Ok } from '../../../core/network/failure';
import { inTime } from '../../../core/platform/in-time';
import { intOrNull, isTrue, mapOrEmpty } from '../../../core/records/json/values';
import type { Time } from '../../../core/records/time';
import { ContentRepository } from '../data/content-repository';
import { decks, scheduledFilter } from '../data/review-decks';
import { reviewLineProvider, type ReviewLine } from '../data/review-line';
import { newPerDay } from '../data/todays-new-cards';
import { unlessStoreFails } from '../data/unless-store-fails';
import { allowanceAt, FlashcardHub, readFlashcardHub, withCountsOf } from './flashcard-hub';
import { countOwnHub, hasCards } from './own-hub';

/** Knows what there is to study: from the server, and without it from the cards on this device. */
class HubRepository {
  private readonly server: ContentRepository;

  constructor(
    private readonly line: ReviewLine,
    private readonly outbox: Outbox,
  ) {
    this.server = new ContentRepository(line);
  }

  /**
   * `onCounted` hears at once what this device counts by itself. Where cards are missing, it hears so only
   * once the server is late.
   */
  async loadFlashcardHub(onCounted = (_own: FlashcardHub) => {}): Promise<FlashcardHub> {
    const { clock, engine } = this.line;
    const now = this.line.now();
    const counting = this.countOwn(now);
    void counting.then((own) => own.missing.size === 0 && onCounted(own));
    // What was graded a moment ago has to count.
    if (engine) await inTime(clock, engine.pushed());
    const waiting = unlessStoreFails(this.pendingReviewCount());
    const asking = this.askServer(now);
    const keeping = asking.then((hub) => hub && this.keepAnswer(hub));
    const inTimeAnswer = inTime(clock, asking);
    const own = await counting;
    const soon = await inTimeAnswer;
    // Of decks whose cards are missing here only the server knows. The others need not wait for it.
    const isComplete = own.missing.size === 0;
    if (!soon && !isComplete && hasCards(own)) onCounted(own);
    const told = soon ?? (isComplete ? null : await asking);
    if (!told) return own;
    await keeping;
    // The server counted without the reviews that still wait here.
    if ((await waiting) && own.missing.size === 0) return withCountsOf(own, told);
    return told.copy({
      decks: new Map([...own.decks, ...told.decks]),
      newCardAllowance: told.newCardAllowance ?? own.newCardAllowance,
      grammarAllowance: told.grammarAllowance ?? own.grammarAllowance,
      nextDueAt: told.nextDueAt ?? own.nextDueAt,
    });
  }

  /** Null when it did not answer. A store that is slow to open must not hold up the answer. */
  private async askServer(now: Time): Promise<FlashcardHub | null> {
    const { api } = this.line;
    const readNewGrammar = (data: unknown) => intOrNull(mapOrEmpty(data).newRemaining);
    const [hub, newGrammar] = await Promise.all([
      api.getFresh('/api/flashcard/hub', (data) => readFlashcardHub(data, now)),
      api.getFresh('/api/grammar/summary', readNewGrammar),
    ]);
    if (hub.is === 'Err') return null;
    const remaining = newGrammar.is === 'Ok' ? newGrammar.value : null;
    const grammarAllowance =
      remaining === null ? null : allowanceAt(now, newPerDay.grammar, remaining);
    return hub.value.copy({ grammarAllowance });
  }

  /** For a time without a connection. */
  private async keepAnswer({ pace, reverseEnabled }: FlashcardHub): Promise<void> {
    const { contents } = this.line;
    await unlessStoreFails(contents.writeReverseEnabled(reverseEnabled));
    if (pace !== null) await unlessStoreFails(contents.writePace(pace));
  }

  /** What holds then: the server's word, or the choice that waits for it. A refused one changes nothing. */
  async setReverseDeck(enabled: boolean): Promise<boolean> {
    const read = (data: unknown) => isTrue(mapOrEmpty(data).enabled);
    const path = '/api/flashcard/reverse';
    const choice = { kind: 'flashcards.reverse', path, body: { enabled }, isChoice: true };
    const { soon } = await this.outbox.send(choice, read);
    const answer = (await soon) ?? Ok(enabled);
    const isEnabled = answer.is === 'Ok' ? answer.value : !enabled;
    await unlessStoreFails(this.line.contents.writeReverseEnabled(isEnabled));
    return isEnabled;
  }

  /** What this device counts by itself; null where cards of its learner are missing. */
  async countHere(): Promise<FlashcardHub | null> {
    const hub = await this.countOwn(this.line.now());
    return hub.missing.size === 0 ? hub : null;
  }

  /** Whether so many reviews were due then, and still are. */
  async hasWaitingSince(time: Time, count: number): Promise<boolean> {
    const { store, ownerId, contents, now } = this.line;
    const filter = scheduledFilter('all', await contents.loadReverseEnabled());
    const waiting = await store.selectDueCards(ownerId, now(), count, { ...filter, isNew: false });
    return waiting.length === count && waiting.every(({ due }) => due <= time);
  }

  private async countOwn(now: Time): Promise<FlashcardHub> {
    const own = await unlessStoreFails(countOwnHub(this.line, now));
    return own ?? new FlashcardHub({ missing: new Set(decks) });
  }

  pendingReviewCount = (): Promise<number> =>
    this.line.store.countUnsettledReviews(this.line.ownerId);

  fetchAllCards = (): Promise<void> => this.server.fetchAllCards();

  hasAllCards = (): Promise<boolean> => this.server.hasAllCards();
}

export const hubRepositoryProvider = provider(
  'hubRepositoryProvider',
  (ref) => new HubRepository(ref.watch(reviewLineProvider), ref.watch(outboxProvider)),
);
