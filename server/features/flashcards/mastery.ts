import type { UiLocale } from '../../../src/core/models/account';
import { cardKinds } from '../../../src/core/models/card-kinds';
import type {
  MasteryPoint,
  MasterySummary,
  SyllabusMastery,
} from '../../../src/features/flashcards/stats/review-statistics';
import type { Told } from '../../shared/reply';
import { cardBooks } from '../../study/card-books/card-books';
import { cardsOf, type Card } from '../../study/cards';
import type { Study } from '../../study/study';

/** How surely a learner knows each word and grammar point that they have answered, the weakest first. */
export function masteryOf(study: Study, limit: number, locale: UiLocale) {
  const answered = answersByCard(study);
  const points = cardsOf(study)
    .flatMap((card) => pointOf(answered, card, locale) ?? [])
    .sort((a, b) => a.correct / a.attempts - b.correct / b.attempts);
  const count = (wanted: string) => points.filter(({ band }) => band === wanted).length;
  const summary = {
    struggling: count('struggling'),
    learning: count('learning'),
    familiar: count('familiar'),
    mastered: count('mastered'),
    total: points.length,
  } satisfies Told<MasterySummary>;
  return { summary, points: points.slice(0, limit) } satisfies Told<SyllabusMastery>;
}

interface Answers {
  attempts: number;
  correct: number;
  lastSeenAt: string;
}
type AnswersByCard = ReadonlyMap<string, ReadonlyMap<string, Answers>>;

/** By scope and card, in one go: after some years there are hundreds of thousands of reviews. */
function answersByCard({ reviews }: Study): AnswersByCard {
  const scopes = new Map<string, Map<string, Answers>>();
  for (const { scope, cardId, grade, occurredAt } of reviews) {
    const cards = scopes.get(scope) ?? new Map<string, Answers>();
    scopes.set(scope, cards);
    const answers = cards.get(cardId) ?? { attempts: 0, correct: 0, lastSeenAt: '' };
    cards.set(cardId, answers);
    answers.attempts += 1;
    if (grade !== 'again') answers.correct += 1;
    answers.lastSeenAt = occurredAt;
  }
  return scopes;
}

function pointOf(answered: AnswersByCard, { kind, id, data }: Card, locale: UiLocale) {
  const answers = answered.get(cardKinds[kind].scope)?.get(id);
  const pointKey = answers && cardBooks[kind].pointKeyOf(data, locale);
  if (!pointKey) return null;
  const [pointType] = pointKey.split(':');
  const band = bandOf(data, answers.correct / answers.attempts);
  return { pointType, pointKey, band, ...answers } satisfies Told<MasteryPoint>;
}

function bandOf({ masteredAt, state }: Card['data'], success: number): string {
  if (masteredAt !== null) return 'mastered';
  if (success < 0.6) return 'struggling';
  return state === 'review' ? 'familiar' : 'learning';
}
