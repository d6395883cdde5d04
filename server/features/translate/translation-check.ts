import { containsKanji, isKanaOnly } from '../../../src/core/text/kana';
import type { TranslationAnswerToken } from '../../../src/features/translate/data/translation';
import { isSpoken, spokenWords, type SpokenWord } from '../../content/spoken-words';
import { piecesOf, withoutReadings, type AnnotatedText } from '../../content/text-tables';
import { tokensOf, type Token } from '../../content/tokenizer';
import type { Translation } from '../../course/translations';
import { align, lettersOf, soundsOf, type Aligned } from '../../shared/alignment';
import { asReadBy } from '../../shared/own-readings';
import { hasPlainSentence, isToTeacher, plainly } from './plain-style';
import { isSaid, rules, saidAlike } from './said-alike';
import { lettersIn, soundIn, wordsInPlace } from './word-order';

export interface Comparison {
  /** From 0 to 1, as all shares here. */
  readonly score: number;
  readonly phoneticScore: number;
  /** How many of the reference's kanji were written; null where it has none. */
  readonly kanjiCoverage: number | null;
  readonly paragraphs: readonly (readonly TranslationAnswerToken[])[];
}

/** Longer than any reference; what follows is not read. */
const longest = 1000;

/**
 * Compares a translation with a good one. Phrases count wherever they stand, in kanji as in kana, and long
 * words count more than particles.
 */
export function compareTranslation(
  reference: readonly AnnotatedText[],
  written: string,
): Comparison {
  const answer = written
    .slice(0, longest)
    .replace(/[\u3000０-９]/g, (wide) => wide.normalize('NFKC'));
  const model = asSaidBy(answer, reference.join('\n'));
  const modelWords = spokenWords(model);
  const wanted = modelWords.filter(isSpoken);
  const paragraphs = answer
    .split(/\n+/)
    .filter((one) => one.trim() !== '')
    .map((one) => wordsLike(wanted, withReadingsOf(model, one)));
  const given = paragraphs.flat().filter(isSpoken);
  const used = wordsUsed(paragraphs.flat(), modelWords);
  const own = withoutSelf('no', withoutSelf('wa', given, wanted), wanted);
  const counted = withoutSelf('ga', own, wanted);
  const needed = withoutSelf('wa', wanted, given);
  const matched = lengthOf(counted.filter((word) => used.has(word)));
  const all = lengthOf(counted) + lengthOf(needed);
  return {
    score: all === 0 ? 0 : Math.min((2 * matched) / all, 1),
    phoneticScore: likeness(counted, needed),
    kanjiCoverage: kanjiCoverage(withoutReadings(model), answer),
    paragraphs: paragraphs.map((words) =>
      words.map((word) => ({
        text: word.text,
        correct: used.has(word) || (isSpoken(word) && !counted.includes(word)),
        isPunctuation: word.isPunctuation,
      })),
    ),
  };
}

/** The model answers, in the words that the learner has chosen where there are several. */
export function nearestReference(
  sentences: readonly Pick<Translation, 'japanese' | 'others'>[],
  written: string,
): readonly AnnotatedText[] {
  // Friends leave out です and ます. That is as right, in each sentence.
  const plain = new Set<number>();
  const inStyle = (sentence: AnnotatedText, at: number) =>
    plain.has(at) ? plainly(sentence) : sentence;
  const asStyled = (reference: readonly AnnotatedText[]) => reference.map(inStyle);
  // The same word may stand in two sentences: the sound tells in which. It counts less, as it hangs on the order.
  const likenessOf = (reference: readonly AnnotatedText[]) => {
    const { score, phoneticScore } = compareTranslation(asStyled(reference), written);
    return score + phoneticScore / 10;
  };
  let nearest = sentences.map(({ japanese }) => japanese);
  let likeness = likenessOf(nearest);
  const isAmongFriends =
    hasPlainSentence(written) && !sentences.some(({ japanese }) => isToTeacher(japanese));
  for (const at of isAmongFriends ? sentences.keys() : []) {
    plain.add(at);
    const found = likenessOf(nearest);
    if (found > likeness) likeness = found;
    else plain.delete(at);
  }
  const consider = (reference: typeof nearest) => {
    const found = likenessOf(reference);
    if (found > likeness) [nearest, likeness] = [reference, found];
  };
  for (const [at, { others }] of sentences.entries()) {
    for (const [part = '', ...instead] of others) {
      const before = nearest;
      const sentence = before[at] ?? '';
      for (const other of instead) {
        // Who has said 会社 means no オフィス, and gets no credit for it.
        if (isSaid(written, '', part) && !withoutReadings(other).includes(withoutReadings(part)))
          continue;
        consider(before.with(at, sentence.replace(part, other)));
      }
    }
  }
  for (const at of sentences.keys()) {
    for (const rule of rules) {
      const before = nearest;
      const varied = saidAlike(rule, before[at] ?? '', written);
      for (const sentence of varied) consider(before.with(at, sentence));
    }
  }
  return asStyled(nearest);
}

