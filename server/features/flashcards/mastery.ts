import type { UiLocale } from '../../../src/core/models/account';
import { cardKinds } from '../../../src/core/models/card-kinds';
import { cardBooks } from '../../shared/card-books/card-books';
import { cardsOf, type Card } from '../../shared/cards';
import type { Study } from '../../shared/study';

/** How surely a learner knows each word and grammar point that they have answered, the weakest first. */
export function masteryOf(study: Study, limit: number, locale: UiLocale) {
  const points = cardsOf(study)
    .flatMap((card) => pointOf(study, card, locale) ?? [])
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

function pointOf(study: Study, { kind, id, data }: Card, locale: UiLocale) {
  const pointKey = cardBooks[kind].pointKeyOf(data, locale);
  const { scope } = cardKinds[kind];
  const reviews = study.reviews.filter((one) => one.scope === scope && one.cardId === id);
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
