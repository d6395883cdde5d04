import { containsKanji } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { alignReading } from '../../src/core/text/ruby';
import type { DictionaryWord } from './dictionary';
import { listedSentences, type ListedSentence } from './jisho';
import { stableId, withoutReadings, type AnnotatedText } from './text-tables';

const sentences = once(listedSentences);

interface ExampleToken {
  readonly text: string;
  readonly reading: string | null;
  readonly isTarget: boolean;
}

/** Sentences with the word: first the one of our own list, then the easy ones. */
export async function examplesOf(word: DictionaryWord): Promise<readonly ListedSentence[]> {
  const own = word.taught?.example;
  const pattern = patternOf(word);
  const found = (await sentences()).filter(({ japanese }) => pattern.test(japanese));
  return own ? [{ japanese: own.japanese, english: own.en }, ...found] : found;
}

export function exampleFor(word: DictionaryWord, { japanese, english }: ListedSentence) {
  const text = withoutReadings(japanese);
  const tokens = tokensAround(japanese, patternOf(word));
  return { id: stableId(text), japanese: text, english, tokens };
}

function tokensAround(japanese: AnnotatedText, pattern: RegExp): readonly ExampleToken[] {
  const match = pattern.exec(japanese);
  if (!match) return tokensOf(japanese, false);
  const end = match.index + match[0].length;
  return [
    ...tokensOf(japanese.slice(0, match.index), false),
    ...tokensOf(match[0], true),
    ...tokensOf(japanese.slice(end), false),
  ];
}

const tokensOf = (japanese: AnnotatedText, isTarget: boolean): readonly ExampleToken[] =>
  Array.from(
    japanese.matchAll(/([々\p{Script=Han}]+)\[([^\]]+)\]|(?:(?![々\p{Script=Han}]+\[).)+/gsu),
    ([all, kanji, reading]) => ({ text: kanji ?? all, reading: reading ?? null, isTarget }),
  );

/** What may follow the part of a verb or an adjective that stays, by the kana that it ends in. */
const endings: { readonly [last: string]: string } = {
  う: 'わいうえおっ',
  く: 'かきくけこいっ',
  ぐ: 'がぎぐげごい',
  す: 'さしすせそ',
  つ: 'たちつてとっ',
  ぬ: 'なにぬねのん',
  ぶ: 'ばびぶべぼん',
  む: 'まみむめもん',
  る: 'らりるれろっ',
  い: 'いくかけさ',
};
const afterIchidanVerb = 'るたてなまよれらさちずんに、。';

/** Finds a word in a sentence with readings, also where it is inflected. */
function patternOf({ writing, kana, senses }: DictionaryWord): RegExp {
  const classes = senses[0]?.classes.en.join() ?? '';
  const word = writing.replace('～', '');
  const isIchidan = /ichidan|\(-ru\)/.test(classes);
  const inflects = isIchidan || /godan|\(-u\)|い adjective|i-adjective/.test(classes);
  const last = inflects ? word.slice(-1) : '';
  const stem = annotatedWord(word, kana.replace('～', ''));
  const fixed = escaped(inflects ? stem.slice(0, -1) : stem);
  if (isIchidan) return new RegExp(`${fixed}(?=[${afterIchidanVerb}])`, 'u');
  if (inflects && endings[last]) return new RegExp(`${fixed}[${endings[last]}]`, 'u');
  // Alone, and not as a part of a longer word. Short ones in hiragana are found everywhere.
  if (/^[ァ-ヶー]+$/.test(word)) return new RegExp(`(?<![ァ-ヶー])${fixed}(?![ァ-ヶー])`, 'u');
  if (containsKanji(word)) return new RegExp(`(?<!\\])${fixed}(?!\\p{Script=Han})`, 'u');
  return word.length > 3 ? new RegExp(fixed, 'u') : /^(?!)/;
}

const annotatedWord = (word: string, kana: string): AnnotatedText =>
  alignReading(word, kana)
    .map(({ text, reading }) => (reading ? `${text}[${reading}]` : text))
    .join('');

const escaped = (text: string): string => text.replace(/[[\]().*+?|\\^$]/g, '\\$&');
