import { isKanaOnly } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { plainRomaji, romajiToKana } from '../../src/core/text/romaji';
import { normalizeAnswer, shortenVowels } from '../../src/core/text/word-answer';
import { dictionary, type DictionaryWord } from './dictionary';
import { isSpokenEnglish } from './english-forms';
import { wordsInEnglish } from './english-phrases';
import { indonesianMeanings } from './indonesian-meanings';
import { Lists } from './lists';
import { smallWords, spellingsOf, standardsFor } from './spoken-indonesian';
import { textWords, type TextWord } from './text-words';

/** The words of what is no Indonesian: densha ni noru, turn left, went. Empty where it may be. */
export async function wordsInForeign(
  typed: string,
  isOneWord: boolean,
): Promise<readonly DictionaryWord[]> {
  const words = typed.split(/\s+/);
  const known = await Promise.all(words.map(isIndonesian));
  const isMeant = words.length === 1 ? await soundsIndonesian(typed) : !known.includes(false);
  if (isMeant && !isSpokenEnglish(typed)) return [];
  const inEnglish = await wordsInEnglish(typed, words.length > 1 && !known.includes(true));
  return inEnglish.length > 0 || isOneWord || words.length === 1 ? inEnglish : wordsInRomaji(words);
}

async function isIndonesian(word: string): Promise<boolean> {
  const { exact, kin } = await indonesianMeanings();
  return (
    smallWords.has(word) ||
    standardsFor(word).length > 0 ||
    exact.of(word).length > 0 ||
    kin.of(word).some(({ stem }) => stem === word)
  );
}

/** Males is malas, and no plural. */
async function soundsIndonesian(word: string): Promise<boolean> {
  const { kin } = await indonesianMeanings();
  return (await isIndonesian(word)) || spellingsOf(word).some((one) => kin.of(one).length > 0);
}

/** Empty unless all of it can be read, with short vowels too: gakko e iku. */
export async function wordsInRomaji(words: readonly string[]): Promise<readonly DictionaryWord[]> {
  const found = await wordsInKana(words.map(kanaOf));
  if (found.length > 0) return found;
  const named = await kanaByShortSound();
  return wordsInKana(
    words.map(
      (word, at) => named.of(shortenVowels(normalizeAnswer(word)))[0] ?? kanaOf(word, at, words),
    ),
  );
}

async function wordsInKana(parts: readonly string[]): Promise<readonly DictionaryWord[]> {
  const kana = parts.join('');
  const read = isKanaOnly(kana) ? await textWords(kana) : [];
  const isRead = ({ word, partOfSpeech }: TextWord) =>
    word?.isOurs === true || ['助詞', '助動詞'].includes(partOfSpeech);
  return read.every(isRead) ? [...new Set(read.flatMap(({ word }) => word ?? []))] : [];
}

/** Particles are typed as they sound. The o of o namae begins a word. */
function kanaOf(word: string, at: number, words: readonly string[]): string {
  const particle = at > 0 ? particles[word] : undefined;
  // Most leave it out: mizu kudasai, but matte kudasai
  const left = word === 'kudasai' && /(?<![td]e|^w?o)$/.test(words[at - 1] ?? 'o') ? 'を' : '';
  return particle ?? left + romajiToKana(plainRomaji(word), { complete: true });
}

const particles: { readonly [sound: string]: string } = {
  o: 'を',
  wo: 'を',
  wa: 'は',
  ha: 'は',
  e: 'へ',
};

const kanaByShortSound = once(async () => {
  const sounds = new Lists<string>();
  for (const { kana, isOurs } of (await dictionary()).words)
    if (isOurs && kana.length > 2) sounds.add(shortenVowels(normalizeAnswer(kana)), kana);
  return sounds;
});
