import { cardScopes, type ReviewDeck } from '../../../core/models/card-kinds';
import type { ReviewLaunchRequest } from '../types';
import {
  fetchFlashcardQueue,
  fetchGrammarQueue,
  startCramRequest,
  type FlashcardQueue,
  type Freshness,
} from './queue-documents';
import { decks } from './review-decks';
import type { ReviewLine } from './review-line';
import { unlessStoreFails } from './unless-store-fails';

/** Brings the cards up to date, and gives whether it could. A device that is full goes on with those it has. */
export async function pullCardScopes({ engine }: ReviewLine): Promise<boolean> {
  if (!engine) return false;
  const outcome = await unlessStoreFails(engine.pullChanges(cardScopes));
  await engine.pulled(); // they may be on their way at somebody else's wish
  return outcome?.failure === null;
}

/** Brings cards, and what they show, from the server to this device. */
export class ContentRepository {
  constructor(private readonly line: ReviewLine) {}

  /** For a time without a connection. One answer holds 200 cards: deck by deck they last for a month. */
  async fetchAllCards(): Promise<void> {
    const arrived = await Promise.all([
      pullCardScopes(this.line),
      ...decks.map((deck) => this.refreshStudyContent(deck, 'getFresh')),
    ]);
    if (arrived.every(Boolean)) await this.line.contents.writeStamp(await this.readStamp());
  }

  /**
   * Brings the cards up to date. False when this pull, or one before it, has changed any since all were
   * fetched: new ones have nothing to show yet.
   */
  async hasAllCards(): Promise<boolean> {
    const { engine, contents } = this.line;
    const stamp = await contents.loadStamp();
    if (stamp === null || !(await contents.hasContents())) return false;
    await engine?.syncNow(); // sends first what was done here: a lesson brings cards
    await engine?.pulled();
    return stamp === (await this.readStamp());
  }

  /** False when the server did not answer. */
  async fetchNews(deck: ReviewDeck): Promise<boolean> {
    const [isFresh] = await Promise.all([
      this.refreshStudyContent(deck, 'getFresh'),
      pullCardScopes(this.line),
    ]);
    return isFresh;
  }

  async refreshStudyContent(deck: ReviewDeck, freshness?: Freshness): Promise<boolean> {
    const { api, contents } = this.line;
    if (deck === 'grammar') {
      const answer = await fetchGrammarQueue(api, freshness);
      if (answer.is === 'Ok') await contents.storeCardContents(answer.value);
      return answer.is === 'Ok';
    }
    const answer = await fetchFlashcardQueue(api, deck, freshness);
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

  private async readStamp(): Promise<string> {
    const { store, ownerId } = this.line;
    const cursors = cardScopes.map((scope) => store.readSyncCursor(ownerId, scope));
    return JSON.stringify((await Promise.all(cursors)).map((one) => one?.cursor));
  }

  private async keep({ cards, schedulerConfig }: FlashcardQueue): Promise<void> {
    await this.line.contents.storeCardContents(cards);
    await this.line.contents.writeSchedulerConfig(schedulerConfig);
  }
}
