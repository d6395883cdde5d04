import type { UiLocale } from '../../src/core/models/account';
import type { Both } from '../../src/core/text/language';
import { wordClasses } from './words';

/** Named as in the course, whose meanings of a word stand above those of the dictionary. */
const ours: { readonly [english: string]: Both } = {
  'する verb': wordClasses.vs,
  'な adjective': wordClasses['adj-na'],
  'い adjective': wordClasses['adj-i'],
  'godan verb': wordClasses.v5,
  'ichidan verb': wordClasses.v1,
  'special する verb': { en: 'verb (suru, irregular)', id: 'kata kerja (suru, tak beraturan)' },
  'irregular godan verb': { en: 'verb (-u, irregular)', id: 'kata kerja (-u, tak beraturan)' },
};

/** The names that the dictionary gives to the others, for Indonesians. */
const indonesian: { readonly [english: string]: string } = {
  noun: 'kata benda',
  'の adjective': 'kata sifat の',
  'たる adjective': 'kata sifat たる',
  'ずる;じる verb': 'kata kerja ずる atau じる',
  transitive: 'transitif',
  intransitive: 'intransitif',
  'noun used as a suffix': 'kata benda sebagai akhiran',
  'noun used as a prefix': 'kata benda sebagai awalan',
  'adverbial noun': 'kata benda sebagai keterangan',
  'temporal noun': 'kata benda waktu',
  suffix: 'akhiran',
  prefix: 'awalan',
  adverb: 'kata keterangan',
  'adverb taking the と particle': 'kata keterangan dengan と',
  'adjectival (prenominal) form': 'di depan kata benda',
  'pre-noun adjectival (attributive)': 'di depan kata benda',
  pronoun: 'kata ganti',
  interjection: 'kata seru',
  'auxiliary verb': 'kata kerja bantu',
  'auxiliary adjective': 'kata sifat bantu',
  expression: 'ungkapan',
  conjunction: 'kata sambung',
  particle: 'partikel',
};

export const wordClassIn = (locale: UiLocale, english: string): string =>
  ours[english]?.[locale] ?? ((locale === 'id' && indonesian[english]) || english);
