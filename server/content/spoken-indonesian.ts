import { once } from '../../src/core/text/once';
import { listed, rowsOf } from './text-tables';

/** As the dictionary has it | as people type it. */
const standard = once(
  (): ReadonlyMap<string, string> =>
    new Map(
      rowsOf('indonesian/spoken.txt').flatMap(([written = '', said]) =>
        listed(said).map((one) => [one, written] as const),
      ),
    ),
);

/** What the dictionary may have for a text that is typed as people speak: gimana, pinjem, bantuin, kemahalan. */
export function meantInIndonesian(text: string): readonly string[] {
  const forms = affixes.reduce<readonly string[]>(
    (all, [affix, ...instead]) => [
      ...all,
      ...all.flatMap((form) =>
        affix.test(form) ? instead.map((other) => form.replace(affix, other)) : [],
      ),
    ],
    [text],
  );
  const meant = forms.map((form) => standard().get(form) ?? form);
  return [...new Set(meant)].filter((one) => one !== text);
}

const affixes: readonly (readonly [affix: RegExp, ...instead: string[]])[] = [
  [/ banget$/, ''],
  // rumahnya, bantuin, dibeli, kemahalan
  [/(?<=\w{3})(?:nya|in)$/, ''],
  [/^di(?=\w{4})/, ''],
  [/^ke(\w{3,})an$/, '$1'],
  // nyuci, nyetir, ngambil, nulis
  [/^ny(?=[aeiou])/, 'c', 's'],
  [/^ng(?=[aeiou])/, '', 'k'],
  [/^n(?=[aeiou])/, 't'],
  // laper
  [/e(?=[^aeiou]{1,2}$)/, 'a'],
];
