import { once } from '../../../src/core/text/once';
import { itemsIn, rowsOf } from '../../content/text-tables';
import { Lists } from '../../shared/lists-by-name';

/** As the dictionary has it | as people say and type it. */
const standard = once(() => {
  const standards = new Lists<string>();
  for (const [written = '', said] of rowsOf(new URL('spoken.txt', import.meta.url)))
    for (const one of itemsIn(said).map(withoutSpaces)) standards.add(one, written.toLowerCase());
  return standards;
});

export const standardsFor = (spoken: string): readonly string[] =>
  standard().of(withoutSpaces(spoken));

/** Many are not sure of them: dimana, olah raga, jalan jalan. */
export const withoutSpaces = (text: string): string => text.replace(/[\s-]/g, '');

/** What is typed as it is said is spelt alike: seger and segar, kemaren and kemarin, trus and terus, ujan and hujan. */
export function spellingsOf(word: string): readonly string[] {
  const plain = sameSound.reduce((text, [sound, letter]) => text.replace(sound, letter), word);
  return [
    ...new Set([
      plain,
      plain.replace(lastE, 'a'),
      plain.replace(lastE, 'i'),
      plain.replace(/(?<=^[^aeiou]{1,2})e(?=[^aeiou])/, ''),
      plain.replace(/e(?=r[aeiou])/, ''),
    ]),
  ];
}

export const lastE = /e(?=[^aeiou]*$)/;

const sameSound: readonly (readonly [sound: RegExp, letter: string])[] = [
  [/(.)\1+/g, '$1'],
  [/ai$/, 'e'],
  [/au$/, 'o'],
  [/o/g, 'u'],
  [/s[yh]/g, 's'],
  [/[vf]/g, 'p'],
  [/[qx]|ck/g, 'k'],
  [/z/g, 'j'],
  [/h/g, ''],
];

/** Who is in a hurry leaves the vowels out: tdk, dgn, skrg. */
export const withoutVowels = (word: string): string =>
  word.charAt(0) +
  word
    .slice(1)
    .replace(/[aeiou]/g, '')
    .replaceAll('ng', 'g');

/** They say how something is meant, and nothing of what. */
export const fillers: ReadonlySet<string> = new Set(
  'banget bgt dong sih deh nih tuh yuk kok lho loh ya aja'.split(' '),
);

/** In a phrase, the others tell what it is about. */
export const smallWords: ReadonlySet<string> = new Set(
  'tidak ingin mau sudah belum akan sedang di ke dari yang itu ini dan saya kamu dia dengan untuk'.split(
    ' ',
  ),
);
