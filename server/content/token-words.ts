import { containsKanji, isKanaOnly, katakanaToHiragana } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { dictionary, type DictionaryWord } from './dictionary';
import type { Token } from './tokenizer';
import { firstVerbLike, verbBehind, plainVerb } from './verb-forms';

/** What holds a sentence together is no word to look up. */
export const isGrammar = ({ partOfSpeech }: Token) =>
  ['助詞', '助動詞', '記号', 'フィラー'].includes(partOfSpeech);

/** By writing, and by reading for what is written in kana; the likeliest word of each first. */
export const wordsByName = once(async () => {
  const byName = new Map<string, DictionaryWord[]>();
  for (const word of (await dictionary()).words) {
    for (const name of new Set([word.writing, ...word.otherWritings, word.kana])) {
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
  const words = await wordsByName();
  const named = (one: string) =>
    (words.get(one) ?? []).filter((word) => kind !== '自立' || !word.isOurs || isInflected(word));
  const written = (one: string) => writtenWord(named(one), one, token);
  // Our list has them as ～さん and ～にくい. Never by sound alone: さん after a name is not 三, nor にくい 憎い.
  // られる in 食べられる is an ending, with many meanings.
  if (kind === '接尾') {
    return partOfSpeech === '動詞' ? null : (written(`～${name}`) ?? written(name));
  }
  if (kind === '非自立') {
    // In 食べている nobody is there, and in 書いてみる nobody looks.
    const isEnding = !containsKanji(name) && (partOfSpeech === '動詞' || name.length === 1);
    return isEnding ? null : (written(name) ?? written(`～${name}`));
  }
  if (partOfSpeech === '接頭詞') return written(name);
  for (const one of namesOf(token)) {
    const word = written(one) ?? (isKanaOnly(one) && one.length > 1 ? named(one)[0] : null);
    if (word) {
      const isSure = word.level === 'N5' || word.writing === one || containsKanji(token.surface);
      const isLikely = word.taught && isSure;
      if (isLikely) return word;
      // くるま is 車 rather than a form of くるむ.
      const isForm = !word.taught && isInflected(word) && token.surface !== one;
      const heard = isForm ? words.get(token.surface)?.find(({ taught }) => taught) : null;
      return firstVerbLike(token, named) ?? heard ?? word;
    }
  }
  return null;
}

const isInflected = ({ senses }: DictionaryWord): boolean =>
  senses.some(({ classes }) => classes.en.some((name) => /\bverb|adjective/.test(name)));

/** How a dictionary may list it, the likeliest first: お寺 is 寺, and 10月 one of ～月. */
function namesOf({ baseForm, partOfSpeech }: Token): readonly string[] {
  const name = baseForm.replace(/^[おご御]/, '').replace(/^[\d一二三四五六七八九十]+(?=月$)/, '～');
  const behind = partOfSpeech === '動詞' ? plainVerb : verbBehind;
  return [baseForm, name, behind(baseForm), behind(name)];
}

/** Of words that are written alike, first our own, and of these the one that is read so. */
function writtenWord(
  words: readonly DictionaryWord[],
  name: string,
  token: Token,
): DictionaryWord | null {
  const written = words.filter(({ writing }) => writing === name);
  const own = written.filter(({ isOurs }) => isOurs);
  const others = words.filter(({ otherWritings }) => otherWritings.includes(name));
  const likely = [...own, ...others, ...(own.length > 0 ? [] : written)];
  return likely.find((word) => isReadSo(word, token)) ?? likely[0] ?? null;
}

const isReadSo = (word: DictionaryWord, token: Token): boolean =>
  readingsIn(word, token).includes(katakanaToHiragana(token.reading));

/** How a word may be read as it stands in a text: where it is inflected, only its last kana changes. */
export function readingsIn(
  { readings }: DictionaryWord,
  { surface, baseForm }: Token,
): readonly string[] {
  const kana = readings.map((one) => one.replace('～', ''));
  const stem = baseForm.slice(0, -1);
  if (surface === baseForm) return kana;
  if (!surface.startsWith(stem) || baseForm === '来る') return [];
  return kana.map((one) => one.slice(0, -1) + surface.slice(stem.length));
}
