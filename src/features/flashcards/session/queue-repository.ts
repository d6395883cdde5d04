import { provider } from '../../../core/account/provider';
import type { CardFilter } from '../../../core/data/stores/card-conditions';
import { cardEntityKey } from '../../../core/data/stores/card-identity';
import type { CardRow } from '../../../core/data/tables/schema';
import type { ReviewDeck } from '../../../core/models/card-kinds';
import { isCollected } from '../../../core/models/flashcards';
import { inTime } from '../../../core/platform/in-time';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import { ContentRepository } from '../data/content-repository';
import { cramLimit, type FlashcardQueue } from '../data/queue-documents';
import { belongsTo, deckFilters, scheduledFilter } from '../data/review-decks';
import { reviewLineProvider, type ReviewLine } from '../data/review-line';
import { newPerDay, todaysNewCards } from '../data/todays-new-cards';
import { totalOf, type NewBudget } from '../scheduler/new-budget';
import { assembleReviewQueue, longestQueue } from '../scheduler/review-queue';
import type { SchedulerConfig } from '../scheduler/scheduler-config';
import type { ReviewLaunchRequest, StudyCard } from '../types';
import { drawCards } from './cram-draw';
import { orderCardsByKeys, studyCardsOf, studyKeyOf } from './study-cards';

interface LocalQueue {
  readonly items: readonly StudyCard[];
  readonly scheduler: SchedulerConfig;
  /** There is nothing to show, but only because it has not reached this device. */
  readonly mirrorIsEmpty: boolean;
}

export interface LoadedSessionQueue extends LocalQueue {
  /** The server had no word in it. */
  readonly isFromCache: boolean;
  /** When there will be something to show; null when there is now. */
  readonly nextDueAt: Time | null;
  /** When the next new cards come, if some are left for another day. */
  readonly nextNewAt: Time | null;
}

/** More than a session takes, so that there is something to choose from. */
const mostCandidates = 240;

/** Finds the cards for a session. They are always those on this device; the server adds to them. */
export class QueueRepository {
  private readonly server: ContentRepository;

  constructor(private readonly line: ReviewLine) {
    this.server = new ContentRepository(line);
  }

  async loadSessionQueue(
    request: ReviewLaunchRequest,
    newBudget: NewBudget,
  ): Promise<LoadedSessionQueue> {
    const { deck, mode, reverseEnabled, leadCardKey } = request;
    const queue =
      mode === 'cram'
        ? await this.buildWithNews(this.server.startCram(request), null, (drawn) =>
            this.buildCramQueue(request, drawn),
          )
        : await this.buildWithNews(this.server.fetchNews(deck), leadCardKey, () =>
            this.buildLocalSessionQueue(deck, newBudget, reverseEnabled),
          );
    if (queue.items.length > 0) return { ...queue, nextDueAt: null, nextNewAt: null };
    const { store, ownerId, now } = this.line;
    const filter = scheduledFilter(deck, reverseEnabled);
    const unseen =
      mode === 'scheduled'
        ? await store.selectDueCards(ownerId, now(), 1, { ...filter, isNew: true })
        : [];
    return {
      ...queue,
      nextDueAt: await store.findNextDue(ownerId, now(), filter),
      nextNewAt: unseen.length > 0 ? utcDayWindow(now()).end : null,
    };
  }

  /** Whether another session would have a card. The end waits for it, and one is enough. */
  async hasMore(deck: ReviewDeck, newBudget: NewBudget, includeReverse = false): Promise<boolean> {
    const { store, ownerId, now, contents } = this.line;
    const keys = (await contents.loadCardContentMap()).keys();
    const filter = { ...scheduledFilter(deck, includeReverse), isNew: false, keys };
    if ((await store.selectDueCards(ownerId, now(), 1, filter)).length > 0) return true;
    const isReverseWanted = includeReverse || deck === 'reverse';
    const unseen = await todaysNewCards(this.line, newBudget, isReverseWanted, keys);
    return unseen.some((card) => belongsTo(deck, card));
  }

  async buildLocalSessionQueue(
    deck: ReviewDeck,
    newBudget: NewBudget,
    includeReverse = false,
  ): Promise<LocalQueue> {
    const { contents } = this.line;
    const shown = await contents.loadCardContentMap();
    const due = (keys?: readonly string[]) =>
      this.dueCards(deck, newBudget, includeReverse || deck === 'reverse', keys);
    const found = await due(shown.keys());
    const items = studyCardsOf(assembleReviewQueue(found, totalOf(newBudget)), shown);
    return {
      items,
      scheduler: await contents.loadSchedulerConfig(),
      mirrorIsEmpty: items.length === 0 && (await this.isMissing(due)),
    };
  }

