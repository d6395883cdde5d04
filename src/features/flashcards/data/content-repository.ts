import { cardScopes, type ReviewDeck } from '../../../core/models/card-kinds';
import type { Duration } from '../../../core/records/time';
import type { ReviewLaunchRequest } from '../types';
import {
  fetchFlashcardQueue,
  fetchGrammarQueue,
  startCramRequest,
  type FlashcardQueue,
  type Freshness,
} from './queue-documents';
import { decks, scheduledFilter } from './review-decks';
import type { ReviewLine } from './review-line';
import { unlessStoreFails } from './unless-store-fails';

/** Brings the cards up to date, and gives whether it could. A device that is full goes on with those it has. */
export async function pullCardScopes({ engine }: ReviewLine): Promise<boolean> {
  if (!engine) return false;
  const outcome = await unlessStoreFails(engine.pullChanges(cardScopes));
  await engine.pulled(); // they may be on their way at somebody else's wish
  return outcome?.failure === null;
}

/** So many cards of a deck come within a month, also for those who learn fifty new ones a day. */
const mostInMonth = 2000;
/** So long, and for so many new cards, what is here has to last until more is fetched. */
const soon: Duration = 14 * 86_400_000;
const mostUnseen = 100;

/** Brings cards, and what they show, from the server to this device. */
export class ContentRepository {
  constructor(private readonly line: ReviewLine) {}

  /** For a month without a connection. */
  async fetchAllCards(): Promise<void> {
    const arrived = await Promise.all([
      pullCardScopes(this.line),
      ...decks.map((deck) => this.refreshStudyContent(deck, 'getFresh', mostInMonth)),
    ]);
    if (arrived.every(Boolean)) await this.line.contents.writeMissing(await this.findMissing());
  }

  /**
   * Brings the cards up to date. False when one comes soon that has nothing to show yet. A review changes when
   * a card returns, not what it shows: who studies every day fetches nothing twice.
   */
  async hasAllCards(): Promise<boolean> {
    const { engine, contents } = this.line;
    const known = await contents.loadMissing();
    if (known === null || !(await contents.hasContents())) return false;
    await engine?.syncNow(); // sends first what was done here: a lesson brings cards
    await engine?.pulled();
    return (await this.findMissing()).every((name) => known.includes(name));
  }

  /** False when the server did not answer. */
  async fetchNews(deck: ReviewDeck): Promise<boolean> {
    const [isFresh] = await Promise.all([
      this.refreshStudyContent(deck, 'getFresh'),
      pullCardScopes(this.line),
    ]);
    return isFresh;
  }

  async refreshStudyContent(
    deck: ReviewDeck,
    freshness?: Freshness,
    limit?: number,
  ): Promise<boolean> {
    const { api, contents } = this.line;
    if (deck === 'grammar') {
      const answer = await fetchGrammarQueue(api, freshness, limit);
      if (answer.is === 'Ok') await contents.storeCardContents(answer.value);
      return answer.is === 'Ok';
    }
    const answer = await fetchFlashcardQueue(api, deck, freshness, limit);
    if (answer.is === 'Ok') await this.keep(answer.value);
    return answer.is === 'Ok';
  }

  /** The cards that the server has drawn; null when it did not answer. */
  async startCram(request: ReviewLaunchRequest): Promise<FlashcardQueue | null> {
    const [answer] = await Promise.all([
      startCramRequest(this.line.api, request),
      pullCardScopes(this.line),
    ]);
    if (answer.is === 'Err') return null;
    await this.keep(answer.value);
    return answer.value;
  }

  /** The names of the cards that come soon, and of which this device does not know what they show. */
  private async findMissing(): Promise<readonly string[]> {
    const { store, ownerId, now, contents } = this.line;
    const shown = await contents.loadCardContentMap();
    const filter = scheduledFilter('all', await contents.loadReverseEnabled());
    const unseen = { ...filter, isNew: true };
    const next = [
      ...(await store.selectReturningCards(ownerId, now() + soon, filter)),
      ...(await store.selectDueCards(ownerId, now(), mostUnseen, unseen)),
    ];
    return next.map(({ entityKey }) => entityKey).filter((name) => !shown.has(name));
  }

  private async keep({ cards, schedulerConfig }: FlashcardQueue): Promise<void> {
    await this.line.contents.storeCardContents(cards);
    await this.line.contents.writeSchedulerConfig(schedulerConfig);
  }
}
