import type { StrokeData } from '../../../core/design/painters/glyph';
import { whenIdle } from '../../../core/platform/when-idle';
import { anything, initial, int, same, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { DrawLevel } from '../data/draw-records';
import { dedupePoints, type Curve } from './curve';
import { ExpectedStroke } from './expected-stroke';
import { matchStroke, type Strictness } from './match-stroke';

type StrokeVerdict = 'accepted' | 'refused' | 'backwards' | 'ignored';

/** How a character is getting on. Its strokes have to come in their order. */
export class StrokeProgress extends record('StrokeProgress', {
  character: text,
  strokes: same(anything<readonly ExpectedStroke[]>()),
  level: DrawLevel,
  /** Of the stroke that is expected next. */
  currentIndex: initial(int, 0),
  /** Strokes that were refused or drawn backwards: in all, at the current one, and at the first. */
  mistakes: initial(int, 0),
  currentMisses: initial(int, 0),
  openingMisses: initial(int, 0),
}) {
  get isComplete(): boolean {
    return this.currentIndex >= this.strokes.length;
  }

  get needsHint(): boolean {
    return !this.isComplete && this.currentMisses >= (this.level === 'blind' ? 6 : 3);
  }
}

export const beginCharacter = (
  character: string,
  { medians }: StrokeData,
  level: DrawLevel,
): StrokeProgress =>
  new StrokeProgress({
    character,
    strokes: medians.map((median, index) => new ExpectedStroke(index, median)),
    level,
  });

/**
 * Works out ahead what the verdicts need, a stroke at a time. The first judgement takes ten times as long
 * as the others, so it is not left to the learner.
 */
export async function prepareVerdicts(
  { strokes, level }: StrokeProgress,
  isNeeded: () => boolean,
): Promise<void> {
  for (const { median, index } of strokes) {
    await whenIdle();
    if (!isNeeded()) return;
    matchStroke(median, strokes, index, strictnessOf(level));
  }
}

/** With it, the learner traces rather than remembers. */
export const showsOutline = (level: DrawLevel): boolean =>
  level === 'preview' || level === 'assisted';

const leniencies: Readonly<Record<DrawLevel, number>> = {
  preview: 1.5,
  assisted: 1.4,
  guided: 1.2,
  recall: 1,
  blind: 0.9,
};

const strictnessOf = (level: DrawLevel): Strictness => ({
  leniency: leniencies[level],
  outlineVisible: showsOutline(level),
});

/** Judges one stroke. A mere dot, or one stroke too many, changes nothing. */
export function gradeStroke(
  progress: StrokeProgress,
  drawn: Curve,
): readonly [StrokeProgress, StrokeVerdict] {
  const { strokes, level, currentIndex } = progress;
  if (progress.isComplete || dedupePoints(drawn).length < 2) return [progress, 'ignored'];
  const match = matchStroke(drawn, strokes, currentIndex, strictnessOf(level));
  if (match.isMatch) {
    return [progress.copy({ currentIndex: currentIndex + 1, currentMisses: 0 }), 'accepted'];
  }
  const missed = progress.copy({
    mistakes: progress.mistakes + 1,
    currentMisses: progress.currentMisses + 1,
    openingMisses: progress.openingMisses + (currentIndex === 0 ? 1 : 0),
  });
  return [missed, match.isStrokeBackwards ? 'backwards' : 'refused'];
}
