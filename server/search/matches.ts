import { hasJapanese, isKanaOnly, katakanaToHiragana } from '../../src/core/text/kana';
import { plainRomaji, romajiToKana } from '../../src/core/text/romaji';
import type { DictionaryWord, Level } from '../content/dictionary';
import { bare } from './glosses';
import { indexedWords, type IndexedWord } from './indexed-words';
import { isFormOf } from './inflections';
import { shortened, typedSound } from './typed-sounds';

/** How a word may match, the best first. */
export const ranks = {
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

const wholeOf = ({ taught }: DictionaryWord) => (taught ? ranks.whole : ranks.untaught);

/** By how well they match. */
export async function matchesFor(typed: string, level?: Level | null): Promise<DictionaryWord[][]> {
  const matchOf = matcher(typed.toLowerCase());
  const found: DictionaryWord[][] = [];
  for (const one of await indexedWords()) {
    if (level && one.word.level !== level) continue;
    const match = matchOf(one);
    if (match === null) continue;
    // タイ is the country, and から the particle, before what only sounds like them.
    const isWrittenSo = one.word.isOurs && one.word.writing.replace('～', '') === typed;
    (found[isWrittenSo ? ranks.written : match] ??= []).push(one.word);
  }
  return found;
}

export const kanaOf = (text: string): string =>
  romajiToKana(plainRomaji(text.replace(/\s/g, '')), { complete: true });

/** Tells how well a word matches, if at all. */
type Matcher = (word: IndexedWord) => number | null;

function matcher(text: string): Matcher {
  const isLatin = !hasJapanese(text);
  const kana = kanaOf(text);
  const bySound = isKanaOnly(kana) ? soundMatcher(kana, isLatin) : () => null;
  const byText = isLatin ? meaningMatcher(bare(text)) : writingMatcher(katakanaToHiragana(text));
  return (word) => {
    const [sound, other] = [bySound(word), byText(word)];
    return sound === null || other === null ? (sound ?? other) : Math.min(sound, other);
  };
}

function soundMatcher(kana: string, isLatin: boolean): Matcher {
  const [sound, plain] = [typedSound(kana), katakanaToHiragana(kana).replace(/\s/g, '')];
  const short = shortened(sound);
  const isStopped = sound.includes('っ'); // who types motto means no 元
  return ({ word, sounds, shortSound, inflection }) => {
    if (sounds.includes(sound)) return word.isOurs ? wholeOf(word) : ranks.rare;
    if (inflection && isFormOf(inflection, plain)) return word.isOurs ? ranks.form : ranks.alike;
    const isNear = isLatin && shortSound === short && (!isStopped || sounds[0]?.includes('っ'));
    if (isNear) return word.isOurs ? ranks.form : ranks.alike;
    return sounds.some((one) => one.startsWith(sound)) ? ranks.beginning : null;
  };
}

const writingMatcher =
  (text: string): Matcher =>
  ({ writings, shortWriting }) => {
    if (writings.includes(text)) return ranks.whole;
    if (shortWriting === text) return ranks.alike;
    if (writings.some((writing) => writing.startsWith(text))) return ranks.beginning;
    return writings.some((writing) => writing.includes(text)) ? ranks.part : null;
  };

function meaningMatcher(text: string): Matcher {
  if (text === '') return () => null; // only a bracket was typed
  const [line = '', ...derived] = [text, ...wordsFrom(text)].map((one) => `\n${one}\n`);
  const near = derived.slice(0, -2);
  const isInWord = (letter: string | undefined) => /[a-z]/.test(letter ?? '');
  const inAll = text.slice(1); // the first letter of a stem may give way to a prefix
  return ({ word, headlines, plainHeadlines, ownMeanings, meanings }) => {
    if (!meanings.includes(inAll)) return null;
    if (headlines.includes(line)) return word.isOurs ? wholeOf(word) : ranks.rare;
    if (ownMeanings.includes(line)) return word.taught ? ranks.taught : ranks.form;
    if (word.taught && near.some((one) => plainHeadlines.includes(one))) return ranks.taughtForm;
    if (derived.some((one) => (headlines + ownMeanings).includes(one)))
      return word.isOurs ? ranks.form : ranks.rare;
    if ([line, ...derived].some((one) => meanings.includes(one))) return ranks.alike;
    let at = meanings.indexOf(text);
    let best: number | null = null;
    for (; at >= 0; at = meanings.indexOf(text, at + 1)) {
      if (isInWord(meanings[at - 1])) continue;
      const isBeginning = meanings[at - 1] === '\n';
      const match = isInWord(meanings[at + text.length])
        ? ranks.inside
        : ranks[isBeginning ? 'beginning' : 'part'];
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
