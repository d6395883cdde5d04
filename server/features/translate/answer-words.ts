import { isKanaOnly } from '../../../src/core/text/kana';
import { piecesOf, withoutReadings, type AnnotatedText } from '../../content/text-tables';
import { isSpoken, spokenWords, type SpokenWord } from '../../japanese/spoken-words';
import { tokensOf, type Token } from '../../japanese/tokenizer';
import { inOneRomaji } from '../../practice/alignment';
import { earlyEnds } from './early-ends';
import { wordsInPlace } from './word-order';

/** The words of an answer, read and parted as those of the reference are. */
export const answerWords = (model: AnnotatedText, answer: string): readonly SpokenWord[] =>
  wordsLike(spokenWords(model).filter(isSpoken), withReadingsOf(model, answer));

/** Kanji that both have are read as the reference says: 九時 is くじ. */
function withReadingsOf(model: AnnotatedText, text: string): AnnotatedText {
  const readings = new Map<string, string>(
    piecesOf(model).flatMap(({ text: kanji, reading }) =>
      reading ? [[kanji, reading] as const] : [],
    ),
  );
  const known = [...readings.keys()].sort((a, b) => b.length - a.length).join('|');
  const [one, all] = [new RegExp(known, 'g'), new RegExp(`^(${known})+$`)];
  return text
    .replace(/[[\]]/g, '')
    .replace(/\d{1,2}/g, kanjiNumber)
    .replace(/[々\p{Script=Han}]+/gu, (run) =>
      all.test(run) ? run.replace(one, (kanji) => `${kanji}[${readings.get(kanji) ?? ''}]`) : run,
    );
}

/** The tokenizer takes much kana in one go for a single word: then the words of the reference part it. */
function wordsLike(wanted: readonly SpokenWord[], text: AnnotatedText): readonly SpokenWord[] {
  const long = wanted.map(({ kana }) => kana).filter((kana) => kana.length > 2);
  if (long.length === 0 || !tokensOf(withoutReadings(text)).some(isUnknownKana)) {
    return spokenWords(text);
  }
  const names = long.sort((a, b) => b.length - a.length).join('|');
  return text.split(new RegExp(`(${names})(?![^[]*\\])`)).flatMap((piece) => {
    const known = wanted.find(({ kana }) => kana === piece);
    return known ? [{ ...known, text: piece }] : spokenWords(piece);
  });
}

const isUnknownKana = ({ surface, partOfSpeech }: Token): boolean =>
  partOfSpeech === 'UNK' && isKanaOnly(surface);

/** 5時 is as good as 五時. */
function kanjiNumber(number: string): string {
  const [tens, ones] = [Math.floor(Number(number) / 10), Number(number) % 10];
  const digit = (value: number) => '一二三四五六七八九'.charAt(value - 1);
  return `${tens > 1 ? digit(tens) : ''}${tens > 0 ? '十' : ''}${digit(ones)}`;
}

/** Those that the reference has too, each in its phrase; in a verdict also only where both end alike. */
export function wordsUsed(
  given: readonly SpokenWord[],
  wanted: readonly SpokenWord[],
  isVerdict: boolean,
): ReadonlySet<SpokenWord> {
  const cuts = cutAlike(given, wanted);
  const words = cuts.flatMap(({ as }) => as);
  const used = wordsInPlace(words, wanted, isVerdict ? earlyEnds(words, wanted) : new Set());
  return new Set(cuts.flatMap(({ own, as }) => (as.every((word) => used.has(word)) ? own : [])));
}

/** Words of an answer, and the same as the reference cuts them. */
interface Cut {
  readonly own: readonly SpokenWord[];
  readonly as: readonly SpokenWord[];
}

/** Without kanji, words are cut in other places, and は may pass for a part of one. */
function cutAlike(given: readonly SpokenWord[], wanted: readonly SpokenWord[]): readonly Cut[] {
  const cuts: Cut[] = [];
  const theirs = wanted.map(asWritten);
  let left = given.map(asWritten);
  while (left[0]) {
    const [{ word }] = left;
    const found = theirs.flatMap((_, at) => sameLetters(left, theirs.slice(at)) ?? [])[0];
    const cut = found ?? { own: [word], as: [word] };
    cuts.push(cut);
    left = left.slice(cut.own.length);
  }
  return cuts;
}

interface WrittenWord {
  readonly word: SpokenWord;
  readonly letters: string;
}
const asWritten = (word: SpokenWord): WrittenWord => ({ word, letters: inOneRomaji(word.kana) });

/** The first words of both that are written alike only as a whole. */
function sameLetters(mine: readonly WrittenWord[], theirs: readonly WrittenWord[]): Cut | null {
  const [own, as]: [SpokenWord[], SpokenWord[]] = [[], []];
  let [a, b] = ['', ''];
  do {
    const isBehind = a.length <= b.length;
    const next = isBehind ? mine[own.length] : theirs[as.length];
    if (!next || next.word.isPunctuation) return null;
    if (isBehind) own.push(next.word);
    else as.push({ ...next.word });
    if (isBehind) a += next.letters;
    else b += next.letters;
    if (!a.startsWith(b) && !b.startsWith(a)) return null;
  } while (a !== b);
  return own.length + as.length > 2 ? { own, as } : null;
}
