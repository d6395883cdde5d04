import type { Duration } from '../../../core/records/time';
import { mostContents } from './review-content-cache';
import { scheduledFilter } from './review-decks';
import type { ReviewLine } from './review-line';

/** So long learners may be without a connection. */
const days = 30;
const month: Duration = days * 86_400_000;
/** As many new ones as anybody may learn in that time: fifty a day, and five of grammar. */
const mostUnseen = days * (50 + 5);

/** The cards of the next month of which this device does not know what they show. */
export async function findMissing(line: ReviewLine): Promise<readonly string[]> {
  const { contents } = line;
  const language = line.language();
  const coming = await cardsAhead(line);
  contents.prefer([...coming].reverse());
  const known = await contents.loadCardContentMap();
  const unknown = new Set(await contents.loadUnknown());
  return coming.filter((name) => !known.isIn(language, name) && !unknown.has(name));
}

/**
 * The names of the cards that come within a month, as many as a device keeps: first what waits by now, then the
 * new ones, which else had no place beside thousands of others, then those that return soonest.
 */
async function cardsAhead(line: ReviewLine): Promise<readonly string[]> {
  const { store, ownerId, contents } = line;
  const now = line.now();
  const filter = scheduledFilter('all', await contents.loadReverseEnabled());
  const returning = await store.selectReturningCards(ownerId, now + month, filter);
  const unseen = await store.selectDueCards(ownerId, now, mostUnseen, { ...filter, isNew: true });
  const waiting = returning.filter(({ at }) => at <= now);
  const cards = [...waiting, ...unseen, ...returning.slice(waiting.length)];
  return cards.map(({ entityKey }) => entityKey).slice(0, mostContents);
}
