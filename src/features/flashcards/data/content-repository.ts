import { cardEntityKey } from '../../../core/data/stores/card-identity';
import type { UiLocale } from '../../../core/models/account';
import type { ReviewDeck } from '../../../core/models/card-kinds';
import type { Duration } from '../../../core/records/time';
import type { ReviewLaunchRequest } from '../types';
import { cardsAhead } from './cards-ahead';
import { pullAllCards, pullCardScopes, readCardStamp } from './pull-cards';
import {
  fetchFlashcardQueue,
  fetchGrammarQueue,
  fetchNamedCards,
  startCramRequest,
  type FlashcardQueue,
  type Freshness,
} from './queue-documents';
import { deckFilters } from './review-decks';
import type { ReviewLine } from './review-line';

/** How many cards are asked for at once. */
const mostNamed = 200;
/** So long the server is not asked again for what it had nothing for, nor for what a deck shows next. */
const week: Duration = 7 * 86_400_000;

/** Brings cards, and what they show, from the server to this device. */
export class ContentRepository {
  constructor(private readonly line: ReviewLine) {}

  /** For a month without a connection. What is here is not fetched again. */
  async fetchAllCards(): Promise<void> {
    const { contents } = this.line;
    const [isKept, isPulled] = await Promise.all([
      this.fetchFirstContents(),
      pullAllCards(this.line),
    ]);
    if (!isKept || !isPulled) return;
    if (await this.fetchMissing()) await contents.writeStamp(await readCardStamp(this.line));
  }

  /**
   * Brings the cards up to date. False when this pull, or one before it, has changed any since all were
   * fetched, and when one comes into sight that has nothing to show.
   */
  async hasAllCards(): Promise<boolean> {
    const { engine, contents } = this.line;
    const stamp = await contents.loadStamp();
    if (stamp === null) return false;
    await engine?.syncNow(); // sends first what was done here: a lesson brings cards
    await engine?.pulled();
    return stamp === (await readCardStamp(this.line)) && (await this.findMissing()).length === 0;
  }

  /** For a session, and only what is not here yet. False when the server did not answer. */
  async fetchNews(deck: ReviewDeck): Promise<boolean> {
    const isRecent = await this.line.contents.isRecent(deck);
    const [isFresh, isAnswered] = await Promise.all([
      pullCardScopes(this.line),
      isRecent ? this.fetchNextSentences(deck) : this.refreshStudyContent(deck, 'getFresh'),
    ]);
    if (!isFresh || !isRecent) return isFresh;
    const isWhole = isAnswered && (await this.fetchMissing());
    if (!isWhole) await this.refreshStudyContent(deck, 'getFresh'); // for a server that knows no names
    return true;
  }

  /** All that the deck shows next, also what is here: texts are corrected. False when it cannot be had or kept. */
  async refreshStudyContent(deck: ReviewDeck, freshness?: Freshness): Promise<boolean> {
    const { clock, contents } = this.line;
    const isKept = await this.fetchQueue(deck, freshness);
    if (isKept) await contents.noteRecent(deck, clock.now() + week);
    return isKept;
  }

  /** The cards that the server has drawn; null when it did not answer. */
  async startCram(request: ReviewLaunchRequest): Promise<FlashcardQueue | null> {
    const language = this.line.language();
    const [answer] = await Promise.all([
      startCramRequest(this.line.api, request),
      pullCardScopes(this.line),
    ]);
    if (answer.is === 'Err') return null;
    await this.keep(answer.value, language);
    return answer.value;
  }

  /**
   * Thousands of cards take their time, and the line may be cut meanwhile: what the first of them show does
   * not wait for the last.
   */
  private async fetchFirstContents(): Promise<boolean> {
    const known = await this.line.contents.loadCardContentMap();
    return known.keys().length > 0 || this.refreshStudyContent('all');
  }

  private async fetchQueue(deck: ReviewDeck, freshness?: Freshness): Promise<boolean> {
    const { api, contents } = this.line;
    const language = this.line.language();
    if (deck === 'grammar') {
      const answer = await fetchGrammarQueue(api, freshness);
      return answer.is === 'Ok' && contents.storeCardContents(answer.value, language);
    }
    const answer = await fetchFlashcardQueue(api, deck, freshness);
    return answer.is === 'Ok' && this.keep(answer.value, language);
  }

  /** False when the line is cut or the device full: then the rest has to wait. */
  private fetchMissing(): Promise<boolean> {
    const { takeTurn, ownerId } = this.line;
    // Who asks meanwhile finds here what has arrived by then.
    return takeTurn(`cards.${ownerId}`, async () => {
      const missing = await this.findMissing();
      for (let at = 0; at < missing.length; at += mostNamed) {
        const isKept = await this.fetchNamed(missing.slice(at, at + mostNamed));
        if (!isKept) return false;
      }
      return true;
    });
  }

  /** Each review of grammar brings another one. */
  private async fetchNextSentences(deck: ReviewDeck): Promise<boolean> {
    if (deck !== 'all' && deck !== 'grammar') return true;
    const { store, ownerId, now } = this.line;
    const seen = { ...deckFilters.grammar, isNew: false };
    const due = await store.selectDueCards(ownerId, now(), mostNamed, seen);
    return due.length === 0 || this.fetchNamed(due.map(({ entityKey }) => entityKey));
  }

  /** The cards of the next month of which this device does not know what they show. */
  private async findMissing(): Promise<readonly string[]> {
    const { contents } = this.line;
    const language = this.line.language();
    const coming = await cardsAhead(this.line);
    contents.prefer([...coming].reverse());
    const known = await contents.loadCardContentMap();
    const unknown = new Set(await contents.loadUnknown());
    return coming.filter((name) => !known.isIn(language, name) && !unknown.has(name));
  }

  /** False also when the server knows no names: then it sends what comes next, and may have these too. */
  private async fetchNamed(names: readonly string[]): Promise<boolean> {
    const { api, clock, contents, isWanted } = this.line;
    const language = this.line.language(); // it may change before the answer comes
    const answer = await fetchNamedCards(api, names, isWanted);
    if (answer.is === 'Err') return false;
    const arrived = answer.value.cards.map(cardEntityKey);
    const isKept = await this.keep(answer.value, language);
    if (arrived.some((name) => !names.includes(name))) return false;
    const unknown = names.filter((name) => !arrived.includes(name));
    await contents.noteUnknown(unknown, clock.now() + week);
    return isKept;
  }

  private async keep(
    { cards, schedulerConfig }: FlashcardQueue,
    language: UiLocale,
  ): Promise<boolean> {
    const { contents } = this.line;
    await contents.writeSchedulerConfig(schedulerConfig);
    return contents.storeCardContents(cards, language);
  }
}
