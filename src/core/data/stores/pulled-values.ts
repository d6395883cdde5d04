import type { CardKind } from '../../models/card-kinds';
import { CardState } from '../../models/flashcards';
import { wholeOrNull } from '../../records/json/parse';
import { fieldsReader, ifPresent, listOf, or, type Rule } from '../../records/json/readers';
import {
  FormatError,
  requireDouble,
  requireInstant,
  requireInt,
  requireText,
} from '../../records/json/required';
import { intOrNull, isTrue, type JsonObject } from '../../records/json/values';
import type { Time } from '../../records/time';
import { cardEntityKey, readCardIdentity } from './card-identity';

// What the server says of a row. Each throws a `FormatError` that names the first field that does not
// read.

export function cardFromPull(data: JsonObject, kind: CardKind) {
  const identity = readCardIdentity(data, kind);
  return { ...identity, entityKey: cardEntityKey(identity), ...readCardState(data) };
}

const instant: Rule<Time> = (value, key) => {
  if (value === null || value === undefined) throw new FormatError(`${key} is missing`);
  return requireInstant(value, key);
};
const instantIfAny = ifPresent(requireInstant);

const readCardState = fieldsReader({
  source: requireText,
  collectedAt: instant,
  suspendedAt: instantIfAny,
  buriedUntil: instantIfAny,
  state: or(CardState.fromWire, 'review'),
  stepIndex: requireInt,
  due: instant,
  intervalDays: requireDouble,
  easeFactor: requireDouble,
  reps: requireInt,
  lapses: requireInt,
  stability: ifPresent(requireDouble),
  difficulty: ifPresent(requireDouble),
  lastReviewAt: instantIfAny,
  masteredAt: instantIfAny,
  leechAt: instantIfAny,
});

export const lessonProgressFromPull = fieldsReader({
  lessonId: requireText,
  status: requireText,
  completedSteps: listOf(wholeOrNull),
  currentStep: requireInt,
  masteredViaTestOut: isTrue,
  startedAt: instantIfAny,
  completedAt: instantIfAny,
});

export const lessonNoteFromPull = fieldsReader({
  lessonId: requireText,
  blockIndex: requireInt,
  content: requireText,
  createdAt: instant,
});

export const senseUnlockFromPull = fieldsReader({
  wordSenseId: requireInt,
  via: requireText,
  unlockedAt: instant,
});

/** As in intro:lesson:7, which is block 7 of intro:lesson. */
export function parseLessonNoteKey(id: string) {
  const end = id.lastIndexOf(':');
  const blockIndex = intOrNull(id.slice(end + 1));
  return end > 0 && blockIndex !== null ? { lessonId: id.slice(0, end), blockIndex } : null;
}
