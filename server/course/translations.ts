import type { Both } from '../../src/core/text/language';
import { columnsOf, itemsIn, linesOf, partsOf, type AnnotatedText } from '../content/text-tables';

/** A sentence to be said in Japanese. */
export interface Translation {
  /** After which it can be done. */
  readonly unit: string;
  readonly japanese: AnnotatedText;
  readonly source: Both;
  /** Parts of the sentence, each with what may stand for it. */
  readonly others: readonly (readonly AnnotatedText[])[];
  /** Who writes to a teacher does not write as to a friend. */
  readonly isToTeacher: boolean;
}

const linesIn = (name: string) => linesOf(new URL(`texts/${name}`, import.meta.url));

export const translations: readonly Translation[] = linesIn('translations.txt')
  .filter((line) => !line.startsWith('#'))
  .map((line) => translationOf(line));

/** No unit teaches N4 yet, so these texts have titles of their own: # unit | title | judul | slug | to whom. */
export const translationsOfN4 = partsOf(linesIn('n4-translations.txt'), (line) =>
  line.startsWith('# '),
).map(([head, ...lines]) => {
  const [, en = '', id = '', slug = '', to] = columnsOf(head.slice(2));
  const sentences = lines.map((line) => translationOf(line, to === 'teacher'));
  return { slug, title: { en, id }, sentences };
});

function translationOf(line: string, isToTeacher = false): Translation {
  const [unit = '', japanese = '', en = '', id = '', others] = columnsOf(line);
  const parts = itemsIn(others).map((part) => part.split(' = '));
  return { unit, japanese, source: { en, id }, others: parts, isToTeacher };
}
