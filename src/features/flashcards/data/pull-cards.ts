import { cardScopes } from '../../../core/models/card-kinds';
import type { ReviewLine } from './review-line';
import { unlessStoreFails } from './unless-store-fails';

/** Brings the cards up to date, and gives whether it could. A device that is full goes on with those it has. */
export async function pullCardScopes({ engine }: ReviewLine): Promise<boolean> {
  if (!engine) return false;
  const outcome = await unlessStoreFails(engine.pullChanges(cardScopes));
  await engine.pulled(); // they may be on their way at somebody else's wish
  return outcome?.failure === null;
}

/** Enough for a hundred thousand cards. */
const mostPulls = 12;

/** To a new device thousands of cards come in several turns. */
export async function pullAllCards(line: ReviewLine): Promise<boolean> {
  for (let pull = 0; pull < mostPulls; pull++) {
    if (!(await pullCardScopes(line))) return false;
    if (!(await line.store.hasMoreToPull(line.ownerId))) return true;
  }
  return false;
}

/**
 * Brings the cards as they are from now on. A pull that is under way may bring them from before, and one that
 * others were first to begin may be cut: neither tells how they stand.
 */
export async function pullCardsAnew(line: ReviewLine): Promise<boolean> {
  const { engine } = line;
  if (!engine) return false;
  await engine.pulled();
  const outcome = await unlessStoreFails(engine.pullChanges(cardScopes));
  if (outcome?.skipped === 'busy') return pullCardsAnew(line);
  return outcome?.failure === null && (!outcome.hasMore || pullAllCards(line));
}

/** How far the cards of this device have come, and in which language they are shown. */
export async function readCardStamp({ store, ownerId, language }: ReviewLine): Promise<string> {
  const cursors = cardScopes.map((scope) => store.readSyncCursor(ownerId, scope));
  return JSON.stringify([language(), ...(await Promise.all(cursors)).map((one) => one?.cursor)]);
}
