import { CardState } from '../../models/flashcards';
import type { CardKind, SyncScope } from '../../models/sync';
import { logger } from '../../platform/log';
import { intOrNull, type JsonObject } from '../../records/json/values';
import type { Time } from '../../records/time';
import { cardEntityKey } from '../stores/card-identity';
import type { PulledRows } from '../stores/pull-store';
import type { PulledChange, PulledTombstone, SyncPullPage } from './pull-protocol';
import { FormatError, instantOf, refuse } from './strict-json';

const log = logger('velunkora.sync');

type Writable<T> = { -readonly [K in keyof T]: T[K] extends readonly (infer I)[] ? I[] : T[K] };

/** What the page asks for, and how many of its rows mean nothing here or do not read. */
export interface ReadPage {
  readonly rows: PulledRows;
  readonly ignored: number;
  readonly malformed: number;
}

/** Reads every row by itself: one that is damaged does not cost the others. */
export function readPulledRows(page: SyncPullPage, userId: string): ReadPage {
  const rows: Writable<PulledRows> = {
    cards: [],
    lessonProgress: [],
    lessonNotes: [],
    senseUnlocks: [],
    removedCards: [],
    removedLessons: [],
    removedNotes: [],
    removedUnlocks: [],
    cardKeys: [],
  };
  const outcomes = [
    ...page.changes.map((change) => addChange(rows, change, userId)),
    ...page.tombstones.map((tombstone) => addTombstone(rows, tombstone)),
  ];
  const count = (outcome: string) => outcomes.filter((one) => one === outcome).length;
  return { rows, ignored: count('ignored'), malformed: count('malformed') };
}

type Outcome = 'taken' | 'ignored' | 'malformed';

function addChange(rows: Writable<PulledRows>, change: PulledChange, userId: string): Outcome {
  const kind = cardKindForScope(change.scope);
  const common = { userId, serverUpdatedAt: change.updatedAt };
  try {
    if (kind) {
      rows.cards.push({ ...common, ...cardFromPull(change.data, kind) });
      rows.cardKeys.push(`${kind}:${change.id}`);
    } else if (change.scope === 'lessonProgress') {
      rows.lessonProgress.push({ ...common, ...lessonProgressFromPull(change.data) });
    } else if (change.scope === 'lessonNotes') {
      rows.lessonNotes.push({ ...common, ...lessonNoteFromPull(change.data) });
    } else if (change.scope === 'senseUnlocks') {
      rows.senseUnlocks.push({ ...common, ...senseUnlockFromPull(change.data) });
    } else return 'ignored';
    return 'taken';
  } catch (error) {
    if (!(error instanceof FormatError)) throw error;
    log.warning(`dropping malformed ${change.scope} row ${change.id}: ${error.message}`);
    return 'malformed';
  }
}

function addTombstone(rows: Writable<PulledRows>, { scope, id }: PulledTombstone): Outcome {
  const kind = cardKindForScope(scope);
  if (kind) {
    rows.removedCards.push({ kind, entityKey: id });
    rows.cardKeys.push(`${kind}:${id}`);
  } else if (scope === 'lessonProgress') rows.removedLessons.push(id);
  else if (scope === 'lessonNotes') return addIfRead(rows.removedNotes, parseLessonNoteKey(id));
  else if (scope === 'senseUnlocks') return addIfRead(rows.removedUnlocks, intOrNull(id));
  else return 'ignored';
  return 'taken';
}

function addIfRead<T>(to: T[], value: T | null): Outcome {
  if (value === null) return 'malformed';
  to.push(value);
  return 'taken';
}

const cardKinds = new Map<SyncScope | null, CardKind>([
  ['wordCards', 'word'],
  ['kanaCards', 'kana'],
  ['grammarCards', 'grammar'],
]);
const cardKindForScope = (scope: SyncScope | null) => cardKinds.get(scope);

