import { isKanaOnly, katakanaToHiragana } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { dictionary, type DictionaryWord } from './dictionary';
import type { Token } from './tokenizer';

/** What holds a sentence together is no word to look up. */
const isGrammar = ({ partOfSpeech }: Token) =>
  ['助詞', '助動詞', '記号', 'フィラー'].includes(partOfSpeech);

/** さん after a name is not 三, nor お before a word 小: these are not found by their sound. */
const isPartOfWord = ({ partOfSpeech, partOfSpeechSubcategory1: kind }: Token) =>
  partOfSpeech === '接頭詞' || kind === '接尾';

/** By writing, and by reading for what is written in kana; the likeliest word of each first. */
const wordsByName = once(async () => {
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
  const { baseForm: name, reading } = token;
  const words = (await wordsByName()).get(name) ?? [];
  const written = words.filter(({ writing }) => writing === name);
  const asRead = written.find(({ kana }) => kana === katakanaToHiragana(reading));
  const isKnownBySound = isKanaOnly(name) && !isPartOfWord(token);
  return asRead ?? written[0] ?? (isKnownBySound ? words[0] : null) ?? null;
}
