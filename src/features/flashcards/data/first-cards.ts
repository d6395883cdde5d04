import type { Container } from '../../../core/state/container';
import { ContentRepository } from './content-repository';
import { reviewLineProvider } from './review-line';
import { unlessStoreFails } from './unless-store-fails';

/** A device that has no cards of its learner yet gets them, before they are where no connection is. */
export async function fetchFirstCards(scope: Pick<Container, 'read'>): Promise<void> {
  const line = scope.read(reviewLineProvider);
  if (line.ownerId === '') return;
  const hasCards = await unlessStoreFails(line.store.hasCards(line.ownerId));
  if (hasCards && (await line.contents.hasContents())) return;
  await unlessStoreFails(new ContentRepository(line).fetchAllCards());
}
