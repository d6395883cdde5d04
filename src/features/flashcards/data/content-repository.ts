import { cardEntityKey } from '../../../core/data/stores/card-identity';
import type { UiLocale } from '../../../core/models/account';
import type { ReviewDeck } from '../../../core/models/card-kinds';
import type { Duration } from '../../../core/records/time';
import type { ReviewLaunchRequest } from '../types';
import { findMissing } from './cards-ahead';
import { pullAllCards, pullCardScopes, readCardStamp } from './pull-cards';
import {
  fetchFlashcardQueue,
  fetchGrammarQueue,
  fetchNamedCards,
  startCramRequest,
  type FlashcardQueue,
  type Freshness,
} from './queue-documents';
import { deckFilters, decks } from './review-decks';
import type { ReviewLine } from './review-line';

const day: Duration = 86_400_000;
/** How many cards are asked for at once. */
const mostNamed = 200;
/** So long the server is not asked again for what it had nothing for, nor for what a deck shows next. */
const week: Duration = 7 * day;

/** Brings cards, and what they show, from the server to this device. */
export class ContentRepository {
  constructor(private readonly line: ReviewLine) {}

  /** For a month without a connection. What is here is not fetched again. */
  async fetchAllCards(): Promise<void> {
    const { clock, contents } = this.line;
    const [isKept, isPulled] = await Promise.all([
      this.fetchFirstContents(),
      pullAllCards(this.line),
    ]);
    if (!isKept || !isPulled) return;
    const stamp = await readCardStamp(this.line);
    if ((await this.hasContentsOf(stamp)) || !(await this.fetchMissing())) return;
    // A server that knows no names may only send what is due by now.
    const until = (await contents.loadKnowsNames()) ? null : clock.now() + day;
    await contents.writeStamp(stamp, until);
  }

  /**
   * Brings the cards up to date. False when this pull, or one before it, has changed any since all were
   * fetched, and when one comes into sight that has nothing to show.
   */
  async hasAllCards(): Promise<boolean> {
    const { engine, contents } = this.line;
    if ((await contents.loadStamp()) === null) return false;
    await engine?.syncNow(); // sends first what was done here: a lesson brings cards
    await engine?.pulled();
    return this.hasContentsOf(await readCardStamp(this.line));
  }

  /** For a session, and only what is not here yet. False when the server did not answer. */
  async fetchNews(deck: ReviewDeck): Promise<boolean> {
    const isRecent = await this.line.contents.isRecent(deck);
    const [isFresh] = await Promise.all([
      pullCardScopes(this.line),
      isRecent ? this.fetchNextSentences(deck) : this.refreshStudyContent(deck, 'getFresh'),
    ]);
    if (isFresh && isRecent) await this.fetchMissing();
    return isFresh;
  }

  /** All that the deck shows next, also what is here: texts are corrected. False when it cannot be had or kept. */
  async refreshStudyContent(deck: ReviewDeck, freshness?: Freshness): Promise<boolean> {
    const { clock, contents } = this.line;
    const isKept = await this.fetchQueue(deck, freshness);
    // Where nothing can be asked for by name, each session needs what comes next.
    const isEnough = isKept && (await contents.loadKnowsNames());
    if (isEnough) await contents.noteRecent(deck, clock.now() + week);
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
    const { contents } = this.line;
    const isBegun = (await contents.loadCardContentMap()).keys().length > 0;
    // Its answer also says whether the server knows cards by name.
    return (isBegun && (await contents.loadKnowsNames())) || this.refreshStudyContent('all');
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

  /** Whether nothing is missing of what the cards show, now that they have come so far. */
  private async hasContentsOf(stamp: string): Promise<boolean> {
    const { contents } = this.line;
    if (stamp !== (await contents.loadStamp())) return false;
    // Only by name can more be had than came then.
    return !(await contents.loadKnowsNames()) || (await findMissing(this.line)).length === 0;
  }

  /** False when the line is cut or the device full: then the rest has to wait. */
  private fetchMissing(): Promise<boolean> {
    const { takeTurn, ownerId } = this.line;
    // Who asks meanwhile finds here what has arrived by then.
    return takeTurn(`cards.${ownerId}`, async () => {
      const missing = await findMissing(this.line);
      if (missing.length === 0) return true;
      // A server that has not said that it knows names may refuse to be asked by them.
      if (!(await this.line.contents.loadKnowsNames())) return this.refreshDecks();
      for (let at = 0; at < missing.length; at += mostNamed) {
        const names = missing.slice(at, at + mostNamed);
        if (!(await this.fetchNamed(names))) return false;
      }
      return true;
    });
  }

  private async refreshDecks(): Promise<boolean> {
    const asking = decks.map((deck) => this.refreshStudyContent(deck, 'getFresh'));
    return (await Promise.all(asking)).every(Boolean);
  }

  /** Each review of grammar brings another one. */
  private async fetchNextSentences(deck: ReviewDeck): Promise<void> {
    if (deck !== 'all' && deck !== 'grammar') return;
    const { store, ownerId, now } = this.line;
    const seen = { ...deckFilters.grammar, isNew: false };
    const due = await store.selectDueCards(ownerId, now(), mostNamed, seen);
    if (due.length > 0) await this.fetchNamed(due.map(({ entityKey }) => entityKey));
  }

  /** False when the line is cut or the device full. */
  private async fetchNamed(names: readonly string[]): Promise<boolean> {
    const { api, clock, contents, isWanted } = this.line;
    const language = this.line.language(); // it may change before the answer comes
    const answer = await fetchNamedCards(api, names, isWanted);
    if (answer.is === 'Err') return false;
    const arrived = answer.value.cards.map(cardEntityKey);
    const unknown = names.filter((name) => !arrived.includes(name));
    await contents.noteUnknown(unknown, clock.now() + week);
    return this.keep(answer.value, language);
  }

  private async keep(
    { cards, schedulerConfig, knowsNames }: FlashcardQueue,
    language: UiLocale,
  ): Promise<boolean> {
    const { contents } = this.line;
    await contents.writeSchedulerConfig(schedulerConfig);
    await contents.writeKnowsNames(knowsNames);
    return contents.storeCardContents(cards, language);
  }
}
