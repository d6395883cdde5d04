import { shuffled } from '../../../core/practice/shuffled';
import type { KanaEntry } from '../../../core/text/kana-table';
import type { LessonBlockOf } from '../data/lesson-block';

type KanaDrillBlock = LessonBlockOf<'KanaDrillBlock'>;

/** A kana, and the romaji to choose from. */
export interface RecognitionDrillQuestion {
  readonly entry: KanaEntry;
  readonly options: readonly string[];
}

export const drillQuestionCount = (
  { sessionSize }: Pick<KanaDrillBlock, 'sessionSize'>,
  pool: readonly KanaEntry[],
): number => (sessionSize && sessionSize > 0 ? Math.min(sessionSize, pool.length) : pool.length);

export const drillQuestions = (
  pool: readonly KanaEntry[],
  count: number,
): readonly RecognitionDrillQuestion[] =>
  shuffled(pool)
    .slice(0, count)
    .map((entry) => ({ entry, options: drillOptionsFor(entry, pool) }));

/** None of the wrong ones would be right if it were typed. */
export function drillOptionsFor(entry: KanaEntry, pool: readonly KanaEntry[]): readonly string[] {
  const right = [entry.romaji, ...entry.alternatives];
  const others = new Set(pool.map(({ romaji }) => romaji).filter((one) => !right.includes(one)));
  return shuffled([entry.romaji, ...shuffled([...others]).slice(0, 3)]);
}

const longVowels = { ō: 'ou', ū: 'uu', ā: 'aa', ē: 'ee', ī: 'ii' };

/** Romaji in any of its usual spellings; kana would only repeat the question. */
export function judgeTypedRomaji(entry: KanaEntry, typed: string): boolean {
  const romaji = typed.trim().toLowerCase();
  const spelledOut = romaji.replace(
    /[ōūāēī]/g,
    (one) => longVowels[one as keyof typeof longVowels],
  );
  return [entry.romaji, ...entry.alternatives].includes(spelledOut);
}

/** In whole percent. */
export const drillAccuracy = (rightCount: number, count: number): number =>
  count === 0 ? 0 : Math.round((rightCount * 100) / count);
