import { provider } from '../../../core/account/provider';
import type { Outbox } from '../../../core/data/outbox/outbox';
import type { CardCount } from '../../../core/data/stores/study-store';
import { outboxProvider } from '../../../core/data/sync/providers';
import type { CardRow } from '../../../core/data/tables/schema';
import { CardKind, cardKinds, type ReviewDeck } from '../../../core/models/card-kinds';
import { Ok } from '../../../core/network/failure';
import { inTime } from '../../../core/platform/in-time';
import { intOrNull, isTrue, mapOrEmpty } from '../../../core/records/json/values';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import { ContentRepository } from '../data/content-repository';
import { belongsTo, deckFilters, decks } from '../data/review-decks';
import { reviewLineProvider, type ReviewLine } from '../data/review-line';
import { newPerDay, todaysNewCards } from '../data/todays-new-cards';
import { unlessStoreFails } from '../data/unless-store-fails';
import { budgetBeside, type NewBudget } from '../scheduler/new-budget';
import { NewCardAllowance } from '../types';
import { DeckCounts, FlashcardHub, readFlashcardHub } from './flashcard-hub';

/** Knows what there is to study: from the server, and without it from the cards on this device. */
export class HubRepository {
  private readonly server: ContentRepository;

  constructor(
    private readonly line: ReviewLine,
    private readonly outbox: Outbox,
  ) {
    this.server = new ContentRepository(line);
  }

  async loadFlashcardHub(): Promise<FlashcardHub> {
    const { clock, engine } = this.line;
    // What was graded a moment ago has to count.
    if (engine) await inTime(clock, engine.pushed());
    const now = this.line.now();
    const asking = this.askServer(now);
    const keeping = asking.then((hub) => hub && this.keepAnswer(hub));
    const inTimeAnswer = inTime(clock, asking);
    const local = (await unlessStoreFails(this.localHub(now))) ?? new FlashcardHub({});
    // A device without cards has nothing to show meanwhile.
    const told = (await inTimeAnswer) ?? (hasCards(local) ? null : await asking);
    if (!told) return local.copy({ missing: await this.findMissing(local) });
    await keeping;
    return told.copy({
      decks: new Map([...local.decks, ...told.decks]),
      newCardAllowance: told.newCardAllowance ?? local.newCardAllowance,
      grammarAllowance: told.grammarAllowance ?? local.grammarAllowance,
      nextDueAt: told.nextDueAt ?? local.nextDueAt,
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
  private async keepAnswer({ newCardAllowance, reverseEnabled }: FlashcardHub): Promise<void> {
    const { contents } = this.line;
    await unlessStoreFails(contents.writeReverseEnabled(reverseEnabled));
    if (newCardAllowance) {
      await unlessStoreFails(contents.writeNewPerDay(newCardAllowance.perDay));
    }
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
    const hub = await this.localHub(this.line.now());
    return (await this.findMissing(hub)).size === 0 ? hub : null;
  }

  pendingReviewCount = (): Promise<number> =>
    this.line.store.countUnsettledReviews(this.line.ownerId);

  fetchAllCards = (): Promise<void> => this.server.fetchAllCards();

  private async localHub(now: Time): Promise<FlashcardHub> {
    const { store, ownerId, contents } = this.line;
    const counts = await store.countCards(ownerId, now);
    const reverseEnabled = await contents.loadReverseEnabled();
    const reviewsDue = counts
      .filter(({ direction }) => reverseEnabled || direction !== 'en_to_jp')
      .reduce((sum, { due, newDue }) => sum + due - newDue, 0);
    const perDay = (await contents.loadNewPerDay()) ?? newPerDay.cards;
    const left = budgetBeside(reviewsDue, await this.countNewLeft(now, perDay));
    const unseen = await todaysNewCards(this.line, left, reverseEnabled);
    return new FlashcardHub({
      decks: new Map(decks.map((deck) => [deck, deckCounts(deck, counts, unseen)])),
      newCardAllowance: allowanceAt(now, perDay, left.cards),
      grammarAllowance: allowanceAt(now, newPerDay.grammar, left.grammar),
      nextDueAt: await store.findNextDue(ownerId, now),
      reverseEnabled,
    });
  }

  /** On a new device some decks are there before others. */
  private async findMissing(local: FlashcardHub): Promise<ReadonlySet<ReviewDeck>> {
    if (!hasCards(local)) return new Set(decks);
    const { store, ownerId } = this.line;
    const complete: CardKind[] = [];
    for (const kind of CardKind.members) {
      const cursor = await store.readSyncCursor(ownerId, cardKinds[kind].scope);
      if (cursor?.hasMore === false) complete.push(kind);
    }
    const isMissing = (deck: ReviewDeck) =>
      !local.decks.get(deck)?.total && !complete.some((kind) => kind === deckFilters[deck].kind);
    return new Set(decks.filter(isMissing));
  }

  private async countNewLeft(now: Time, perDay: number): Promise<NewBudget> {
    const { store, ownerId } = this.line;
    const { start } = utcDayWindow(now);
    const all = await store.countCardsStartedSince(ownerId, start);
    const grammar = await store.countCardsStartedSince(ownerId, start, deckFilters.grammar);
    return {
      cards: Math.max(perDay - (all - grammar), 0),
      grammar: Math.max(newPerDay.grammar - grammar, 0),
    };
  }
}

/** What only lies ready for later days counts nowhere. */
function deckCounts(
  deck: ReviewDeck,
  counts: readonly CardCount[],
  todaysNew: readonly CardRow[],
): DeckCounts {
  const own = counts.filter((cards) => belongsTo(deck, cards));
  const sum = (field: 'due' | 'newDue' | 'newAvailable' | 'total') =>
    own.reduce((total, cards) => total + cards[field], 0);
  const unseen = todaysNew.filter((card) => belongsTo(deck, card));
  const ready = unseen.filter(({ source }) => source === 'supply');
  return new DeckCounts({
    due: sum('due') - sum('newDue') + unseen.length,
    newAvailable: sum('newAvailable') + ready.length,
    total: sum('total') + ready.length,
  });
}

const allowanceAt = (now: Time, perDay: number, remainingToday: number) =>
  new NewCardAllowance({ perDay, remainingToday, resetsAt: utcDayWindow(now).end });

const hasCards = ({ decks }: FlashcardHub) =>
  [...decks.values()].some(({ due, total }) => due + total > 0);

export const hubRepositoryProvider = provider(
  'hubRepositoryProvider',
  (ref) => new HubRepository(ref.watch(reviewLineProvider), ref.watch(outboxProvider)),
);
