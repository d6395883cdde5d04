import { cardEntityKey } from '../../../core/data/stores/card-identity';
import { ReviewDeck } from '../../../core/models/card-kinds';
import { ReviewLaunchRequest } from '../types';
import { DeckCounts, totalDueCount, type FlashcardHub } from './flashcard-hub';

const noCards = new DeckCounts({ due: 0, newAvailable: 0, total: 0 });

export function deckCountsOf(hub: FlashcardHub, deck: ReviewDeck): DeckCounts {
  if (deck !== 'all') return hub.decks.get(deck) ?? noCards;
  const shown = [...hub.decks].filter(([one]) => one !== 'reverse' || hub.reverseEnabled);
  return new DeckCounts({
    due: totalDueCount(hub),
    newAvailable: shown.reduce((sum, [, counts]) => sum + counts.newAvailable, 0),
    total: shown.reduce((sum, [, counts]) => sum + counts.total, 0),
  });
}

export function scheduledLaunchFor(hub: FlashcardHub, deck: ReviewDeck): ReviewLaunchRequest {
  const { newCardAllowance, grammarAllowance, reverseEnabled } = hub;
  return new ReviewLaunchRequest({
    deck,
    mode: 'scheduled',
    newCardAllowance: deck === 'grammar' ? null : newCardAllowance,
    grammarAllowance: deck === 'grammar' || deck === 'all' ? grammarAllowance : null,
    reverseEnabled,
  });
}

/** Whether a session would have a card: one that is due, or a new one that may still come in today. */
export function hasCardsFor(hub: FlashcardHub, deck: ReviewDeck): boolean {
  const { due, newAvailable } = deckCountsOf(hub, deck);
  const { newCardAllowance, grammarAllowance } = scheduledLaunchFor(hub, deck);
  const allowances = [newCardAllowance, grammarAllowance];
  return due > 0 || (newAvailable > 0 && allowances.some((one) => one && one.remainingToday > 0));
}

/** The session that a link asks for, if there is anything to study in it. */
export function launchFromLink(
  query: URLSearchParams,
  hub: FlashcardHub,
): ReviewLaunchRequest | null {
  const leadCardKey = parseWordCardRef(query.get('lead'));
  if (leadCardKey !== null) {
    return hasCardsFor(hub, 'all') ? scheduledLaunchFor(hub, 'all').copy({ leadCardKey }) : null;
  }
  const deck = ReviewDeck.members.find((member) => member === query.get('deck'));
  return deck && hasCardsFor(hub, deck) ? scheduledLaunchFor(hub, deck) : null;
}

/** The key of the card in a text such as word:15:en_to_jp. */
function parseWordCardRef(text: string | null): string | null {
  const [, id, direction] = /^word:(\d+):(jp_to_en|en_to_jp)$/.exec(text ?? '') ?? [];
  const wordId = Number(id);
  return direction && wordId > 0 ? cardEntityKey({ kind: 'word', wordId, direction }) : null;
}
