import { once } from '../../../src/core/text/once';
import { itemsIn, rowsOf } from '../../content/text-tables';
import { Lists } from '../../shared/lists-by-name';

/** As the dictionary has it | what is said and typed for it. */
const standards = once(() => {
  const names = new Lists<string>();
  for (const [standard = '', others] of rowsOf(new URL('spoken.txt', import.meta.url)))
    for (const other of itemsIn(others)) names.add(other, standard);
  return names;
});

export const spokenEnglish = (): Iterable<string> => standards().all.keys();

export const isSpokenEnglish = (text: string): boolean => standards().of(text).length > 0;

/** What the dictionary may have for a word or a phrase, the likeliest first: to go for going and went. */
export function englishNamesOf(text: string): readonly string[] {
  const [first = '', ...others] = text.split(' ');
  const stemsIn = (forms: Forms) =>
    forms.flatMap(([end, stem]) => (end.test(first) ? first.replace(end, stem) : []));
  const withOthers = (stem: string) => [stem, ...others].join(' ');
  const standard = [...standards().of(text), ...standards().of(first).map(withOthers)];
  return [
    ...standard,
    ...stemsIn(verbForms).map((stem) => `to ${withOthers(stem)}`),
    text,
    ...stemsIn(otherForms).map(withOthers),
    ...(others.length > 0 ? [text.replace(/s$/, '')] : []),
  ];
}

type Forms = readonly (readonly [end: RegExp, stem: string])[];

/** Some will be no words, but then nobody has them: waking is wake and wak. */
const verbForms: Forms = [
  [/(?<=\w{2})ied$/, 'y'],
  [/(?<=\w)([b-df-hj-np-tv-z])\1(?:ing|ed)$/, '$1'],
  [/(?<=\w{2})(?:ing|ed)$/, ''],
  [/(?<=\w{2})(?:ing|ed)$/, 'e'],
];

const otherForms: Forms = [
  [/(?<=\w{2})ies$/, 'y'],
  [/(?<=\w{2})s$/, ''],
  [/(?<=[sxzho])es$/, ''],
  [/(?<=\w{2})i(?:er|est)$/, 'y'],
  [/(?<=\w)([b-df-hj-np-tv-z])\1(?:er|est)$/, '$1'],
  [/(?<=\w{2})(?:er|est)$/, ''],
  [/(?<=\w{2})(?:er|est)$/, 'e'],
];
