import { containsKanji, isKanaOnly, katakanaToHiragana } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { alignReading } from '../../src/core/text/ruby';
import { dictionary, type DictionaryWord } from '../content/dictionary';
import type { Token } from './tokenizer';
import { firstVerbLike, verbBehind, plainVerb } from './verb-forms';

/** What holds a sentence together is no word to look up. */
export const isGrammar = ({ partOfSpeech }: Token) =>
  ['助詞', '助動詞', '記号', 'フィラー'].includes(partOfSpeech);

/** Few particles say something by themselves: 私だけ, and お茶でも. */
const isTelling = ({ partOfSpeech, baseForm }: Token) =>
  partOfSpeech === '助詞' &&
  /^(だけ|しか|ばかり|でも|のに|ほど|[くぐ]らい|ずつ|など|さえ|こそ)$/.test(baseForm);

/** By writing, and by reading for what is written in kana; the likeliest word of each first. */
export const wordsByName = once(async () => {
  const byName = new Map<string, DictionaryWord[]>();
  for (const word of (await dictionary()).words) {
    const { writing, otherWritings, kana } = word;
    for (const name of new Set([writing, ...otherWritings, kana, ...partlyInKana(word)])) {
      const known = byName.get(name);
      if (known) known.push(word);
      else byName.set(name, [word]);
    }
  }
  return byName;
});

/** How learners write 食べ物 and 間に合う before they know all their kanji: 食べもの, 間にあう. */
function partlyInKana({ writing, kana, isOurs }: DictionaryWord): readonly string[] {
  const parts = isOurs && containsKanji(writing) ? alignReading(writing, kana) : [];
  const kanji = parts.filter(({ reading }) => reading);
  if (kanji.length < 2) return [];
  return kanji
    .map((one) => parts.map((part) => (part === one ? part.reading : part.text)).join(''))
    .filter((name) => !name.endsWith('って')); // 取って is no 取っ手
}

/** Whether a word is ours by this name, and not only another word that is written so: 後で for あとで. */
export const isOwnName = (
  { isOurs, writing, otherWritings }: DictionaryWord,
  name: string,
): boolean =>
  isOurs &&
  (writing === name || containsKanji(name)) &&
  (containsKanji(writing) || !otherWritings.includes(name));

/** The entry for a word as it stands in a text, also where it is inflected. */
export async function wordOfToken(token: Token): Promise<DictionaryWord | null> {
  if (isGrammar(token) && !isTelling(token)) return null;
  const { baseForm: name, partOfSpeech, partOfSpeechSubcategory1: kind } = token;
  const words = await wordsByName();
  const named = (one: string) =>
    (words.get(one) ?? []).filter((word) => kind !== '自立' || !word.isOurs || isInflected(word));
  const written = (one: string) => writtenWord(named(one), one, token);
  // Our list has them as ～さん and ～にくい. Never by sound alone: さん after a name is not 三, nor にくい 憎い.
  // られる in 食べられる is an ending, with many meanings.
  if (kind === '接尾' || isTelling(token)) {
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
      const isMeant = isKanaOnly(token.surface) && containsKanji(one);
      if (isMeant || (word.taught && isSure)) return word;
      // くるま is 車 rather than a form of くるむ.
      const isForm = !word.taught && isInflected(word) && isKanaOnly(token.surface);
      const heard = isForm ? words.get(token.surface)?.find(({ taught }) => taught) : null;
      return firstVerbLike(token, named) ?? heard ?? word;
    }
  }
  return null;
}

const isInflected = ({ senses }: DictionaryWord): boolean =>
  senses.some(({ classes }) => classes.some((name) => /\bverb|adjective/.test(name)));

/** How a dictionary may list it, the likeliest first: お寺 is 寺, and 10月 one of ～月. */
function namesOf({ baseForm, partOfSpeech }: Token): readonly string[] {
  const name = baseForm.replace(/^[おご御]/, '').replace(/^[\d一二三四五六七八九十]+(?=月$)/, '～');
  const behind = partOfSpeech === '動詞' ? plainVerb : verbBehind;
  // Of 鳴り出す the dictionary has only 鳴る.
  const [, stem] = /^(\p{Script=Han}[ぁ-ん]{1,2})\p{Script=Han}/u.exec(baseForm) ?? [];
  const first = partOfSpeech === '動詞' && stem ? [verbBehind(stem)] : [];
  return [baseForm, name, behind(baseForm), behind(name), ...first];
}

/** Of words that are written alike, first our own, and of these the one that is read so. */
function writtenWord(
  words: readonly DictionaryWord[],
  name: string,
  token: Token,
): DictionaryWord | null {
  const written = words.filter(({ writing }) => writing === name);
  const own = written.filter(({ isOurs }) => isOurs);
  const others = words.filter(
    ({ writing, otherWritings }) =>
      otherWritings.includes(name) || (writing !== name && containsKanji(name)),
  );
  const likely = [...own, ...others, ...(own.length > 0 ? [] : written)];
  const places = likely.map((word) =>
    readingsIn(word, token).indexOf(katakanaToHiragana(token.reading)),
  );
  const usual = places.indexOf(0);
  return likely[usual < 0 ? places.findIndex((place) => place > 0) : usual] ?? likely[0] ?? null;
}

/** How a word may be read as it stands in a text: where it is inflected, only its last kana changes. */
export function readingsIn(
  { writing, readings }: DictionaryWord,
  { surface, baseForm }: Token,
): readonly string[] {
  // Our lists have お皿, and texts also 皿.
  const more = writing === `お${baseForm}` ? /^お/ : '～';
  const kana = readings.map((one) => one.replace(more, ''));
  const stem = baseForm.slice(0, -1);
  if (surface === baseForm) return kana;
  if (!surface.startsWith(stem) || baseForm === '来る') return [];
  return kana.map((one) => one.slice(0, -1) + surface.slice(stem.length));
}
