import type { UiLocale } from '../../src/core/models/account';

/** The names that the dictionary gives to kinds of words, for Indonesians. */
const indonesian: { readonly [english: string]: string } = {
  noun: 'kata benda',
  'する verb': 'kata kerja する',
  'special する verb': 'kata kerja する khusus',
  'の adjective': 'kata sifat の',
  'な adjective': 'kata sifat な',
  'い adjective': 'kata sifat い',
  'たる adjective': 'kata sifat たる',
  'godan verb': 'kata kerja godan',
  'irregular godan verb': 'kata kerja godan tak beraturan',
  'ichidan verb': 'kata kerja ichidan',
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
  (locale === 'id' && indonesian[english]) || english;
