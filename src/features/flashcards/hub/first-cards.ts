import { isOffline } from '../../../core/platform/online';
import type { Container } from '../../../core/state/container';
import { reviewLineProvider } from '../data/review-line';
import { unlessStoreFails } from '../data/unless-store-fails';
import { hubRepositoryProvider } from './hub-repository';

/**
 * A device that has no cards of its learner yet gets them, before they are where no connection is. Any other
 * gets what a lesson has taught or was studied elsewhere, and fetches nothing twice.
 */
export async function fetchFirstCards(scope: Pick<Container, 'read'>): Promise<void> {
  if (scope.read(reviewLineProvider).ownerId === '' || scope.read(isOffline)) return;
  const hubs = scope.read(hubRepositoryProvider);
  if (await unlessStoreFails(hubs.hasAllCards())) return;
  await hubs.loadFlashcardHub(); // it tells which cards a day brings
  await unlessStoreFails(hubs.fetchAllCards());
}