/** Throws a `FormatError` that names the first field that does not read. */
export function cardFromPull(data: JsonObject, kind: CardKind) {
  const identity = {
    kind,
    wordId: kind === 'word' ? readRequiredInt(data, 'wordId') : null,
    direction: kind === 'word' ? readRequiredString(data, 'direction') : null,
    kana: kind === 'kana' ? readRequiredString(data, 'kana') : null,
    grammarPointId: kind === 'grammar' ? readRequiredInt(data, 'grammarPointId') : null,
  };
  return {
    ...identity,
    entityKey: cardEntityKey(identity),
    source: readRequiredString(data, 'source'),
    collectedAt: readRequiredInstant(data, 'collectedAt'),
    suspendedAt: readOptionalInstant(data, 'suspendedAt'),
    buriedUntil: readOptionalInstant(data, 'buriedUntil'),
    state: CardState.fromWire(data.state) ?? 'review',
    stepIndex: readRequiredInt(data, 'stepIndex'),
    due: readRequiredInstant(data, 'due'),
    intervalDays: readRequiredDouble(data, 'intervalDays'),
    easeFactor: readRequiredDouble(data, 'easeFactor'),
    reps: readRequiredInt(data, 'reps'),
    lapses: readRequiredInt(data, 'lapses'),
    stability: readOptionalDouble(data, 'stability'),
    difficulty: readOptionalDouble(data, 'difficulty'),
    lastReviewAt: readOptionalInstant(data, 'lastReviewAt'),
    masteredAt: readOptionalInstant(data, 'masteredAt'),
    leechAt: readOptionalInstant(data, 'leechAt'),
  };
}

function lessonProgressFromPull(data: JsonObject) {
  const steps = Array.isArray(data.completedSteps) ? data.completedSteps : [];
  return {
    lessonId: readRequiredString(data, 'lessonId'),
    status: readRequiredString(data, 'status'),
    completedSteps: steps.filter(Number.isInteger) as number[],
    currentStep: readRequiredInt(data, 'currentStep'),
    masteredViaTestOut: data.masteredViaTestOut === true,
    startedAt: readOptionalInstant(data, 'startedAt'),
    completedAt: readOptionalInstant(data, 'completedAt'),
  };
}

const lessonNoteFromPull = (data: JsonObject) => ({
  lessonId: readRequiredString(data, 'lessonId'),
  blockIndex: readRequiredInt(data, 'blockIndex'),
  content: readRequiredString(data, 'content'),
  createdAt: readRequiredInstant(data, 'createdAt'),
});

const senseUnlockFromPull = (data: JsonObject) => ({
  wordSenseId: readRequiredInt(data, 'wordSenseId'),
  via: readRequiredString(data, 'via'),
  unlockedAt: readRequiredInstant(data, 'unlockedAt'),
});

/** As in intro:lesson:7, which is block 7 of intro:lesson. */
export function parseLessonNoteKey(id: string) {
  const end = id.lastIndexOf(':');
  const blockIndex = intOrNull(id.slice(end + 1));
  return end > 0 && blockIndex !== null ? { lessonId: id.slice(0, end), blockIndex } : null;
}

function readRequiredString(data: JsonObject, key: string): string {
  const value = data[key];
  return typeof value === 'string' ? value : refuse(value, key, 'a string');
}

const readRequiredInt = (data: JsonObject, key: string): number =>
  Math.trunc(readRequiredDouble(data, key));

function readRequiredDouble(data: JsonObject, key: string): number {
  const value = data[key];
  return typeof value === 'number' ? value : refuse(value, key, 'a number');
}

const readOptionalDouble = (data: JsonObject, key: string): number | null =>
  isAbsent(data[key]) ? null : readRequiredDouble(data, key);

function readRequiredInstant(data: JsonObject, key: string): Time {
  if (isAbsent(data[key])) throw new FormatError(`${key} is missing`);
  return instantOf(readRequiredString(data, key), key);
}

const readOptionalInstant = (data: JsonObject, key: string): Time | null =>
  isAbsent(data[key]) ? null : readRequiredInstant(data, key);

const isAbsent = (value: unknown) => value === null || value === undefined;