  /**
   * What is on the device is enough to begin with when the server takes its time, unless the card that is
   * to come first is still on its way. On a new device the first cards are there long before the last.
   */
  private async buildWithNews<News>(
    asking: Promise<News | null>,
    leadCardKey: string | null,
    build: (news: News | null) => Promise<LocalQueue>,
  ): Promise<Omit<LoadedSessionQueue, 'nextDueAt' | 'nextNewAt'>> {
    const canBegin = ({ items }: LocalQueue) =>
      leadCardKey ? items.some((item) => studyKeyOf(item) === leadCardKey) : items.length > 0;
    let hasEnded = false;
    const answer = asking.finally(() => (hasEnded = true));
    let isLast: boolean;
    let news: News | null;
    let queue: LocalQueue;
    do {
      news = await inTime(this.line.clock, answer);
      isLast = hasEnded; // while the cards are read, more may come
      queue = await build(news);
    } while (!isLast && !canBegin(queue));
    return { ...queue, isFromCache: !news };
  }

  /** Without the server's draw, chance takes the cards. */
  private async buildCramQueue(
    request: ReviewLaunchRequest,
    drawn: FlashcardQueue | null,
  ): Promise<LocalQueue> {
    const { store, ownerId, now, contents } = this.line;
    const shown = await contents.loadCardContentMap();
    const filter = deckFilters[request.deck];
    const drawnKeys = drawn?.cards.map(cardEntityKey);
    const keys = drawnKeys ?? shown.keys(); // of thousands, only these can be shown
    const found = studyCardsOf(await store.selectCards(ownerId, { ...filter, keys }), shown);
    const items = drawnKeys
      ? orderCardsByKeys(found, drawnKeys)
      : drawCards(await this.ownCards(found, request.deck), request, now());
    return {
      items: items.slice(0, cramLimit),
      scheduler: await contents.loadSchedulerConfig(),
      mirrorIsEmpty:
        found.length === 0 && drawnKeys?.length !== 0 && (await this.lacksContent(filter)),
    };
  }

  /** Who begins has only the new cards of today. */
  private async ownCards(
    found: readonly StudyCard[],
    deck: ReviewDeck,
  ): Promise<readonly StudyCard[]> {
    const collected = found.filter(({ card }) => isCollected(card));
    if (collected.length > 0) return collected;
    const cards = (await this.line.contents.loadPace()) ?? newPerDay.cards;
    const unseen = await todaysNewCards(this.line, { ...newPerDay, cards }, deck === 'reverse');
    const todays = new Set(unseen.map(({ entityKey }) => entityKey));
    return found.filter((item) => todays.has(studyKeyOf(item)));
  }

  /** There are such cards, but nothing that they could show; or no cards at all. */
  private async lacksContent(filter: CardFilter): Promise<boolean> {
    const { store, ownerId } = this.line;
    return (await store.hasCards(ownerId, filter)) || !(await store.hasCards(ownerId));
  }

  /** Of these keys, if there are any. Mostly all are among them, and thousands need not be looked for. */
  private async dueCards(
    deck: ReviewDeck,
    newBudget: NewBudget,
    includeReverse: boolean,
    keys?: readonly string[],
  ): Promise<readonly CardRow[]> {
    const due = await this.findDueCards(deck, newBudget, includeReverse);
    const wanted = new Set(keys);
    const isWhole = !keys || due.every(({ entityKey }) => wanted.has(entityKey));
    return isWhole ? due : this.findDueCards(deck, newBudget, includeReverse, keys);
  }

  /** New cards are asked for apart, and those just forgotten: a pile of others cannot hide them. */
  private async findDueCards(
    deck: ReviewDeck,
    newBudget: NewBudget,
    includeReverse: boolean,
    keys?: readonly string[],
  ): Promise<readonly CardRow[]> {
    const { store, ownerId, now } = this.line;
    const filter = {
      ...scheduledFilter(deck, includeReverse),
      isNew: false,
      ...(keys && { keys }),
    };
    const unseen = await todaysNewCards(this.line, newBudget, includeReverse, keys);
    const stepping = { ...filter, isStepping: true };
    const due = [
      ...(await store.selectDueCards(ownerId, now(), longestQueue, stepping)),
      ...(await store.selectDueCards(ownerId, now(), mostCandidates, filter)),
    ];
    const reviews = new Map(due.map((card) => [card.id, card]));
    return [...reviews.values(), ...unseen.filter((card) => belongsTo(deck, card))];
  }

  private async isMissing(due: () => Promise<readonly CardRow[]>): Promise<boolean> {
    return (await due()).length > 0 || !(await this.line.store.hasCards(this.line.ownerId));
  }
}

export const queueRepositoryProvider = provider(
  'queueRepositoryProvider',
  (ref) => new QueueRepository(ref.watch(reviewLineProvider)),
);
