/*
 * Holds everything the dictionary knows of one word and builds it from a reply with three
 * sections. readWordDetail is the way in: it reads the word by itself, then copies it with the
 * examples and the state of the learner's collection put in. Records are not changed in place, so
 * the copy is what callers get. Only the word section is required.
 */
import { JlptLevel } from '../../../core/models/jlpt-level';
import {
  dictionaryWordHeadword,
  headwordReading,
  wordLevel,
  wordText,
} from '../../../core/models/word-summary';
import { ifPresent, lenientReader, listOf } from '../../../core/records/json/readers';
import { FormatError, requireText } from '../../../core/records/json/required';
import {
  dateOrNull,
  intOrNull,
  intOrZero,
  isTrue,
  mapOrEmpty,
  textOrNull,
} from '../../../core/records/json/values';
import { flag, initial, int, list, optional, set, text, time } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { ExamplePage, readExamplePage } from './examples';
import { KanjiInfo, readKanjiInfo } from './kanji-info';

export class WordSense extends record('WordSense', {
  id: int,
  glossTexts: list(text),
  partOfSpeech: list(text),
}) {}

export class RelatedWord extends record('RelatedWord', {
  expression: text,
  wordId: optional(int),
}) {}

/** What the learner has to do with a word; a new one says nothing. */
export class WordCollectionInfo extends record('WordCollectionInfo', {
  collected: initial(flag, false),
  suspended: initial(flag, false),
  unlockedSenseIds: initial(set(int), new Set<number>()),
  due: optional(time),
  cardState: optional(text),
}) {}

/** All that the dictionary says of a word, with one page of its example sentences. */
export class WordDetail extends record('WordDetail', {
  id: int,
  expression: text,
  kana: text,
  romaji: text,
  altKana: list(text),
  altKanji: list(text),
  kanjiChars: list(text),
  jlptLevel: JlptLevel,
  common: flag,
  isKanaOnly: flag,
  usuallyKana: flag,
  tags: list(text),
  senses: list(WordSense),
  kanji: list(KanjiInfo),
  related: list(RelatedWord),
  examples: initial(ExamplePage, new ExamplePage()),
  collection: initial(WordCollectionInfo, new WordCollectionInfo()),
  freqRank: optional(int),
  primaryMeaning: optional(text),
  retiredAt: optional(time),
}) {
  /**
   * The helpers take the word itself, so the headword and the reading follow from its fields and
   * are not stored beside them.
   */
  get headword(): string {
    return dictionaryWordHeadword(this);
  }

  get reading(): string | null {
    return headwordReading(this);
  }

  /** Of a collected word the learner sees only the meanings that they have earned. */
  isLocked({ id }: WordSense): boolean {
    // A word that is not collected has no locked meanings. Once it is collected with sense 1
    // unlocked, sense 2 is locked; with no sense unlocked, all of them are.
    return this.collection.collected && !this.collection.unlockedSenseIds.has(id);
  }
}

/**
 * Reads the word section alone. Wrong or missing values fall back to those of each reader, such as
 * 0 for the id.
 */
const readWord = lenientReader(WordDetail, {
  id: intOrZero,
  expression: wordText,
  kana: wordText,
  romaji: wordText,
  altKana: listOf(textOrNull),
  altKanji: listOf(textOrNull),
  kanjiChars: listOf(textOrNull),
  jlptLevel: wordLevel,
  common: isTrue,
  isKanaOnly: isTrue,
  usuallyKana: isTrue,
  tags: listOf(textOrNull),
  senses: listOf(
    lenientReader(WordSense, {
      id: intOrZero,
      glossTexts: listOf(textOrNull),
      partOfSpeech: listOf(textOrNull),
    }),
  ),
  kanji: listOf(readKanjiInfo),
  related: listOf(lenientReader(RelatedWord, { expression: wordText, wordId: intOrNull })),
  // The examples and the collection do not belong to this section, so empty ones hold their place
  // until readWordDetail replaces them.
  examples: () => new ExamplePage(),
  collection: () => new WordCollectionInfo(),
  freqRank: intOrNull,
  primaryMeaning: ifPresent(requireText),
  retiredAt: dateOrNull,
});

const readCollection = lenientReader(WordCollectionInfo, {
  collected: isTrue,
  suspended: isTrue,
  // The list reader is called by hand, with the field name it would otherwise be given, because
  // its result still has to become a set. An id that comes twice counts once, and isLocked can
  // look ids up directly.
  unlockedSenseIds: (ids) => new Set(listOf(intOrNull)(ids, 'unlockedSenseIds', {})),
  due: dateOrNull,
  cardState: ifPresent(requireText),
});

/** The word, its examples and what the learner has to do with it stand side by side in the answer. */
export function readWordDetail(data: unknown): WordDetail {
  const { word, examples, collection } = mapOrEmpty(data);
  // Without this check a reply without a word could pass as a blank entry, since the reader below
  // is lenient. The other two sections may be missing and then go to their own lenient readers.
  if (word === null || word === undefined) throw new FormatError('The word section was empty.');
  return readWord(word).copy({
    examples: readExamplePage(examples),
    collection: readCollection(collection),
  });
}
