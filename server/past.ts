import type { ReviewGrade } from '../src/core/models/flashcards';
import { isoText, type Time } from '../src/core/records/time';
import { cardsOf, isDue, type Card } from './cards';
import { stableId } from './content/text-tables';
import { dealNewCards } from './course';
import { gradeCard } from './grading';
import { scopeOfKind, type Study } from './study';

const day = 86_400_000;

/** Lets a learner have studied for some weeks: on most days, and not always with success. */
export function studyBefore(study: Study, now: Time): void {
  for (let ago = 35; ago > 0; ago--) {
    if (ago % 9 === 4) continue;
    const morning = now - ago * day;
    dealNewCards(study, 8, morning - 1000);
    const due = cardsOf(study).filter((card) => isDue(card, isoText(morning)));
    for (const [index, card] of due.entries()) {
      const grade = gradeAtChance(stableId(card.id, String(ago)) % 100);
      review(study, card, grade, morning + index * 10_000);
    }
  }
}

function review(study: Study, { kind, id, data }: Card, grade: ReviewGrade, at: Time): void {
  const scope = scopeOfKind[kind];
  study.put(scope, id, gradeCard(data, kind, id, grade, at));
  study.take({
    clientMutationId: `past ${study.reviews.length}`,
    scope,
    cardId: id,
    grade,
    mode: 'scheduled',
    occurredAt: isoText(at),
    before: null, // too long ago to be taken back
  });
}

function gradeAtChance(percent: number): ReviewGrade {
  if (percent < 12) return 'again';
  if (percent < 24) return 'hard';
  return percent < 90 ? 'good' : 'easy';
}
