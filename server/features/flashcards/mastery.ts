import type { UiLocale } from '../../../src/core/models/account';
import { allGrammarPoints } from '../../content/grammar';
import { explained } from '../../content/grammar-terms';
import { words, wordsOfN4 } from '../../content/words';
import { cardsOf, type Card } from '../../shared/cards';
import { scopeOfKind, type Study } from '../../shared/study';

const names = new Map<string, string>([
  ...[...words, ...wordsOfN4].map(({ id, writing }) => [`word:${id}`, `vocab:${writing}`] as const),
  ...allGrammarPoints.map(({ id, title }) => [`grammar:${id}`, `grammar:${title}`] as const),
]);

/** How surely a learner knows each word and grammar point that they have answered, the weakest first. */
export function masteryOf(study: Study, limit: number, locale: UiLocale) {
  const points = cardsOf(study)
    .flatMap((card) => pointOf(study, card) ?? [])
    .sort((a, b) => a.correct / a.attempts - b.correct / b.attempts);
  const count = (wanted: string) => points.filter(({ band }) => band === wanted).length;
  const summary = {
    struggling: count('struggling'),
    learning: count('learning'),
    familiar: count('familiar'),
    mastered: count('mastered'),
    total: points.length,
  };
  const named = points.slice(0, limit).map((point) => ({
    ...point,
    pointKey: point.pointType === 'grammar' ? explained(point.pointKey, locale) : point.pointKey,
  }));
  return { summary, points: named };
}

function pointOf(study: Study, { kind, id, data }: Card) {
  const pointKey = names.get(`${kind}:${String(data.wordId ?? data.grammarPointId)}`);
  const scope = scopeOfKind[kind];
  const reviews = study.reviews.filter((one) => one.scope === scope && one.cardId === id);
  const lastSeenAt = reviews.at(-1)?.occurredAt;
  if (!pointKey || !lastSeenAt) return null;
  const correct = reviews.filter(({ grade }) => grade !== 'again').length;
  const pointType = kind === 'word' ? 'vocab' : kind;
  const band = bandOf(data, correct / reviews.length);
  return { pointType, pointKey, band, attempts: reviews.length, correct, lastSeenAt };
}

function bandOf({ masteredAt, state }: Card['data'], success: number): string {
  if (masteredAt !== null) return 'mastered';
  if (success < 0.6) return 'struggling';
  return state === 'review' ? 'familiar' : 'learning';
}
