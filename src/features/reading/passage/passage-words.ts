import type { JlptLevel } from '../../../core/models/jlpt-level';
import type { ReadingDisplayMode } from '../../../core/models/settings';
import { rubySegmentsFor, type RubySegment } from '../../../core/text/ruby';
import type { PassageToken, ReadingPassage } from '../data/passage';

/** The ways in which a text can be shown. Readings over the kanji are there for beginners. */
export const availableDisplayModes = (level: JlptLevel): readonly ReadingDisplayMode[] =>
  level === 'n5' || level === 'n4' ? ['kanji', 'furigana', 'romaji'] : ['kanji', 'romaji'];

export const effectiveDisplayMode = (
  chosen: ReadingDisplayMode,
  level: JlptLevel,
): ReadingDisplayMode => (availableDisplayModes(level).includes(chosen) ? chosen : 'kanji');

const readingPunctuationPattern = /^[\u3000-\u303f\uff00-\uffef・…ー～\s.,!?;:'"()\-[\]{}]+$/;

const isWordToken = ({ text }: PassageToken): boolean =>
  text.trim() !== '' && !readingPunctuationPattern.test(text);

export const countWordTokens = ({ paragraphs }: ReadingPassage): number =>
  paragraphs.flatMap(({ tokens }) => tokens).filter(isWordToken).length;

/** Each reading over its kanji alone: い over 行 of 行きました. */
export const rubySegmentsOf = (tokens: readonly PassageToken[]): readonly RubySegment[] =>
  tokens.flatMap(({ text, reading }) => rubySegmentsFor({ text, reading }));

/** The words with a blank between them. Marks follow their word at once. */
export function romajiLineOf(tokens: readonly PassageToken[]): string {
  let line = '';
  for (const token of tokens) {
    if (!token.romaji) continue;
    line += line !== '' && isWordToken(token) ? ` ${token.romaji}` : token.romaji;
  }
  return line;
}
