import type { UiLocale } from '../../src/core/models/account';

/** The terms of the grammar file in Indonesian. One that holds a shorter one stands before it. */
const terms: { readonly [english: string]: string } = {
  'verb stem': 'kata kerja tanpa ます',
  'dictionary form': 'bentuk kamus',
  'plain form': 'bentuk biasa',
  'and then': 'lalu',
  noun: 'kata benda',
  verb: 'kata kerja',
  adjective: 'kata sifat',
  form: 'bentuk',
  sentence: 'kalimat',
  negative: 'bentuk negatif',
  without: 'tanpa',
  time: 'waktu',
  place: 'tempat',
  thing: 'benda',
  person: 'orang',
  animal: 'hewan',
  means: 'alat',
  together: 'bersama',
  because: 'karena',
  but: 'tapi',
  and: 'dan',
};

const english = new RegExp(Object.keys(terms).join('|'), 'g');

/** The title or the structure of a grammar point, in the language of the learner. */
export function explained(text: string, locale: UiLocale): string {
  if (locale === 'en') return text;
  const ordered = text.replace(/(\p{Script=Hiragana}+)-(adjective|form)/gu, '$2 $1');
  return ordered.replace(english, (term) => terms[term] ?? term);
}
