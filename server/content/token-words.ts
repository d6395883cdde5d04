import { isKanaOnly, katakanaToHiragana } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { dictionary, type DictionaryWord } from './dictionary';
import type { Token } from './tokenizer';

/** What holds a sentence together is no word to look up. */
const isGrammar = ({ partOfSpeech }: Token) =>
  ['助詞', '助動詞', '記号', 'フィラー'].includes(partOfSpeech);

/** By writing, and by reading for what is written in kana; the likeliest word of each first. */
export const wordsByName = once(async () => {
  const byName = new Map<string, DictionaryWord[]>();
  for (const word of (await dictionary()).words) {
    for (const name of new Set([word.writing, word.kana])) {
      const known = byName.get(name);
      if (known) known.push(word);
      else byName.set(name, [word]);
    }
  }
  return byName;
});

/** The entry for a word as it stands in a text, also where it is inflected. */
export async function wordOfToken(token: Token): Promise<DictionaryWord | null> {
  if (isGrammar(token)) return null;
  const { baseForm: name, partOfSpeech, partOfSpeechSubcategory1: kind } = token;
  const reading = katakanaToHiragana(token.reading);
  const words = await wordsByName();
  const written = writtenWord(words.get(name), name, reading);
  // Our list has them as ～さん. Never by sound alone: さん after a name is not 三, nor お before a word 小.
  if (kind === '接尾')
    return writtenWord(words.get(`～${name}`), `～${name}`, `～${reading}`) ?? written;
  if (partOfSpeech === '接頭詞') return written;
  return written ?? (isKanaOnly(name) ? (words.get(name)?.[0] ?? null) : null);
}

function writtenWord(
  words: readonly DictionaryWord[] = [],
  name: string,
  reading: string,
): DictionaryWord | null {
  const written = words.filter(({ writing }) => writing === name);
  return written.find(({ kana }) => kana === reading) ?? written[0] ?? null;
}
