import type { CardKind } from '../src/core/models/sync';
import { isoText, type Time } from '../src/core/records/time';
import { newCard } from './collection';
import { grammarPoints } from './content/grammar';
import { allKana } from './content/kana';
import { words } from './content/words';
import type { Json } from './reply';
import { scopeOfKind, type Study } from './study';

/** How many new cards a day brings. */
export const newPerDay = 20;

interface Lesson {
  readonly kind: CardKind;
  readonly id: string;
  readonly identity: Json;
}

const kanaLessons = allKana.map(({ kana }): Lesson => ({
  kind: 'kana',
  id: kana,
  identity: { kana },
}));

const wordLessons = words.map(({ id: wordId }): Lesson => {
  const direction = 'jp_to_en';
  return { kind: 'word', id: `${wordId}:${direction}`, identity: { wordId, direction } };
});

const grammarLessons = grammarPoints.map(({ id }): Lesson => ({
  kind: 'grammar',
  id: String(id),
  identity: { grammarPointId: id },
}));

const paced = (lessons: readonly Lesson[], perDay: number) =>
  lessons.map((lesson, index) => ({ lesson, day: index / perDay }));

/** All of level N5, a little of each kind every day. */
const course = [...paced(kanaLessons, 10), ...paced(wordLessons, 8), ...paced(grammarLessons, 2)]
  .sort((a, b) => a.day - b.day)
  .map(({ lesson }) => lesson);

/** Stands in for the lessons: gives the learner the next cards of the course, in its order. */
export function dealNewCards(study: Study, count: number, now: Time): void {
  const next = course.filter(({ kind, id }) => !study.find(scopeOfKind[kind], id)).slice(0, count);
  for (const [index, { kind, id, identity }] of next.entries()) {
    study.put(scopeOfKind[kind], id, newCard(identity, 'lesson', isoText(now + index)));
  }
}
