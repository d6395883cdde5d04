import { foldJapaneseWidth } from '../../src/core/text/japanese-width';
import { isKanaOnly, katakanaToHiragana } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { plainRomaji, romajiToKana } from '../../src/core/text/romaji';
import { normalizeAnswer } from '../../src/core/text/word-answer';
import { dictionary, type DictionaryWord, type Level } from './dictionary';
import { wordOfToken } from './token-words';
import { anyTokensOf } from './tokenizer';

interface Indexed {
  readonly word: DictionaryWord;
  readonly writing: string;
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
    writing: katakanaToHiragana(word.writing.replace('～', '')),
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
  const matchOf = matcher(foldJapaneseWidth(text).replaceAll('~', '').trim().toLowerCase());
  const found: DictionaryWord[][] = [];
  for (const one of await index()) {
    if (level && one.word.level !== level) continue;
    const match = matchOf(one);
    if (match !== null) (found[match] ??= []).push(one.word);
  }
  return found.length > 0 ? found.flat() : wordsWithin(text, level);
}

/** For what is no entry itself: 食べました, or a few words in a row. */
async function wordsWithin(
  text: string,
  level: Level | null | undefined,
): Promise<readonly DictionaryWord[]> {
  if (!japanese.test(text)) return [];
  const words = await Promise.all(anyTokensOf(text.toWellFormed()).map(wordOfToken));
  return [...new Set(words)].flatMap((word) =>
    word && (!level || word.level === level) ? [word] : [],
  );
}

const japanese = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u;

/** Tells how well a word matches: 0 is best, null not at all. */
type Matcher = (word: Indexed) => number | null;

function matcher(text: string): Matcher {
  if (text === '') return () => null;
  const isLatin = !japanese.test(text);
  const kana = romajiToKana(plainRomaji(text.replace(/\s/g, '')), { complete: true });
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
  ({ writing }) => {
    const at = writing.indexOf(text);
    if (at < 0) return null;
    if (writing.length === text.length) return 0;
    return at === 0 ? 2 : 3;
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
