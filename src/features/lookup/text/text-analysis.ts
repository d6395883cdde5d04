import { apiClientProvider } from '../../../core/account/api';
import { readWordSummary, WordSummary } from '../../../core/models/word-summary';
import type { Result } from '../../../core/network/failure';
import {
  droppingReader,
  ifPresent,
  lenientReader,
  listOf,
  needed,
} from '../../../core/records/json/readers';
import {
  isTrue,
  readJsonIntOrZero,
  stringOrNull,
  trimmedOrNull,
} from '../../../core/records/json/values';
import { flag, int, list, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import type { Ref } from '../../../core/state/ref';

/** Particles, endings, signs and hesitations, as the server names them. */
const grammarClasses = new Set<string | null>(['助詞', '助動詞', '記号', 'フィラー']);

/** A word as it stands in a text. */
export class LookupToken extends record('LookupToken', {
  text: text,
  reading: optional(text),
  baseForm: optional(text),
  partOfSpeech: optional(text),
  /** Its entry in the dictionary. */
  word: optional(WordSummary),
}) {
  /** It holds the sentence together, and is no word to look up. */
  get isGrammar(): boolean {
    return this.word === null && grammarClasses.has(this.partOfSpeech);
  }
}

/** A text as the server has split it into words. */
export class TextAnalysis extends record('TextAnalysis', {
  tokens: list(LookupToken),
  hasJapanese: flag,
  /** It was too long: only so many characters were read. */
  truncated: flag,
  analyzedLength: int,
}) {
  /** Each word once. */
  get words(): readonly WordSummary[] {
    const words = this.tokens.flatMap(({ word }) => (word ? [word] : []));
    return [...new Map(words.map((word) => [word.id, word])).values()];
  }
}

export const readTextAnalysis = lenientReader(TextAnalysis, {
  tokens: listOf(
    droppingReader(LookupToken, {
      text: needed(stringOrNull),
      reading: trimmedOrNull,
      baseForm: trimmedOrNull,
      partOfSpeech: trimmedOrNull,
      word: ifPresent(readWordSummary),
    }),
  ),
  hasJapanese: (value) => value !== false,
  truncated: isTrue,
  analyzedLength: readJsonIntOrZero,
});

/** Null when no word of the text is in the dictionary. */
export function firstTokenWithWord({ tokens }: TextAnalysis): number | null {
  const index = tokens.findIndex(({ word }) => word !== null);
  return index < 0 ? null : index;
}

export const analyzeText = (ref: Ref, text: string): Promise<Result<TextAnalysis>> =>
  ref.read(apiClientProvider).postJson('/api/dictionary/analyze', readTextAnalysis, { text });
