import { isoText, type Time } from '../../src/core/records/time';
import { dictionary } from '../content/dictionary';
import { stableId } from '../content/text-tables';
import { befriend } from '../shared/acquaintances';
import { newLearner, seed } from '../shared/learners';
import { notify } from '../shared/notices';
import type { Json } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { wordCard } from '../study/card-books/word-cards';
import { newCard } from '../study/cards';
import { Study, type TakenReview } from '../study/study';

const day = 86_400_000;
const [cards, reviewsOfCard, notices, friends] = [15_000, 20, 500, 300];
const longAgo = 3 * 365;

/** Signs in with the password of the others. */
export const veteran = { email: 'lestari@velunkora.test' };

/** Lets somebody have learnt for three years, to see and measure what then becomes slow or crowded. */
export async function settleVeteran(world: World): Promise<void> {
  if (world.learnerByEmail(veteran.email)) return;
  const now = Date.now();
  const { passwordHash = null, settings = {} } = world.learnerByEmail(seed.email) ?? {};
  const known = { passwordHash, settings, createdAt: isoText(now - longAgo * day) };
  const learner = newLearner({
    ...known,
    ...veteran,
    displayName: 'Lestari',
    username: 'lestari',
    emailVerified: true,
  });
  world.state.learners.push(learner);
  await studyForYears(new Study(world, learner), now);
  for (let age = notices; age > 0; age--) tellOf(world, learner, age, now);
  for (let place = 1; place <= friends; place++) {
    const email = `friend${place}@velunkora.test`;
    const friend = newLearner({ ...known, email, displayName: `Friend ${place}` });
    world.state.learners.push(friend);
    befriend(world, learner, friend, now - (friends - place) * 3 * day);
  }
}

async function studyForYears(study: Study, now: Time): Promise<void> {
  const { words } = await dictionary();
  const reviews: TakenReview[] = [];
  const directions = ['jp_to_en', 'en_to_jp'];
  const all = directions.flatMap((direction) => words.map((word) => wordCard(word, direction)));
  for (const [place, { id, identity }] of all.slice(0, cards).entries()) {
    const begun = longAgo - ((longAgo - 60) * place) / cards;
    const interval = 20 + (stableId(id) % 100);
    const latest = interval * ((stableId(id, 'latest') % 1000) / 980); // the last of them are due
    const timeOf = (review: number) =>
      isoText(
        now - Math.round((begun - (begun - latest) * (review / (reviewsOfCard - 1)) ** 2) * day),
      );
    for (let review = 0; review < reviewsOfCard; review++) {
      reviews.push(reviewOf(id, timeOf(review)));
    }
    const lastReviewAt = timeOf(reviewsOfCard - 1);
    const due = isoText(Date.parse(lastReviewAt) + interval * day);
    const card = newCard(identity, 'collection', timeOf(0));
    study.put('wordCards', id, { ...card, ...knownSince(interval), due, lastReviewAt });
  }
  study.takePast(reviews);
}

const knownSince = (intervalDays: number): Json => ({
  state: 'review',
  reps: reviewsOfCard,
  intervalDays,
  stability: intervalDays,
  difficulty: 5,
});

const reviewOf = (cardId: string, occurredAt: string): TakenReview => ({
  clientMutationId: `past ${cardId} ${occurredAt}`,
  scope: 'wordCards',
  cardId,
  grade: stableId(cardId, occurredAt) % 9 === 0 ? 'again' : 'good',
  mode: 'scheduled',
  occurredAt,
  before: null,
});

function tellOf(world: World, learner: Learner, age: number, now: Time): void {
  const title = { en: `Day ${longAgo - age} of learning`, id: `Hari ke-${longAgo - age} belajar` };
  notify(world, learner, { kind: 'achievement', title }, now - age * day);
}
