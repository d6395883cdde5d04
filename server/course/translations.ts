import type { Both } from '../../src/core/text/language';
import { columnsOf, linesOf, listed, partsOf, type AnnotatedText } from '../content/text-tables';

/** A sentence to be said in Japanese. */
export interface Translation {
  /** After which it can be done. */
  readonly unit: string;
  readonly japanese: AnnotatedText;
  readonly source: Both;
  /** Parts of the sentence, each with what may stand for it. */
  readonly others: readonly (readonly AnnotatedText[])[];
}

const linesIn = (name: string) => linesOf(new URL(`texts/${name}`, import.meta.url));

export const translations: readonly Translation[] = linesIn('translations.txt')
  .filter((line) => !line.startsWith('#'))
  .map(translationOf);

/** No unit teaches N4 yet, so these texts have titles of their own: # unit | title | judul | slug. */
export const translationsOfN4 = partsOf(linesIn('n4-translations.txt'), (line) =>
  line.startsWith('# '),
).map(([head, ...lines]) => {
  const [, en = '', id = '', slug = ''] = columnsOf(head.slice(2));
  return { slug, title: { en, id }, sentences: lines.map(translationOf) };
});

function translationOf(line: string): Translation {
  const [unit = '', japanese = '', en = '', id = '', others] = columnsOf(line);
  const parts = listed(others).map((part) => part.split(' = '));
  return { unit, japanese, source: { en, id }, others: parts };
}
