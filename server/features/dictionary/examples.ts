import { containsKanji } from '../../../src/core/text/kana';
import type { ExampleSentence } from '../../../src/features/dictionary/data/examples';
import { dictionary, levelOfKanji, levels, type DictionaryWord } from '../../content/dictionary';
import { otherSentences, ownSentences } from '../../content/sentences';
import { stableId, withoutReadings, type AnnotatedText } from '../../content/text-tables';
import type { Example } from '../../content/words';
import { tokensOf } from '../../japanese/tokenizer';
import type { Told } from '../../shared/reply';
import { areReadingsSure } from './sure-readings';
import { patternOf } from './word-pattern';

interface ExampleToken {
  readonly text: string;
  readonly reading: string | null;
  readonly isTarget: boolean;
}

/**
 * Sentences with the word that learners of its level can read. For what we teach they are ours, and that of the
 * word itself is the first.
 */
export async function examplesOf(word: DictionaryWord): Promise<readonly Example[]> {
  const { taught, level } = word;
  const isEasy = await readableAt(word);
  const pattern = patternOf(word);
  const fits = ({ japanese }: Example) => {
    const text = withoutReadings(japanese);
    return pattern.test(japanese) && isEasy(text) && isWhole(word, text);
  };
  if (!taught) return keptIf(areReadingsSure, (await otherSentences()).filter(fits));
  const known = ownSentences.filter((one) => levels.indexOf(one.level) <= levels.indexOf(level));
  const found = [taught.example, ...known.filter(fits)];
  return [...new Map(found.map((one) => [one.japanese, one])).values()];
}

/** Without harder kanji than those of the word. */
async function readableAt({ writing, level }: DictionaryWord) {
  const { kanji } = await dictionary();
  const isHard = (one: string) =>
    levels.indexOf(levelOfKanji(kanji.get(one))) > levels.indexOf(level);
  return (text: string) =>
    Array.from(text).every((one) => !containsKanji(one) || writing.includes(one) || !isHard(one));
}

/** 開けます is no form of 開く, nor 休みます one of 休み. */
const isWhole = ({ writing }: DictionaryWord, text: string): boolean =>
  !/[ぁ-ん]$/.test(writing) || tokensOf(text).some(({ baseForm }) => baseForm === writing);

async function keptIf(
  isRight: (text: AnnotatedText) => Promise<boolean>,
  sentences: readonly Example[],
): Promise<readonly Example[]> {
  const verdicts = await Promise.all(sentences.map(({ japanese }) => isRight(japanese)));
  return sentences.filter((_, at) => verdicts[at]);
}

export function exampleFor(
  word: DictionaryWord,
  { japanese, en, id }: Example,
): Told<ExampleSentence> {
  const text = withoutReadings(japanese);
  const tokens = tokensAround(japanese, patternOf(word));
  return { id: stableId(text), japanese: text, english: en, indonesian: id, tokens };
}

function tokensAround(japanese: AnnotatedText, pattern: RegExp): readonly ExampleToken[] {
  const match = pattern.exec(japanese);
  if (!match) return tokensIn(japanese, false);
  const end = match.index + match[0].length;
  return [
    ...tokensIn(japanese.slice(0, match.index), false),
    ...tokensIn(match[0], true),
    ...tokensIn(japanese.slice(end), false),
  ];
}

const tokensIn = (japanese: AnnotatedText, isTarget: boolean): readonly ExampleToken[] =>
  Array.from(
    japanese.matchAll(/([々\p{Script=Han}]+)\[([^\]]+)\]|(?:(?![々\p{Script=Han}]+\[).)+/gsu),
    ([all, kanji, reading]) => ({ text: kanji ?? all, reading: reading ?? null, isTarget }),
  );
