import { mostOnScroll, type ScrollWord } from '../../../core/design/components/word-scroll';
import type { CardContent } from '../kinds/card-content';
import type { ReviewSessionState } from './review-session-state';

/** What was reviewed last, each once. */
export function reviewedWords({ graded }: ReviewSessionState): readonly ScrollWord[] {
  const written = graded.map(({ content }) => writtenOf(content));
  return [...new Map(written.map((word) => [word.text, word])).values()].slice(-mostOnScroll);
}

/** Some patterns say in brackets which of their uses is meant: に (time). */
const writtenOf = (content: CardContent): ScrollWord => ({
  text: content.headline.replace(/ \(.*\)$/, ''),
  reading: content.kind === 'word' ? content.kana : null,
});
