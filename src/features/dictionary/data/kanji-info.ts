/*
 * Describes a kanji and the page of words that use it, and reads both from one reply. The facts
 * about the kanji have their own reader, which the word details use too. The page number comes
 * from the request, and whether more words follow is judged by how many have come.
 */
import { JlptLevel, parseJlptLevel } from '../../../core/models/jlpt-level';
import { readWordSummary, WordSummary, wordText } from '../../../core/models/word-summary';
import { lenientReader, listOf, readJsonListOf } from '../../../core/records/json/readers';
import { intOrNull, intOrZero, mapOrEmpty, textOrNull } from '../../../core/records/json/values';
import { flag, int, list, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

export class KanjiInfo extends record('KanjiInfo', {
  char: text,
  strokes: int,
  meanings: list(text),
  onYomi: list(text),
  kunYomi: list(text),
  radicals: list(text),
  grade: optional(int),
  freqRank: optional(int),
  jlptLevel: optional(JlptLevel),
}) {}

export const readKanjiInfo = lenientReader(KanjiInfo, {
  char: wordText,
  strokes: intOrZero,
  meanings: listOf(textOrNull),
  onYomi: listOf(textOrNull),
  kunYomi: listOf(textOrNull),
  radicals: listOf(textOrNull),
  grade: intOrNull,
  freqRank: intOrNull,
  jlptLevel: parseJlptLevel,
});

/** A kanji with the words that use it. */
export class KanjiPage extends record('KanjiPage', {
  kanji: KanjiInfo,
  words: list(WordSummary),
  page: int,
  hasMore: flag,
}) {}

/** Of words, in search results as below a kanji. A full page says that another may follow. */
export const wordsPerPage = 20;

/**
 * Takes the page first and the data later, so a document can hold the finished reader before any
 * reply exists.
 */
export const kanjiPageReader = (page: number) => (data: unknown) => {
  const { kanji, words: rows } = mapOrEmpty(data);
  const words = readJsonListOf(rows, readWordSummary);
  // 19 words end the list and 20 promise more. When the last page is exactly full, the promise
  // leads to a page without words.
  const hasMore = words.length >= wordsPerPage;
  return new KanjiPage({ kanji: readKanjiInfo(kanji), words, page, hasMore });
};
