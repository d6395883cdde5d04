import type { Both } from '../../src/core/text/language';
import { columnsOf, linesOf, type AnnotatedText } from '../content/text-tables';
import { bothOf } from './lesson-text';

/** A sentence to be said in Japanese. */
export interface Translation {
  /** After which it can be done. */
  readonly unit: string;
  readonly japanese: AnnotatedText;
  readonly source: Both;
}

export const translations: readonly Translation[] = linesOf(
  new URL('texts/translations.txt', import.meta.url),
)
  .filter((line) => !line.startsWith('#'))
  .map((line) => {
    const [unit = '', japanese = '', ...source] = columnsOf(line);
    return { unit, japanese, source: bothOf(source) };
  });
