import type { FlashcardHub } from '../hub/flashcard-hub';
import { scheduledLaunchFor } from '../hub/review-launch';
import type { ReviewLaunchRequest } from '../types';
import type { ReviewSessionState } from './review-session-state';

/** Goes on with the next cards, and with what is left of today's new ones. */
export async function requestForMore(
  request: ReviewLaunchRequest,
  { allowance: newCardAllowance, grammarAllowance }: ReviewSessionState,
  countDecks: () => Promise<FlashcardHub | null>,
): Promise<ReviewLaunchRequest> {
  const more = request.copy({ newCardAllowance, grammarAllowance, leadCardKey: null });
  if (request.mode !== 'scheduled' || hasNewCards(request)) return more;
  // There may have been none only because too many reviews were waiting.
  const hub = await countDecks();
  if (!hub) return more;
  const now = scheduledLaunchFor(hub, request.deck);
  return more.copy({
    newCardAllowance: now.newCardAllowance,
    grammarAllowance: now.grammarAllowance,
  });
}

const hasNewCards = ({ newCardAllowance, grammarAllowance }: ReviewLaunchRequest) =>
  [newCardAllowance, grammarAllowance].some((one) => one !== null && one.remainingToday > 0);
