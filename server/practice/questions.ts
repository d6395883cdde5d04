import { randomUUID } from 'node:crypto';

import { shuffled } from '../../src/core/practice/shuffled';
import { answerHash, type AnswerToken } from '../../src/core/text/answer-hash';
import { katakanaToHiragana } from '../../src/core/text/kana';
import { kanaTable, type KanaEntry } from '../../src/core/text/kana-table';
import { expandLongVowels, normalizeAnswer } from '../../src/core/text/word-answer';
import type { Cloze } from '../content/grammar';
import type { Word } from '../content/words';
import { isAlike, likeFirst } from './alike-words';
import { lookalikesOf, wrongReadingsOf, type Read } from './wrong-readings';

/** What is right is data alone, so that a question can wait in the file for its answer. */
export interface Answerable {
  /** Every right answer: the place of a choice, a text, or the parts of a sentence with strokes between them. */
  readonly accepted: readonly string[];
}

export const isRight = ({ accepted }: Answerable, answer: unknown): boolean =>
  accepted.includes(inOneForm(answer));

const inOneForm = (answer: unknown): string =>
  Array.isArray(answer) ? answer.join('/') : String(answer).trim().toLowerCase();

/** Answers to choose from. Only the one at `correctIndex` is right. */
export interface Choices<T> {
  readonly choices: readonly T[];
  readonly correctIndex: number;
}

/**
 * A word among others like it. No two are written, read or translated alike: so a question may show
 * any of the three and ask for another.
 */
export function wordChoices(word: Word, count = 4): Choices<Word> {
  const others = distinctFrom(word);
  const wrong: Word[] = [];
  for (const other of [...shuffled(others.slice(0, 3 * count)), ...others]) {
    if (wrong.length === count - 1) break;
    if (!wrong.some((one) => isAlike(one, other))) wrong.push(other);
  }
  return mixed(word, wrong);
}

const distinct = new Map<Word, readonly Word[]>();

/** Kept, as it compares the word with all others, and hundreds of matches begin at once. */
function distinctFrom(word: Word): readonly Word[] {
  const known = distinct.get(word);
  if (known) return known;
  const others = likeFirst(word).filter((other) => !isAlike(word, other));
  distinct.set(word, others);
  return others;
}

/** So many wrong answers stand beside the right one. */
const usualWrong = 3;

/** How a word is read, among mistakes that learners make, and then the readings of words like it. */
export const readingChoices = (word: Word): Choices<string> => readingAmong(word, likeFirst(word));

/** No wrong reading sounds like a right one, nor is it right for a word that is written alike. */
export function readingAmong(word: Read, others: readonly Read[]): Choices<string> {
  const alsoWritten = [word, ...others].filter(({ writing }) => writing === word.writing);
  const sounds = new Set(alsoWritten.flatMap(({ readings }) => readings).map(normalizeAnswer));
  const wrong: string[] = [];
  for (const kana of wrongReadingsOf(word, others)) {
    if (wrong.length === usualWrong) break;
    if (!sounds.has(normalizeAnswer(kana))) wrong.push(kana);
    sounds.add(normalizeAnswer(kana));
  }
  return mixed(word.kana, wrong);
}

/**
 * How a word in kana sounds: right, with one slip, with another, and with both. So each choice is as like
 * the others, and who cannot read it finds nothing to go by.
 */
export function soundChoices(word: string): Choices<string> {
  const right = expandLongVowels(katakanaToHiragana(word));
  const slips = shuffled(lookalikesOf(right));
  for (const [at, one] of slips.entries()) {
    const beyond = lookalikesOf(one).filter((both) => both !== right && !slips.includes(both));
    for (const other of slips.slice(at + 1)) {
      const both = lookalikesOf(other).find((slip) => beyond.includes(slip));
      const wrong = both ? [one, other, both] : [];
      if (new Set([right, ...wrong].map(normalizeAnswer)).size === 4) return mixed(right, wrong);
    }
  }
  throw new Error(`Nothing sounds like ${word}`);
}

/** A kana among those that look like it or stand in its row, each with a sound of its own. */
export function kanaChoices(entry: KanaEntry): Choices<KanaEntry> {
  const soundsOf = ({ romaji, alternatives }: KanaEntry) => [romaji, ...alternatives];
  const others = kanaTable().filter(
    (other) =>
      other.script === entry.script &&
      other.category === entry.category &&
      !soundsOf(other).some((sound) => soundsOf(entry).includes(sound)),
  );
  const groups = lookalikes.filter((group) => group.includes(entry.kana));
  const isNear = ({ kana, row }: KanaEntry) =>
    row === entry.row || groups.some((group) => group.includes(kana));
  const near = new Set([...shuffled(others.filter(isNear)), ...shuffled(others)]);
  return mixed(entry, [...near].slice(0, usualWrong));
}

const lookalikes =
  'あお いり うら きさち けはほ しつも たな ぬめ ねれわ のめ まも るろ アマ ウワフ エコユ クケタ シツソン スヌ チテ ナメ ラヲフ ルレ ロコ'.split(
    ' ',
  );

/** What may fill the gap of a grammar sentence. */
export const clozeChoices = ({
  answers,
  wrong,
}: Pick<Cloze, 'answers' | 'wrong'>): Choices<string> => mixed(answers[0] ?? '', wrong);

/** Lets a device check a choice without being told it. */
export function choiceToken({ correctIndex }: Choices<unknown>): AnswerToken {
  const nonce = randomUUID();
  return { nonce, token: answerHash(nonce, String(correctIndex)) };
}

function mixed<T>(right: T, wrong: readonly T[]): Choices<T> {
  const choices = shuffled([right, ...wrong]);
  return { choices, correctIndex: choices.indexOf(right) };
}
