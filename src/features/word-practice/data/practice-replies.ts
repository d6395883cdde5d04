import { JlptLevel } from '../../../core/models/jlpt-level';
import { enumeration } from '../../../core/records/enumeration';
import { from, ifPresent, lenientReader, listOf, or } from '../../../core/records/json/readers';
import {
  intOrNull,
  intOrZero,
  isTrue,
  mapOrEmpty,
  readOptionalDouble,
  stringOrNull,
} from '../../../core/records/json/values';
import {
  anything,
  flag,
  int,
  list,
  optional,
  real,
  text,
  type OneOf,
} from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import {
  orEmpty,
  readMode,
  readWordLevel,
  readWordQuestion,
  WordPracticeMode,
  type WordPracticeQuestion,
} from './practice-question';

/** Where the words of a word-practice session come from. */
export const WordPracticeSource = enumeration('WordPracticeSource', [
  'level',
  'collection',
  'weak',
  'conquest',
]);
export type WordPracticeSource = OneOf<typeof WordPracticeSource>;

export class WordPracticeLevelCount extends record('WordPracticeLevelCount', {
  level: JlptLevel,
  wordCount: int,
}) {}

/** How many words there are to practise. A source without a count is closed to guests. */
export class WordPracticeSources extends record('WordPracticeSources', {
  levels: list(WordPracticeLevelCount),
  guest: flag,
  guestMaxQuestions: int,
  collectionCount: optional(int),
  weakCount: optional(int),
}) {}

/** What the server has prepared. */
export class WordPracticeSession extends record('WordPracticeSession', {
  /** Without one nobody waits for the answers. */
  sessionId: optional(text),
  mode: WordPracticeMode,
  source: WordPracticeSource,
  questions: list(anything<WordPracticeQuestion>()),
  /** Neither XP nor progress are counted this time. */
  degraded: flag,
  guest: flag,
}) {}

export class WordCheckResult extends record('WordCheckResult', {
  correct: flag,
  kana: optional(text),
  romaji: optional(text),
}) {}

export class WordResultEntry extends record('WordResultEntry', {
  qid: text,
  wordId: int,
  correct: flag,
  expression: text,
  kana: text,
  meaning: text,
}) {}

/** A word of the session that is not in the learner's collection yet. */
export class CollectibleWord extends record('CollectibleWord', {
  wordId: int,
  expression: text,
  kana: text,
  meaning: text,
  jlptLevel: JlptLevel,
}) {}

class WordPracticeStreak extends record('WordPracticeStreak', {
  current: int,
  longest: int,
  isFirstToday: flag,
}) {}

export class WordPracticeResult extends record('WordPracticeResult', {
  correctCount: int,
  total: int,
  /** From 0 to 1. */
  accuracy: real,
  xpEarned: int,
  /** The limit of the day was reached. */
  xpCapped: flag,
  results: list(WordResultEntry),
  collectible: list(CollectibleWord),
  streak: optional(WordPracticeStreak),
}) {}

export class CollectWordsResult extends record('CollectWordsResult', {
  collected: int,
  requested: int,
}) {}

const countIn = (key: string) => (value: unknown) => intOrZero(mapOrEmpty(value)[key]);

export const readWordPracticeSources = lenientReader(WordPracticeSources, {
  levels: listOf(
    lenientReader(WordPracticeLevelCount, { level: readWordLevel, wordCount: intOrZero }),
  ),
  guest: isTrue,
  guestMaxQuestions: or(intOrNull, 5),
  collectionCount: from('collection', ifPresent(countIn('total'))),
  weakCount: from('weak', ifPresent(countIn('count'))),
});

export const readWordPracticeSession = lenientReader(WordPracticeSession, {
  sessionId: stringOrNull,
  mode: readMode,
  source: (value) => WordPracticeSource.fromWire(value) ?? 'level',
  questions: listOf(readWordQuestion),
  degraded: isTrue,
  guest: isTrue,
});

const expected = (key: string) =>
  from('expected', (value: unknown) => stringOrNull(mapOrEmpty(value)[key]));

export const readWordCheckResult = lenientReader(WordCheckResult, {
  correct: isTrue,
  kana: expected('kana'),
  romaji: expected('romaji'),
});

const readWord = { wordId: intOrZero, expression: orEmpty, kana: orEmpty, meaning: orEmpty };

export const readWordPracticeResult = lenientReader(WordPracticeResult, {
  correctCount: intOrZero,
  total: intOrZero,
  accuracy: or(readOptionalDouble, 0),
  xpEarned: intOrZero,
  xpCapped: isTrue,
  results: listOf(lenientReader(WordResultEntry, { ...readWord, qid: orEmpty, correct: isTrue })),
  collectible: listOf(lenientReader(CollectibleWord, { ...readWord, jlptLevel: readWordLevel })),
  streak: ifPresent(
    lenientReader(WordPracticeStreak, {
      current: intOrZero,
      longest: intOrZero,
      isFirstToday: isTrue,
    }),
  ),
});

export const readCollectWordsResult = lenientReader(CollectWordsResult, {
  collected: intOrZero,
  requested: intOrZero,
});
