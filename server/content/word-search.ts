import { foldJapaneseWidth } from '../../src/core/text/japanese-width';
import { isKanaOnly, katakanaToHiragana } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { plainRomaji, romajiToKana } from '../../src/core/text/romaji';
import { normalizeAnswer } from '../../src/core/text/word-answer';
import { dictionary, isOurs, type DictionaryWord, type Level } from './dictionary';
import { textWords, type TextWord } from './text-words';

interface Indexed {
  readonly word: DictionaryWord;
  readonly writings: readonly string[];
  readonly sounds: readonly string[];
  readonly shortSound: string;
  /** What the word means first, in each language on a line of its own. */
  readonly headlines: string;
  readonly meanings: string;
}

const index = once(async () => (await dictionary()).words.map(indexed));

function indexed(word: DictionaryWord): Indexed {
  const sounds = (word.taught?.readings ?? [word.kana]).map(normalizeAnswer);
  const glosses = word.senses.map(({ glosses: { en, id } }) => (en === id ? [en] : [en, id]));
  return {
    word,
    writings: [word.writing.replace('～', ''), ...word.otherWritings].map(katakanaToHiragana),
    sounds,
    shortSound: shortened(sounds[0] ?? '').replace(/^(こんにち|こんばん)は$/, '$1わ'),
    headlines: linesOf(glosses[0]?.map(([first = '']) => first) ?? []),
    meanings: linesOf(glosses.flat(2)),
  };
}

const linesOf = (glosses: readonly string[]): string => `\n${glosses.map(bare).join('\n')}\n`;

/** "to eat (food)" is found as "eat". */
const bare = (gloss: string): string =>
  gloss
    .toLowerCase()
    .replace(/\([^)]*\)/g, '')
    .replace(/^to (?=.)/, '')
    .trim();

/** As most people type them: tokyo for とうきょう, and konya for こんや. */
const shortened = (sound: string): string =>
  sound
    .replace(/([おこごそぞとどのほぼぽもよょろうくぐすずつぬふぶぷむゆゅる])う/g, '$1')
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

/**
 * The words for a text in kanji, kana, romaji, English or Indonesian. A whole match comes before a
 * beginning, that before a part, and then the word that is learned earlier.
 */
export async function searchWords(
  text: string,
  level?: Level | null,
): Promise<readonly DictionaryWord[]> {
  const typed = foldJapaneseWidth(text).replaceAll('~', '').trim();
  const matchOf = matcher(typed.toLowerCase());
  const found: DictionaryWord[][] = [];
  for (const one of await index()) {
    if (level && one.word.level !== level) continue;
    const match = matchOf(one);
    if (match === null) continue;
    // タイ is the country, and から the particle, before what only sounds like them.
    const isWrittenSo = isOurs(one.word) && one.word.writing.replace('～', '') === typed;
    (found[isWrittenSo ? 0 : match + 1] ??= []).push(one.word);
  }
  return found.length > 0 ? found.flat() : wordsWithin(text, level);
}

/** For what is no entry itself: 食べました, or a few words in a row. In romaji only a form of one word. */
async function wordsWithin(
  text: string,
  level: Level | null | undefined,
): Promise<readonly DictionaryWord[]> {
  const isLatin = !japanese.test(text);
  const kana = isLatin ? kanaOf(text.toLowerCase()) : text;
  if (isLatin && !isKanaOnly(kana)) return [];
  const parts = await textWords(kana.toWellFormed());
  const words = new Set(parts.flatMap(({ word }) => word ?? []));
  if (isLatin && !(isForm(parts) && words.size === 1)) return [];
  return Array.from(words).filter((word) => !level || word.level === level);
}

/** Of a verb or an adjective, with its endings. Any Indonesian word might be cut into some Japanese ones. */
const isForm = ([first, ...endings]: readonly TextWord[]): boolean =>
  ['動詞', '形容詞'].includes(first?.partOfSpeech ?? '') &&
  endings.every(({ partOfSpeech }) => ['助詞', '助動詞'].includes(partOfSpeech));

const kanaOf = (text: string): string =>
  romajiToKana(plainRomaji(text.replace(/\s/g, '')), { complete: true });

const japanese = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u;

/** Tells how well a word matches: 0 is best, null not at all. */
type Matcher = (word: Indexed) => number | null;

function matcher(text: string): Matcher {
  if (text === '') return () => null;
  const isLatin = !japanese.test(text);
  const kana = kanaOf(text);
  const bySound = isKanaOnly(kana) ? soundMatcher(normalizeAnswer(kana), isLatin) : () => null;
  const byText = isLatin ? meaningMatcher(bare(text)) : writingMatcher(katakanaToHiragana(text));
  return (word) => {
    const [sound, other] = [bySound(word), byText(word)];
    return sound === null || other === null ? (sound ?? other) : Math.min(sound, other);
  };
}

function soundMatcher(sound: string, isLatin: boolean): Matcher {
  const short = shortened(sound);
  return (word) => {
    if (word.sounds.includes(sound)) return 0;
    if (isLatin && word.shortSound === short) return 1;
    return word.sounds.some((one) => one.startsWith(sound)) ? 2 : null;
  };
}

const writingMatcher =
  (text: string): Matcher =>
  ({ writings }) => {
    if (writings.includes(text)) return 0;
    if (writings.some((writing) => writing.startsWith(text))) return 2;
    return writings.some((writing) => writing.includes(text)) ? 3 : null;
  };

function meaningMatcher(text: string): Matcher {
  const lines = [text, ...verbsFrom(text)].map((one) => `\n${one}\n`);
  const isInWord = (letter: string | undefined) => /[a-z]/.test(letter ?? '');
  return ({ headlines, meanings }) => {
    if (lines.some((line) => headlines.includes(line))) return 0;
    if (lines.some((line) => meanings.includes(line))) return 1;
    let at = meanings.indexOf(text);
    let best: number | null = null;
    for (; at >= 0; at = meanings.indexOf(text, at + 1)) {
      if (isInWord(meanings[at - 1])) continue;
      const match = isInWord(meanings[at + text.length]) ? 4 : meanings[at - 1] === '\n' ? 2 : 3;
      best = Math.min(best ?? match, match);
    }
    return best;
  };
}

/** Indonesians look for the stem of a verb: beli for membeli, tulis for menulis. */
const verbsFrom = (stem: string): readonly string[] => [
  ...prefixes.flatMap(([begin, prefix]) => (begin.test(stem) ? [stem.replace(begin, prefix)] : [])),
  `ber${stem}`,
  `be${stem}`,
];

/** Some first letters give way to the prefix. */
const prefixes = [
  [/^(p|(?=[bfv]))/, 'mem'],
  [/^(t|(?=[cdjz]))/, 'men'],
  [/^(k|(?=[aeiough]))/, 'meng'],
  [/^s/, 'meny'],
  [/^(?=[lmnrwy])/, 'me'],
] as const;
