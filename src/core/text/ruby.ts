import type { JlptLevel } from '../models/jlpt-level';
import type { AnnotationSurface, FuriganaPreference, ReadingSlot } from '../models/lesson';
import { containsKanji, isKanaWord, katakanaToHiragana } from './kana';

/** A piece of Japanese text with the kana above it. */
export interface RubySegment {
  readonly text: string;
  readonly reading?: string | null;
  /** The word being taught. */
  readonly isTarget?: boolean;
}

/** What a screen reader says. */
export interface SpokenText {
  readonly text: string;
  readonly reading: string | null;
}

export interface JapaneseSource {
  /** Win over text and reading. */
  readonly segments?: readonly RubySegment[] | null;
  readonly text?: string | null;
  readonly reading?: string | null;
}

/** Where a Japanese text stands. */
export interface ReadingContext {
  readonly slot: ReadingSlot | null;
  readonly level: JlptLevel | null;
  readonly surface?: AnnotationSurface;
}

export const loneWord = { slot: 'isolated', level: 'n5' } as const satisfies ReadingContext;

/** A reading would give an answer away, and is no help in a passage for the advanced. */
function shouldAnnotateReading({ slot, level, surface }: ReadingContext): boolean {
  if (slot === null || slot === 'answer') return false;
  return slot === 'isolated' || surface !== 'passage' || level === 'n5' || level === 'n4';
}

/** `waiting`: until somebody points at its word or touches it. `kept`: only its place, until the answer. */
type ReadingLook = 'shown' | 'waiting' | 'kept' | 'none';

/**
 * Readings are part of the answer: only texts to read and questions go by what the learner has chosen.
 * `isAnswered` is null where nothing is asked.
 */
export function readingLook(
  context: ReadingContext,
  preference: FuriganaPreference,
  isAnswered: boolean | null = null,
): ReadingLook {
  if (!shouldAnnotateReading(context)) return 'none';
  const isPassage = context.surface === 'passage';
  const goesByChoice = isPassage || isAnswered === false;
  if (!goesByChoice || preference === 'always') return 'shown';
  if (preference === 'hover') return 'waiting';
  return isPassage ? 'none' : 'kept';
}

export function rubySegmentsFor({
  segments,
  text,
  reading,
}: JapaneseSource): readonly RubySegment[] {
  if (segments?.length) return segments;
  if (!text) return [];
  const fits = isKanaWord(reading) && reading !== text;
  return fits ? alignReading(text, reading ?? '') : [{ text }];
}

/** The reading is spoken also where furigana are hidden: it is the only way to hear the word right. */
export function japaneseSemanticsFor(
  segments: readonly RubySegment[],
  context: ReadingContext,
): SpokenText {
  const text = segments.map((segment) => segment.text).join('');
  const reading = segments.map((segment) => segment.reading || segment.text).join('');
  const isSpoken = shouldAnnotateReading(context) && reading !== text && isKanaWord(reading);
  return { text, reading: isSpoken ? reading : null };
}

export const spokenLabel = ({ text, reading }: SpokenText): string =>
  reading ? `${text} (${reading})` : text;

/**
 * Sets each part of a reading over the kanji it belongs to: 食べる read たべる has た over 食 alone.
 * The kana between the kanji are the marks to go by. Where they cannot be found again, the whole
 * reading stands over the whole word.
 */
export function alignReading(text: string, reading: string): readonly RubySegment[] {
  if (!reading || !containsKanji(text)) return plainSegments(text);
  return alignedRuns(runsOf(text), reading) ?? [{ text, reading }];
}

interface Run {
  readonly isKanji: boolean;
  readonly text: string;
}

interface Alignment {
  readonly segments: readonly RubySegment[];
  /** How far its readings are from the two kana that a kanji mostly has. */
  readonly oddness: number;
}

/**
 * A particle may sound like the end of a reading: 母は read ははは. Of all ways to set the readings, the
 * one that gives each kanji about as many kana is taken.
 */
function alignedRuns(runs: readonly Run[], reading: string): readonly RubySegment[] | null {
  const spoken = katakanaToHiragana(reading);
  const known = new Map<string, Alignment | null>();

  const alignedFrom = (index: number, at: number): Alignment | null => {
    const key = `${index} ${at}`;
    const found = known.get(key);
    if (found !== undefined) return found;
    const run = runs[index];
    const made = run ? alignedRun(run, index, at) : at === reading.length ? nothing : null;
    known.set(key, made);
    return made;
  };

  const alignedRun = ({ text, isKanji }: Run, index: number, at: number): Alignment | null => {
    if (isKanji)
      return bestOf(endsOf(text, index, at).map((end) => withReading(text, index, at, end)));
    // What a reading has before the first kana of the text is left out.
    const start = index === 0 ? spoken.indexOf(katakanaToHiragana(text)) : at;
    if (start < 0 || !spoken.startsWith(katakanaToHiragana(text), start)) return null;
    const rest = alignedFrom(index + 1, start + text.length);
    return rest && { ...rest, segments: [...plainSegments(text), ...rest.segments] };
  };

  const withReading = (text: string, index: number, at: number, end: number): Alignment | null => {
    const rest = alignedFrom(index + 1, end);
    if (!rest) return null;
    const oddness = ((end - at) / Array.from(text).length - 2) ** 2 + rest.oddness;
    return { segments: [{ text, reading: reading.slice(at, end) }, ...rest.segments], oddness };
  };

  /** Where the reading of some kanji may end: before each place where the next kana are found. */
  const endsOf = (text: string, index: number, at: number): readonly number[] => {
    const next = runs[index + 1];
    if (!next) return at < reading.length ? [reading.length] : [];
    const mark = katakanaToHiragana(next.text);
    const ends: number[] = [];
    let end = spoken.indexOf(mark, at + text.length);
    while (end > at) {
      ends.push(end);
      end = spoken.indexOf(mark, end + 1);
    }
    return ends;
  };

  return alignedFrom(0, 0)?.segments ?? null;
}

const nothing: Alignment = { segments: [], oddness: 0 };

function bestOf(alignments: readonly (Alignment | null)[]): Alignment | null {
  let best: Alignment | null = null;
  for (const one of alignments) if (one && (!best || one.oddness < best.oddness)) best = one;
  return best;
}

const plainSegments = (text: string) => Array.from(text, (character) => ({ text: character }));

function runsOf(text: string): readonly Run[] {
  const runs: Run[] = [];
  for (const character of text) {
    const isKanji = containsKanji(character);
    const last = runs.at(-1);
    if (last?.isKanji === isKanji) runs.push({ isKanji, text: runs.pop()?.text + character });
    else runs.push({ isKanji, text: character });
  }
  return runs;
}
