import { cardScopes } from '../../../core/models/card-kinds';
import type { Container } from '../../../core/state/container';
import { reviewLineProvider, type ReviewLine } from '../data/review-line';
import { unlessStoreFails } from '../data/unless-store-fails';
import { hubRepositoryProvider } from './hub-repository';

/**
 * A device that has no cards of its learner yet gets them, before they are where no connection is. Any other
 * gets what was studied elsewhere, else it would ask for that again there.
 */
export async function fetchFirstCards(scope: Pick<Container, 'read'>): Promise<void> {
  const line = scope.read(reviewLineProvider);
  if (line.ownerId === '') return;
  const hasCards = await unlessStoreFails(line.store.hasCards(line.ownerId));
  if (hasCards && (await line.contents.hasContents())) {
    const news = await unlessStoreFails(pullNews(line));
    if (!news) return;
  }
  const hubs = scope.read(hubRepositoryProvider);
  // The first tells how many new cards a day brings.
  await unlessStoreFails(Promise.all([hubs.loadFlashcardHub(), hubs.fetchAllCards()]));
}

/** Whether another device, or a lesson, has changed any card. */
async function pullNews({ engine }: ReviewLine): Promise<boolean> {
  const outcome = await engine?.pullChanges(cardScopes);
  return outcome?.report.isEmpty === false;
}