/** じゃありません is as good as ではありません, and among friends 見てる as 見ている. */
const asSaidBy = (answer: string, model: AnnotatedText): AnnotatedText =>
  shortened.reduce(
    (text, [short, long, instead]) => (short.test(answer) ? text.replace(long, instead) : text),
    asReadBy(answer, model),
  );

const shortened: readonly (readonly [short: RegExp, long: RegExp, instead: string])[] = [
  [/じゃ(あり|な)/, /では(?=あり|な)/g, 'じゃ'],
  [/ちゃ[うっい]/, /てしま(?=[うっい])/g, 'ちゃ'],
  [/んじゃ[うっい]/, /(?<=ん)でしま(?=[うっい])/g, 'じゃ'],
  [/なきゃ(?!な|い)/, /なければ(?:ならない|いけない)/g, 'なきゃ'],
  [/[てで]る/, /(?<=[てで])いる/g, 'る'],
  [/[てで]た/, /(?<=[てで])いた/g, 'た'],
];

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

const writtenIn = ({ kana }: SpokenWord) => lettersOf(soundsOf(kana));
const lengthOf = (words: readonly SpokenWord[]) => words.flatMap(lettersIn).length;

/** Those that the reference has too, each in its phrase. */
function wordsUsed(
  given: readonly SpokenWord[],
  wanted: readonly SpokenWord[],
): ReadonlySet<SpokenWord> {
  const used = new Set(wordsInPlace(given, wanted));
  // Without kanji, words are cut in other places, and は may pass for a part of one: there the letters
  // decide, as they are written. A word that the reference has elsewhere needs those beside it, too.
  const [mine, theirs] = [given.filter(isSpoken), wanted.filter(isSpoken)];
  const known = new Set(theirs.map(soundIn));
  const aligned = align(mine.flatMap(writtenIn), theirs.flatMap(writtenIn));
  const runs = sharedRuns(aligned);
  let end = 0;
  const edges = new Set([0, ...theirs.map((word) => (end += writtenIn(word).length))]);
  // 見ます is no 飲みます, though it sounds like its end.
  const isWhole = (first: number, next: number) =>
    (edges.has(aligned[first]?.at ?? -1) || runs[first - 1] === runs[first]) &&
    (edges.has((aligned[next - 1]?.at ?? -2) + 1) || runs[next] === runs[next - 1]);
  let next = 0;
  for (const word of mine) {
    const [first, beside] = [next, known.has(soundIn(word)) ? 1 : 0];
    next += writtenIn(word).length;
    const own = runs.slice(Math.max(first - beside, 0), next + beside);
    const isShared = own.every((run) => run === own[0] && run.length >= shortestRun);
    if (isShared && isWhole(first, next)) used.add(word);
  }
  return used;
}

/** Fewer letters may be the same by chance. */
const shortestRun = 8;

/** For each letter, the unbroken part of the reference that it belongs to. */
function sharedRuns(aligned: readonly (Aligned | null)[]): readonly (readonly Aligned[])[] {
  let run: Aligned[] = [];
  return aligned.map((one) => {
    if (!one?.isSame) return [];
    if (run.at(-1)?.at !== one.at - 1) run = [];
    run.push(one);
    return run;
  });
}

/**
 * "I" is mostly left out in Japanese, so it counts only where both say it. "My" and the "I" of a clause may be
 * added, but not left out.
 */
function withoutSelf(
  particle: 'wa' | 'no' | 'ga',
  words: readonly SpokenWord[],
  others: readonly SpokenWord[],
): readonly SpokenWord[] {
  const isSelf = (all: readonly SpokenWord[], at: number) => {
    const [first, next] = all.slice(at, at + 2).map(soundIn);
    return next === particle && /^(watashi|boku)$/.test(first ?? '');
  };
  if (others.some((_, at) => isSelf(others, at))) return words;
  return words.filter((_, at) => !isSelf(words, at) && !isSelf(words, at - 1));
}

/** How much of it sounds the same. */
function likeness(given: readonly SpokenWord[], wanted: readonly SpokenWord[]): number {
  const [mine, model] = [given.flatMap(lettersIn), wanted.flatMap(lettersIn)];
  const same = align(mine, model).filter((one) => one?.isSame).length;
  return same / Math.max(mine.length, model.length, 1);
}

function kanjiCoverage(model: string, answer: string): number | null {
  const kanji = new Set(Array.from(model).filter(containsKanji));
  if (kanji.size === 0) return null;
  return Array.from(kanji).filter((one) => answer.includes(one)).length / kanji.size;
}
