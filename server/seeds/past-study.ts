import type { CardSchedule } from '../../src/core/data/stores/card-store';
import { cardFromPull } from '../../src/core/data/stores/pulled-values';
import { cardKinds } from '../../src/core/models/card-kinds';
import type { ReviewGrade } from '../../src/core/models/flashcards';
import { isoText, type Time } from '../../src/core/records/time';
import { utcDayWindow } from '../../src/core/records/utc-day';
import { applyReview } from '../../src/features/flashcards/scheduler/apply-review';
import { defaultSchedulerConfig } from '../../src/features/flashcards/scheduler/scheduler-config';
import { stableId } from '../content/text-tables';
import type { Json } from '../shared/reply';
import { allCards, cardBooks, type SuppliedCard } from '../study/card-books/card-books';
import { newCard } from '../study/cards';
import { cardAfter } from '../study/grading';
import type { Study, TakenReview } from '../study/study';

const day = 86_400_000;

const lastStudied = 1;

interface StudiedCard {
  readonly card: SuppliedCard;
  readonly data: Json;
  readonly reviews: readonly TakenReview[];
}

let latest: { readonly madeAt: Time; readonly cards: readonly StudiedCard[] } | null = null;

/**
 * Lets a learner have studied for nine weeks: on most days, and not always with success. A lazier one
 * has only the first cards of each kind.
 */
export function studyBefore(study: Study, now: Time, perKind = Infinity): void {
  // Tests make many worlds in a minute, and nobody changes what is in the past.
  if (!latest || Math.abs(now - latest.madeAt) > 60_000) latest = { madeAt: now, cards: past(now) };
  const own = latest.cards.filter(({ card }) => card.place < perKind);
  for (const { card, data } of own) study.put(cardKinds[card.kind].scope, card.id, data);
  study.takePast(own.flatMap((card) => card.reviews));
}

/** One card after the other, and none on the day before, however early it is. */
function past(now: Time): readonly StudiedCard[] {
  const cards = allCards.filter(({ kind, place }) => place < cardBooks[kind].past.cards);
  const sinceMidnight = now - utcDayWindow(now).start;
  const each = Math.min(Math.floor(sinceMidnight / cards.length), 5000);
  return cards.map((card, index) => studied(card, now - index * each));
}

function studied(card: SuppliedCard, now: Time): StudiedCard {
  const { kind, id, identity, place } = card;
  const { since, perDay } = cardBooks[kind].past;
  const begun = since - Math.floor(place / perDay);
  const reviews: TakenReview[] = [];
  const cameAt = now - Math.max(begun, lastStudied) * day - 60_000;
  let data = newCard(identity, 'supply', isoText(cameAt));
  let schedule: CardSchedule = cardFromPull(data, kind);
  for (let ago = begun; ago >= lastStudied; ago--) {
    const at = now - ago * day;
    if (ago % 9 === 4 || schedule.due > at) continue;
    const grade = gradeOn(ago, card, schedule.state === 'review');
    const outcome = applyReview(schedule, defaultSchedulerConfig, grade, at, `${kind}:${id}`);
    ({ schedule } = outcome);
    data = cardAfter(data, outcome);
    reviews.push(reviewOf(card, grade, isoText(at)));
  }
  return { card, data, reviews };
}

const reviewOf = (
  { kind, id }: SuppliedCard,
  grade: ReviewGrade,
  occurredAt: string,
): TakenReview => ({
  clientMutationId: `past ${kind} ${id} ${occurredAt}`,
  scope: cardKinds[kind].scope,
  cardId: id,
  grade,
  mode: 'scheduled',
  occurredAt,
  before: null, // too long ago to be taken back
});

function gradeOn(ago: number, { kind, id, place }: SuppliedCard, isKnown: boolean): ReviewGrade {
  const isStubborn = kind === 'word' && place === 1;
  if (isStubborn) return isKnown ? 'again' : 'good';
  const percent = stableId(id, String(ago)) % 100;
  if (percent < 10) return 'again';
  if (percent < 22) return 'hard';
  return percent < 90 ? 'good' : 'easy';
}
