/*
 * Defines the records of writing practice and the readers that build them from server JSON. The
 * readers are lenient: missing or unknown values turn into null, zero, an empty text or a plain
 * default, so a partial reply still gives a usable record. Small readers for script, level and
 * text lists are shared by the larger ones and have to be defined before them, as they are used
 * while the module loads.
 */
import { JlptLevel, parseJlptLevel } from '../../../core/models/jlpt-level';
import { enumeration } from '../../../core/records/enumeration';
import { lenientReader, listOf, or, readJsonListOf } from '../../../core/records/json/readers';
import {
  dateOrNull,
  intOrNull,
  isTrue,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
} from '../../../core/records/json/values';
import {
  duration,
  flag,
  initial,
  int,
  list,
  optional,
  text,
  time,
  type OneOf,
} from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { kanaByChar } from '../../../core/text/kana-table';

/**
 * The order carries meaning: the server sends a level as a number from 1, and `readDrawLevel`
 * takes it as a place in this list. Moving or inserting a member would change what each number
 * stands for.
 */
export const DrawLevel = enumeration('DrawLevel', [
  'preview',
  'assisted',
  'guided',
  'recall',
  'blind',
]);
export type DrawLevel = OneOf<typeof DrawLevel>;

/**
 * The names on the left are used in the code, those on the right are sent by the server. Only
 * `isNew` differs from its wire form.
 */
const DrawDueState = enumeration('DrawDueState', {
  isNew: 'new',
  fresh: 'fresh',
  due: 'due',
  overdue: 'overdue',
});
type DrawDueState = OneOf<typeof DrawDueState>;

const DrawScript = enumeration('DrawScript', ['kana', 'kanji']);
type DrawScript = OneOf<typeof DrawScript>;

/** What a learner might write next. */
export class DrawQueue extends record('DrawQueue', {
  due: list(text),
  suggestedNew: list(text),
  dueCount: int,
  masteredCount: int,
  inProgressCount: int,
}) {}

/** A character that can be practised. */
export class DrawCatalogEntry extends record('DrawCatalogEntry', {
  char: text,
  script: DrawScript,
  romaji: optional(text),
  group: optional(text),
  jlptLevel: optional(JlptLevel),
  strokes: optional(int),
  meanings: initial(list(text), []),
  onYomi: initial(list(text), []),
  kunYomi: initial(list(text), []),
}) {}

/** A character of a session, and how far the learner is with it. */
export class DrawSessionItem extends record('DrawSessionItem', {
  character: text,
  script: DrawScript,
  /** Null where only the server knows. */
  passCount: optional(int),
  level: DrawLevel,
  /** At which it is written now. */
  effectiveLevel: DrawLevel,
  dueState: DrawDueState,
  masteredAt: optional(time),
}) {}

/** With all help, as nobody here knows how far the learner is with it. */
export const untoldItem = (character: string): DrawSessionItem =>
  new DrawSessionItem({
    character,
    script: kanaByChar().has(character) ? 'kana' : 'kanji',
    level: 'preview',
    effectiveLevel: 'preview',
    dueState: 'isNew',
  });

/**
 * The id may be absent, so whoever uses it has to allow for null.
 */
export class DrawSessionStart extends record('DrawSessionStart', {
  sessionId: optional(text),
  items: list(DrawSessionItem),
}) {}

/** A character that the learner has written to its end. */
export class DrawAttempt extends record('DrawAttempt', {
  character: text,
  mistakes: int,
  totalStrokes: int,
  duration,
}) {}

/** What the server makes of an attempt. */
export class DrawAttemptSaved extends record('DrawAttemptSaved', {
  passed: flag,
  xpEarned: int,
  passCount: int,
  level: DrawLevel,
  leveledUp: flag,
  masteryAchieved: flag,
  dueAt: optional(time),
}) {}

/**
 * A script that is not known is taken for kana.
 */
const readDrawScript = or(DrawScript.fromWire, 'kana');
/**
 * The server counts from 1 and the list from 0, so 3 gives `guided`. A missing value counts as 0
 * and looks at place -1, and 6 looks past the end. Both find nothing and fall back to `preview`,
 * the level with the most help.
 */
const readDrawLevel = (value: unknown): DrawLevel =>
  DrawLevel.members[(intOrNull(value) ?? 0) - 1] ?? 'preview';
const readTextList = listOf(stringOrNull);
/**
 * Each entry is an object of which only the character is kept. An entry that is no object is read
 * as an empty one, so it gives null instead of throwing.
 */
const readCharacters = listOf((value) => stringOrNull(mapOrEmpty(value).character));

export function readDrawQueue(data: unknown): DrawQueue {
  const { due, suggestedNew, counts } = mapOrEmpty(data);
  // `due` is a list in the reply itself but a number within `counts`, so the number gets another
  // name here.
  const { due: dueCount, mastered, inProgress } = mapOrEmpty(counts);
  return new DrawQueue({
    due: readCharacters(due, 'due', {}),
    suggestedNew: readCharacters(suggestedNew, 'suggestedNew', {}),
    dueCount: readJsonIntOrZero(dueCount),
    masteredCount: readJsonIntOrZero(mastered),
    inProgressCount: readJsonIntOrZero(inProgress),
  });
}

/**
 * Without a usable character the entry gets an empty text. An unknown stroke count stays null, so
 * it cannot be mistaken for zero strokes.
 */
const readCatalogEntry = lenientReader(DrawCatalogEntry, {
  char: or(stringOrNull, ''),
  script: readDrawScript,
  romaji: stringOrNull,
  group: stringOrNull,
  jlptLevel: parseJlptLevel,
  strokes: readJsonInt,
  meanings: readTextList,
  onYomi: readTextList,
  kunYomi: readTextList,
});

export const readDrawCatalog = (data: unknown): readonly DrawCatalogEntry[] =>
  readJsonListOf(mapOrEmpty(data).entries, readCatalogEntry);

/**
 * A pass count missing from the reply becomes 0 here. Null is left to items made on the device by
 * `untoldItem`, where the count is not known.
 */
const readDrawSessionItem = lenientReader(DrawSessionItem, {
  character: or(stringOrNull, ''),
  script: readDrawScript,
  passCount: readJsonIntOrZero,
  level: readDrawLevel,
  effectiveLevel: readDrawLevel,
  dueState: or(DrawDueState.fromWire, 'isNew'),
  masteredAt: dateOrNull,
});

export const readDrawSessionStart = lenientReader(DrawSessionStart, {
  sessionId: stringOrNull,
  items: listOf(readDrawSessionItem),
});

/**
 * The level uses the same numbers from 1 as the session items, so the two can be compared
 * directly.
 */
export const readAttemptResult = lenientReader(DrawAttemptSaved, {
  passed: isTrue,
  xpEarned: readJsonIntOrZero,
  passCount: readJsonIntOrZero,
  level: readDrawLevel,
  leveledUp: isTrue,
  masteryAchieved: isTrue,
  dueAt: dateOrNull,
});
