import { foldJapaneseWidth } from '../../src/core/text/japanese-width';
import { isKanaOnly, katakanaToHiragana, withTopicHeard } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { plainRomaji, romajiToKana } from '../../src/core/text/romaji';
import { normalizeAnswer, shortenVowels } from '../../src/core/text/word-answer';
import { dictionary, type DictionaryWord, type Level } from './dictionary';
import { isSpokenEnglish } from './english-forms';
import { wordsInEnglish } from './english-phrases';
import { wordsInForeign } from './foreign-phrases';
import { wordsHeard } from './heard-words';
import { bare } from './indonesian-meanings';
import { inflectionOf, isFormOf, type Inflection } from './inflections';
import { inTurns, Lists } from './lists';
import { meantWords } from './meant-words';
import { slipFinder } from './one-slip';
import { standardsFor } from './spoken-indonesian';
import { textWords, type TextWord } from './text-words';

interface Indexed {
  readonly word: DictionaryWord;
  readonly writings: readonly string[];
  /** With fewer kana: 引越し for 引っ越し. */
  readonly shortWriting: string;
  readonly sounds: readonly string[];
  readonly shortSound: string;
  readonly inflection: Inflection | null;
  /** What the word means first, in each language on a line of its own. */
  readonly headlines: string;
  /** Those that hold for all things: 使う is memakai, 着る is memakai (baju). */
  readonly plainHeadlines: string;
  /** All that we say of the word ourselves: high, and expensive as well. */
  readonly ownMeanings: string;
  readonly meanings: string;
}

const index = once(async () => (await dictionary()).words.map(indexed));

function indexed(word: DictionaryWord): Indexed {
  // すみません is said すいません as well.
  const said = word.isOurs ? word.otherWritings.filter(isKanaOnly) : [];
  const sounds = [...(word.taught?.readings ?? [word.kana]), ...said].map(soundOf);
  const glosses = word.senses.map(({ glosses: { en, id } }) => (en === id ? [en] : [en, id]));
  const first = glosses[0]?.map(([headline = '']) => headline) ?? [];
  return {
    word,
    shortWriting: word.writing.replace(
      /(?<=\p{Script=Han})[^のがにを\P{Script=Hiragana}]{1,2}(?=\p{Script=Han})/gu,
      '',
    ),
    writings: [word.writing.replace('～', ''), ...word.otherWritings].map(katakanaToHiragana),
    sounds,
    shortSound: shortened(sounds[0] ?? ''),
    inflection: inflectionOf(word),
    headlines: linesOf(first),
    plainHeadlines: linesOf(first.filter((gloss) => !gloss.includes('('))),
    ownMeanings: linesOf(word.isOurs ? (glosses[0]?.flat() ?? []) : []),
    meanings: linesOf(glosses.flat(2)),
  };
}

/** こんにちは is typed as konnichiwa and as konnichiha. */
export const soundOf = (text: string): string => withTopicHeard(normalizeAnswer(text));

const linesOf = (glosses: readonly string[]): string => `\n${glosses.map(bare).join('\n')}\n`;

/** The meaning that was looked up, before the others: 高い is expensive there, and then high. */
export function askedFirst(text: string, glosses: readonly string[]): readonly string[] {
  const asked = bare(text) || null; // some glosses are nothing but a bracket
  const isOther = (gloss: string) => Number(bare(gloss) !== asked);
  return glosses.toSorted((a, b) => isOther(a) - isOther(b));
}

/** As most people type them: tokyo for とうきょう, kekon for けっこん, and konya for こんや. */
const shortened = (sound: string): string =>
  shortenVowels(sound)
    .replaceAll('っ', '')
    .replace(/ん[あいうえおやゆよ]/g, (pair) => runTogether[pair] ?? pair);

const runTogether: { readonly [pair: string]: string } = {
  んあ: 'な',
  んい: 'に',
  んう: 'ぬ',
  んえ: 'ね',
  んお: 'の',
  んや: 'にゃ',
  んゆ: 'にゅ',
  んよ: 'にょ',
};

/** How a word may match, the best first. */
const places = {
  written: 0,
  whole: 1,
  /** 高い for expensive, before the rarer words that mean nothing else. */
  taught: 2,
  /** 開ける (membuka) for buka, before 営業中. */
  taughtForm: 3,
  untaught: 4,
  /** くる for きました, beli for membeli. */
  form: 5,
  /** Not on our lists: who types itte means no move in a game, and who types kerja no 作用. */
  rare: 6,
  alike: 7,
  beginning: 8,
  part: 9,
  inside: 10,
} as const;

const wholeOf = ({ taught }: DictionaryWord) => (taught ? places.whole : places.untaught);

