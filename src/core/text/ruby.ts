import type { JlptLevel } from '../models/jlpt-level';
import type { AnnotationSurface, FuriganaPreference, ReadingSlot } from '../models/lesson';
import { containsKanji, hiraganaForm, isKanaOnly } from './kana';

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

/** A reading would give an answer away, and is no help in a passage for the advanced. */
export function shouldAnnotateReading({ slot, level, surface }: ReadingContext): boolean {
  if (slot === null || slot === 'answer') return false;
  return slot === 'isolated' || surface !== 'passage' || level === 'n5' || level === 'n4';
}

export const shouldShowFurigana = (
  context: ReadingContext,
  preference: FuriganaPreference,
): boolean => preference !== 'off' && shouldAnnotateReading(context);

export function rubySegmentsFor({
  segments,
  text,
  reading,
}: JapaneseSource): readonly RubySegment[] {
  if (segments?.length) return segments;
  if (!text) return [];
  const fits = isKanaOnly(reading) && reading !== text;
  return fits ? alignReading(text, reading ?? '') : [{ text }];
}

/** The reading is spoken also where furigana are hidden: it is the only way to hear the word right. */
export function japaneseSemanticsFor(
  segments: readonly RubySegment[],
  context: ReadingContext,
): SpokenText {
  const text = segments.map((segment) => segment.text).join('');
  const reading = segments.map((segment) => segment.reading || segment.text).join('');
  const isSpoken = shouldAnnotateReading(context) && reading !== text && isKanaOnly(reading);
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

function alignedRuns(runs: readonly Run[], reading: string): readonly RubySegment[] | null {
  const spoken = hiraganaForm(reading);
  const segments: RubySegment[] = [];
  let at = 0;
  for (const [index, run] of runs.entries()) {
    const next = runs[index + 1];
    if (run.isKanji) {
      const end = next
        ? spoken.indexOf(hiraganaForm(next.text), at + run.text.length)
        : reading.length;
      if (end <= at) return null;
      segments.push({ text: run.text, reading: reading.slice(at, end) });
      at = end;
    } else {
      const found = spoken.indexOf(hiraganaForm(run.text), at);
      if (found < 0 || (found > at && index > 0)) return null;
      segments.push(...plainSegments(run.text));
      at = found + run.text.length;
    }
  }
  return at === reading.length ? segments : null;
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
