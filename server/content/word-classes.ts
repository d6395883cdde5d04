import type { UiLocale } from '../../src/core/models/account';
import { both, type Both } from '../../src/core/text/language';
import { wordClasses } from './words';

/** Named as in the course, whose meanings of a word stand above those of the dictionary. */
const ours: ReadonlyMap<string, Both> = new Map([
  ...Object.values(wordClasses).map(({ name, en, id }) => [name, both(en, id)] as const),
  ['special する verb', both('verb (suru, irregular)', 'kata kerja (suru, tak beraturan)')],
  ['irregular godan verb', both('verb (-u, irregular)', 'kata kerja (-u, tak beraturan)')],
]);

/** The names that the dictionary gives to the others, for Indonesians. */
const indonesian: { readonly [english: string]: string } = {
  'の adjective': 'kata sifat の',
  'たる adjective': 'kata sifat たる',
  'ずる;じる verb': 'kata kerja ずる atau じる',
  transitive: 'transitif',
  intransitive: 'intransitif',
  'noun used as a suffix': 'kata benda sebagai akhiran',
  'noun used as a prefix': 'kata benda sebagai awalan',
  'adverbial noun': 'kata benda sebagai keterangan',
  'temporal noun': 'kata benda waktu',
  prefix: 'awalan',
  'adverb taking the と particle': 'kata keterangan dengan と',
  'adjectival (prenominal) form': 'di depan kata benda',
  'pre-noun adjectival (attributive)': 'di depan kata benda',
  interjection: 'kata seru',
  'auxiliary verb': 'kata kerja bantu',
  'auxiliary adjective': 'kata sifat bantu',
};

/** What learners read for a class of words. */
export const wordClassIn = (locale: UiLocale, name: string): string =>
  ours.get(name)?.[locale] ?? ((locale === 'id' && indonesian[name]) || name);
