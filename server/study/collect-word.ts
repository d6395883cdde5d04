import { randomUUID } from 'node:crypto';

import { isCollected, type ReviewGrade } from '../../src/core/models/flashcards';
import { isoText, type Time } from '../../src/core/records/time';
import type { Json } from '../shared/reply';
import { beforeAllNew, isDue, isNew, newCard } from './cards';
import { gradeCard } from './grading';
import type { Study } from './study';

export const cardIdOf = (wordId: number) => `${wordId}:jp_to_en`;

function hasWord(study: Study, wordId: number): boolean {
  const card = study.find('wordCards', cardIdOf(wordId))?.data;
  return Boolean(card && isCollected(card));
}

/** Neither collected nor known: who has passed a test, or began further on, knows words unseen here. */
export const isNewWord = (study: Study, wordId: number): boolean =>
  !hasWord(study, wordId) &&
  (study.find('wordCards', cardIdOf(wordId))?.data?.state ?? 'new') === 'new';

/** A word that was paused comes back to where it was. */
export function collectWord(study: Study, wordId: number, at: Time = Date.now()): Json {
  const found = study.find('wordCards', cardIdOf(wordId))?.data;
  const known = found && isCollected(found) ? found : null;
  const isPaused = Boolean(known?.suspendedAt);
  study.countFromThen(cardIdOf(wordId), 'collection', at);
  if (!known) {
    // Devices show new cards by this date, the earliest first.
    const place = isoText(beforeAllNew(study, Date.now()));
    const card = newCard({ wordId, direction: 'jp_to_en' }, 'collection', place);
    study.put('wordCards', cardIdOf(wordId), { ...card, chosenAt: isoText(at) });
    study.progress.report({ wordsCollected: 1 }, at);
  } else if (isPaused) {
    study.put('wordCards', cardIdOf(wordId), { ...known, suspendedAt: null });
  }
  return { wordId, created: !known, resumed: isPaused, alreadyCollected: !!known && !isPaused };
}

/** Puts a word into the collection with its first grade, and tells whether it is new there. */
export function keepWord(study: Study, wordId: number, grade: ReviewGrade, at: Time): boolean {
  if (hasWord(study, wordId)) return false;
  // What is known stays so.
  if (isNewWord(study, wordId)) collectWord(study, wordId, at);
  else study.progress.report({ wordsCollected: 1 }, at);
  const cardId = cardIdOf(wordId);
  const card = study.find('wordCards', cardId)?.data;
  if (card) study.put('wordCards', cardId, gradeCard(card, 'word', cardId, grade, at));
  return true;
}

/** Whether a review of it was waiting then. */
export function isWaiting(study: Study, wordId: number, at: Time): boolean {
  const id = cardIdOf(wordId);
  const data = study.find('wordCards', id)?.data;
  const card = data && { kind: 'word' as const, id, data };
  return Boolean(card && !isNew(card) && isDue(card, isoText(at)));
}

/** Counts a right answer that was given elsewhere as a review of the word. */
export function reviewWord(study: Study, wordId: number, at: Time): void {
  const cardId = cardIdOf(wordId);
  const before = study.find('wordCards', cardId)?.data;
  if (!before) return;
  const [grade, scope] = ['good', 'wordCards'] as const;
  study.put(scope, cardId, gradeCard(before, 'word', cardId, grade, at));
  const clientMutationId = randomUUID();
  const occurredAt = isoText(at);
  study.take({ clientMutationId, scope, cardId, grade, mode: 'scheduled', occurredAt, before });
}
