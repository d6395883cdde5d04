import { CardState } from '../../models/flashcards';
import type { CardKind, SyncScope } from '../../models/sync';
import { logger } from '../../platform/log';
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
import { cardEntityKey } from '../stores/card-identity';
import type { PulledRows } from '../stores/pull-store';
import type { PulledChange, PulledTombstone, SyncPullPage } from './pull-protocol';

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
    log.warning(
      `dropping malformed ${change.scope} row ${change.id}: ${error.message.replace(/\.$/, '')}`,
    );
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
    wordId: kind === 'word' ? requireInt(data.wordId, 'wordId') : null,
    direction: kind === 'word' ? requireText(data.direction, 'direction') : null,
    kana: kind === 'kana' ? requireText(data.kana, 'kana') : null,
    grammarPointId: kind === 'grammar' ? requireInt(data.grammarPointId, 'grammarPointId') : null,
  };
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

const lessonProgressFromPull = fieldsReader({
  lessonId: requireText,
  status: requireText,
  completedSteps: listOf((step) => (Number.isInteger(step) ? (step as number) : null)),
  currentStep: requireInt,
  masteredViaTestOut: isTrue,
  startedAt: instantIfAny,
  completedAt: instantIfAny,
});

const lessonNoteFromPull = fieldsReader({
  lessonId: requireText,
  blockIndex: requireInt,
  content: requireText,
  createdAt: instant,
});

const senseUnlockFromPull = fieldsReader({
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