/** No word is longer. A pasted page would take seconds, and nobody else is answered meanwhile. */
const longest = 100;

/**
 * The words for a text in kanji, kana, romaji, English or Indonesian. A whole match comes before a
 * beginning, that before a part, and then the word that is learned earlier.
 */
export async function searchWords(
  text: string,
  level?: Level | null,
): Promise<readonly DictionaryWord[]> {
  const typed = foldJapaneseWidth(text.slice(0, longest)).replaceAll('~', '').trim();
  if (typed === '') return [];
  const found = await matchesFor(typed, matcher(typed.toLowerCase()), level);
  const isAtLevel = (word: DictionaryWord) => !level || word.level === level;
  const foreign = japanese.test(typed) ? [] : await withForeign(typed.toLowerCase(), found);
  if (foreign.length > 0) return foreign.filter(isAtLevel);
  const meant = japanese.test(typed) ? [] : await withMeant(typed.toLowerCase(), found);
  if (meant.length > 0) return meant.filter(isAtLevel);
  if (found.slice(0, places.alike).some(isFilled)) return found.flat();
  const parts = await wordsIn(typed);
  const within = parts.flatMap(({ word }) =>
    word && (!level || word.level === level) ? word : [],
  );
  // 足りない is 足りる, though 物足りない has it as a part.
  if (isForm(parts)) return [...new Set([...within, ...found.flat()])];
  if (found.length > 0) return found.flat();
  if (japanese.test(typed)) return [...new Set(within)];
  const almost = await almostMeaning(bare(typed));
  const heard = almost.length > 0 ? almost : await wordsHeard(typed.toLowerCase());
  return (heard.length > 0 ? heard : await wordsInEnglish(typed, true)).filter(isAtLevel);
}

/** English words and phrases come before what is rarely meant, and romaji where nothing is called so. */
async function withForeign(
  typed: string,
  found: readonly (readonly DictionaryWord[])[],
): Promise<readonly DictionaryWord[]> {
  const isFound = (place: number) => found.slice(0, place).some(isFilled);
  if (isFound(places.untaught) && !isSpokenEnglish(typed)) return [];
  // te mo ii desu ka
  const isEnding = found
    .slice(0, places.rare)
    .flat()
    .some(({ writing }) => writing[0] === '～');
  const foreign = await wordsInForeign(typed, isEnding);
  return foreign.length > 0 ? [...new Set([...foreign, ...found.flat()])] : [];
}

/** What is typed as Indonesians speak stands beside what was found, unless that is what was typed. */
async function withMeant(
  typed: string,
  found: readonly (readonly DictionaryWord[])[],
): Promise<readonly DictionaryWord[]> {
  const isListed = standardsFor(typed).length > 0;
  if (!isListed && found.slice(0, places.untaught).some(isFilled)) return [];
  const meant = await meantWords(typed);
  // Of a few words, what has them all in a row comes before what has one of them.
  const other = typed.includes(' ') ? places.inside : places.rare;
  const sure = found.slice(0, isListed ? places.form : other).flat();
  return meant.length > 0 ? [...new Set([...inTurns([sure, meant]), ...found.flat()])] : [];
}

/** What is one slip away from a meaning. */
async function almostMeaning(text: string): Promise<readonly DictionaryWord[]> {
  const { byHeadline, slipsTo } = await headlines();
  return slipsTo(text).flatMap(byHeadline.of);
}

const headlines = once(async () => {
  const byHeadline = new Lists<DictionaryWord>();
  for (const { word, headlines: lines } of await index())
    for (const line of new Set(lines.trim().split('\n'))) byHeadline.add(line, word);
  return { byHeadline, slipsTo: slipFinder(byHeadline.all.keys()) };
});

/** By how well they match. */
async function matchesFor(
  typed: string,
  matchOf: Matcher,
  level?: Level | null,
): Promise<DictionaryWord[][]> {
  const found: DictionaryWord[][] = [];
  for (const one of await index()) {
    if (level && one.word.level !== level) continue;
    const match = matchOf(one);
    if (match === null) continue;
    // タイ is the country, and から the particle, before what only sounds like them.
    const isWrittenSo = one.word.isOurs && one.word.writing.replace('～', '') === typed;
    (found[isWrittenSo ? places.written : match] ??= []).push(one.word);
  }
  return found;
}

const isFilled = ({ length }: readonly DictionaryWord[]): boolean => length > 0;

/** What is no entry itself: 食べました, or a few words in a row. */
function wordsIn(text: string): Promise<readonly TextWord[]> {
  const kana = japanese.test(text) ? text : kanaOf(text.toLowerCase());
  return isKanaOnly(kana) || kana === text ? textWords(kana.toWellFormed()) : Promise.resolve([]);
}

