import type { UiLocale } from '../../../src/core/models/account';
import { cardKinds } from '../../../src/core/models/card-kinds';
import { cardBooks } from '../../shared/card-books/card-books';
import { cardsOf, type Card } from '../../shared/cards';
import type { Study, TakenReview } from '../../shared/study';

/** How surely a learner knows each word and grammar point that they have answered, the weakest first. */
export function masteryOf(study: Study, limit: number, locale: UiLocale) {
  const reviews = reviewsByCard(study);
  const points = cardsOf(study)
    .flatMap((card) => pointOf(reviews, card, locale) ?? [])
    .sort((a, b) => a.correct / a.attempts - b.correct / b.attempts);
  const count = (wanted: string) => points.filter(({ band }) => band === wanted).length;
  const summary = {
    struggling: count('struggling'),
    learning: count('learning'),
    familiar: count('familiar'),
    mastered: count('mastered'),
    total: points.length,
  };
  return { summary, points: points.slice(0, limit) };
}

type ReviewsByCard = ReadonlyMap<string, readonly TakenReview[]>;

const keyOf = (scope: string, cardId: string) => `${scope}:${cardId}`;

/** In one go: there are hundreds of thousands after some years. */
function reviewsByCard({ reviews }: Study): ReviewsByCard {
  const byCard = new Map<string, TakenReview[]>();
  for (const review of reviews) {
    const key = keyOf(review.scope, review.cardId);
    const known = byCard.get(key);
    if (known) known.push(review);
    else byCard.set(key, [review]);
  }
  return byCard;
}

function pointOf(byCard: ReviewsByCard, { kind, id, data }: Card, locale: UiLocale) {
  const pointKey = cardBooks[kind].pointKeyOf(data, locale);
  const reviews = byCard.get(keyOf(cardKinds[kind].scope, id)) ?? [];
  const lastSeenAt = reviews.at(-1)?.occurredAt;
  if (!pointKey || !lastSeenAt) return null;
  const correct = reviews.filter(({ grade }) => grade !== 'again').length;
  const [pointType] = pointKey.split(':');
  const band = bandOf(data, correct / reviews.length);
  return { pointType, pointKey, band, attempts: reviews.length, correct, lastSeenAt };
}

function bandOf({ masteredAt, state }: Card['data'], success: number): string {
  if (masteredAt !== null) return 'mastered';
  if (success < 0.6) return 'struggling';
  return state === 'review' ? 'familiar' : 'learning';
}
