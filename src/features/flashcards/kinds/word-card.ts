/*
 * Holds a word card and converts it from and to flat JSON, where only the level changes its form.
 */
import { JlptLevel } from '../../../core/models/jlpt-level';
import { droppingReader, listOf, needed, or } from '../../../core/records/json/readers';
import { intOrNull, trimmedOrNull } from '../../../core/records/json/values';
import { int, list, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

/** A word to recall, from Japanese or into it. */
export class WordCardContent extends record('WordCardContent', {
  wordId: int,
  direction: text,
  expression: text,
  kana: text,
  romaji: text,
  jlptLevel: JlptLevel,
  meanings: list(text),
  partOfSpeech: list(text),
}) {
  get kind() {
    return 'word' as const;
  }
  /**
   * The Japanese expression in both directions, even where the front asks with the meaning.
   */
  get headline() {
    return this.expression;
  }
  get level() {
    return this.jlptLevel;
  }
  get json() {
    const { jlptLevel, ...word } = this;
    return { ...word, jlptLevel: JlptLevel.wire[jlptLevel] };
  }
}

/**
 * Without wordId or expression there is no card. The rest falls back: {wordId: "7", expression: "
 * 水 "} becomes word 7, 水, jp_to_en, level n5, with empty kana and romaji.
 */
export const readWordCard = droppingReader(WordCardContent, {
  wordId: needed(intOrNull),
  direction: or(trimmedOrNull, 'jp_to_en'),
  expression: needed(trimmedOrNull),
  kana: or(trimmedOrNull, ''),
  romaji: or(trimmedOrNull, ''),
  jlptLevel: or(JlptLevel.fromWire, 'n5'),
  meanings: listOf(trimmedOrNull),
  partOfSpeech: listOf(trimmedOrNull),
});