/** Of a verb or an adjective, with its endings. With ん alone it is rather another word: otosan. */
const isForm = ([first, ...endings]: readonly TextWord[]): boolean =>
  (first?.partOfSpeech === '形容詞' ||
    (first?.partOfSpeech === '動詞' && endings.some(({ text }) => text !== 'ん'))) &&
  endings.every(({ partOfSpeech }) => ['助詞', '助動詞'].includes(partOfSpeech));

const kanaOf = (text: string): string =>
  romajiToKana(plainRomaji(text.replace(/\s/g, '')), { complete: true });

const japanese = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u;

/** Tells how well a word matches, if at all. */
type Matcher = (word: Indexed) => number | null;

function matcher(text: string): Matcher {
  const isLatin = !japanese.test(text);
  const kana = kanaOf(text);
  const bySound = isKanaOnly(kana) ? soundMatcher(kana, isLatin) : () => null;
  const byText = isLatin ? meaningMatcher(bare(text)) : writingMatcher(katakanaToHiragana(text));
  return (word) => {
    const [sound, other] = [bySound(word), byText(word)];
    return sound === null || other === null ? (sound ?? other) : Math.min(sound, other);
  };
}

function soundMatcher(kana: string, isLatin: boolean): Matcher {
  const [sound, plain] = [soundOf(kana), katakanaToHiragana(kana).replace(/\s/g, '')];
  const short = shortened(sound);
  const isStopped = sound.includes('っ'); // who types motto means no 元
  return ({ word, sounds, shortSound, inflection }) => {
    if (sounds.includes(sound)) return word.isOurs ? wholeOf(word) : places.rare;
    if (inflection && isFormOf(inflection, plain)) return word.isOurs ? places.form : places.alike;
    const isNear = isLatin && shortSound === short && (!isStopped || sounds[0]?.includes('っ'));
    if (isNear) return word.isOurs ? places.form : places.alike;
    return sounds.some((one) => one.startsWith(sound)) ? places.beginning : null;
  };
}

const writingMatcher =
  (text: string): Matcher =>
  ({ writings, shortWriting }) => {
    if (writings.includes(text)) return places.whole;
    if (shortWriting === text) return places.alike;
    if (writings.some((writing) => writing.startsWith(text))) return places.beginning;
    return writings.some((writing) => writing.includes(text)) ? places.part : null;
  };

function meaningMatcher(text: string): Matcher {
  if (text === '') return () => null; // only a bracket was typed
  const [line = '', ...derived] = [text, ...wordsFrom(text)].map((one) => `\n${one}\n`);
  const near = derived.slice(0, -2);
  const isInWord = (letter: string | undefined) => /[a-z]/.test(letter ?? '');
  const inAll = text.slice(1); // the first letter of a stem may give way to a prefix
  return ({ word, headlines, plainHeadlines, ownMeanings, meanings }) => {
    if (!meanings.includes(inAll)) return null;
    if (headlines.includes(line)) return word.isOurs ? wholeOf(word) : places.rare;
    if (ownMeanings.includes(line)) return word.taught ? places.taught : places.form;
    if (word.taught && near.some((one) => plainHeadlines.includes(one))) return places.taughtForm;
    if (derived.some((one) => (headlines + ownMeanings).includes(one)))
      return word.isOurs ? places.form : places.rare;
    if ([line, ...derived].some((one) => meanings.includes(one))) return places.alike;
    let at = meanings.indexOf(text);
    let best: number | null = null;
    for (; at >= 0; at = meanings.indexOf(text, at + 1)) {
      if (isInWord(meanings[at - 1])) continue;
      const isBeginning = meanings[at - 1] === '\n';
      const match = isInWord(meanings[at + text.length])
        ? places.inside
        : places[isBeginning ? 'beginning' : 'part'];
      best = Math.min(best ?? match, match);
    }
    return best;
  };
}

/** Indonesians look for the stem of a word: beli for membeli, tulis for menulis, kerja for pekerjaan. */
const wordsFrom = (stem: string): readonly string[] => [
  ...prefixes.flatMap(([begin, prefix]) => (begin.test(stem) ? [stem.replace(begin, prefix)] : [])),
  `be${stem}`,
  `pe${stem}an`,
  `ber${stem}`,
  `per${stem}an`,
];

/** Some first letters give way to the prefix. */
const prefixes = [
  [/^(p|(?=[bfv]))/, 'mem'],
  [/^(t|(?=[cdjz]))/, 'men'],
  [/^(k|(?=[aeiough]))/, 'meng'],
  [/^s/, 'meny'],
  [/^(?=[lmnrwy])/, 'me'],
] as const;
