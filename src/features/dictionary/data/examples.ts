/*
 * Describes example sentences and reads a page of them from JSON. The readers are nested as the
 * records are, page, sentence and token, and fill gaps with defaults instead of rejecting the
 * page.
 */
import { wordText } from '../../../core/models/word-summary';
import { ifPresent, lenientReader, listOf, or } from '../../../core/records/json/readers';
import { requireText } from '../../../core/records/json/required';
import { intOrNull, intOrZero, isTrue } from '../../../core/records/json/values';
import { flag, initial, int, list, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

class ExampleToken extends record('ExampleToken', {
  text: text,
  /** It is the word that the sentence is an example of. */
  isTarget: flag,
  reading: optional(text),
}) {}

export class ExampleSentence extends record('ExampleSentence', {
  id: int,
  japanese: text,
  english: text,
  /** Where there is a translation for Indonesians. */
  indonesian: optional(text),
  tokens: list(ExampleToken),
}) {}

/**
 * Sent with the request for a word, and also assumed when the reply names no size, so the two
 * agree.
 */
export const examplesPerPage = 10;

/** A new one is empty. */
export class ExamplePage extends record('ExamplePage', {
  items: initial(list(ExampleSentence), []),
  total: initial(int, 0),
  page: initial(int, 1),
  pageSize: initial(int, examplesPerPage),
}) {
  /**
   * A last page that is partly filled counts: 21 sentences at 10 a page make 3 pages. No sentences
   * make 0 pages, and a size of 0 or less gives 1 instead of a division by zero.
   */
  get pageCount(): number {
    return this.pageSize <= 0 ? 1 : Math.ceil(this.total / this.pageSize);
  }
}

/**
 * A missing total becomes 0, but a missing page becomes 1, since pages count from 1.
 */
export const readExamplePage = lenientReader(ExamplePage, {
  items: listOf(
    lenientReader(ExampleSentence, {
      id: intOrZero,
      japanese: wordText,
      english: wordText,
      indonesian: ifPresent(requireText),
      tokens: listOf(
        lenientReader(ExampleToken, {
          text: wordText,
          isTarget: isTrue,
          reading: ifPresent(requireText),
        }),
      ),
    }),
  ),
  total: intOrZero,
  page: or(intOrNull, 1),
  pageSize: or(intOrNull, examplesPerPage),
});
