import type { CardRow } from '../../../core/data/tables/schema';
import type { StudyCard } from '../types';
import { SessionNotice, type NextCard } from './review-session-state';

/** Passes over cards that were deleted or paused since the queue was made. */
export async function findNextCard(
  queue: readonly StudyCard[],
  from: number,
  findCardRow: (item: StudyCard) => Promise<CardRow | null>,
): Promise<NextCard> {
  let notice: SessionNotice | null = null;
  for (const [offset, item] of queue.slice(from).entries()) {
    // A store that cannot be read is no reason to hide a card.
    const card = await findCardRow(item).catch(() => item.card);
    if (card?.suspendedAt === null) return { index: from + offset, notice };
    notice = card ? SessionNotice.cardSuspended() : SessionNotice.cardRemoved();
  }
  return { index: queue.length, notice };
}
