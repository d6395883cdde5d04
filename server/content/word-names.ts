import { words, type Word } from './words';

const byName = new Map<string, Word | null>();
for (const word of words) {
  const { writing, kana } = word;
  byName.set(`${writing}[${kana}]`, word).set(`${writing}[${kana.replace('～', '')}]`, word);
  byName.set(writing, byName.has(writing) ? null : word);
}

/** By its writing, with the kana in brackets where several words are written alike: 家[うち]. */
export function wordNamed(name: string): Word {
  const word = byName.get(name);
  if (!word) throw new Error(`${word === null ? 'Several words are' : 'No word is'} named ${name}`);
  return word;
}
