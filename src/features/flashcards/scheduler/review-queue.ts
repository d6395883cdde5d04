import type { CardRow } from '../../../core/data/tables/schema';

/** How many cards a session has at most. Whoever wants to goes on with the next ones. */
export const longestQueue = 60;

/** How many due cards come between two new ones. */
const duePerNew = 4;

/**
 * Puts cards into the order in which they are shown: those in the middle of being learned, then those
 * to review, and a new one after every fourth.
 */
export function assembleReviewQueue(
  candidates: readonly CardRow[],
  newBudget: number,
): readonly CardRow[] {
  const isNew = (card: CardRow) => card.state === 'new_';
  const inReview = candidates.filter(({ state }) => state === 'review');
  const stepping = candidates.filter((card) => !isNew(card) && card.state !== 'review');
  const fresh = candidates.filter(isNew).sort((a, b) => a.collectedAt - b.collectedAt);
  return buildReviewQueue([...stepping, ...inReview], fresh.slice(0, Math.max(newBudget, 0)));
}

function buildReviewQueue(due: readonly CardRow[], fresh: readonly CardRow[]): readonly CardRow[] {
  const queue: CardRow[] = [];
  for (let at = 0; at < due.length; at += duePerNew) {
    queue.push(...due.slice(at, at + duePerNew));
    const next = at + duePerNew <= due.length ? fresh[at / duePerNew] : undefined;
    if (next) queue.push(next);
  }
  return [...queue, ...fresh.slice(Math.floor(due.length / duePerNew))].slice(0, longestQueue);
}
