import { scoreBandFor } from '../design/components/score';
import type { ScoreBand } from '../models/design';
import type { Duration } from '../records/time';
import { both, type Both } from '../text/language';

export type SessionCountUnit = 'question' | 'word' | 'item';

const bands: Readonly<Record<ScoreBand, Both>> = {
  excellent: both('Almost all correct', 'Hampir semua benar'),
  good: both('Most answers correct', 'Sebagian besar benar'),
  fair: both('At least half correct', 'Setidaknya separuh benar'),
  poor: both('Fewer than half correct', 'Kurang dari separuh yang benar'),
};
const allRight = both('All correct', 'Semua benar');

/** A score of 100 percent may be rounded: go by the answers where they were counted. */
export function scoreLabel(
  percent: number,
  counts?: { readonly correct: number; readonly total: number } | null,
): Both {
  const isAllRight = percent === 100 && counts?.correct === counts?.total;
  return isAllRight ? allRight : bands[scoreBandFor(percent)];
}

const units: Readonly<Record<SessionCountUnit, Both>> = {
  question: both('questions correct', 'soal benar'),
  word: both('words correct', 'kata benar'),
  item: both('correct', 'benar'),
};
export const countLineText = (unit: SessionCountUnit, correct: number, total: number): Both =>
  both(`${correct} of ${total} ${units[unit].en}`, `${correct} dari ${total} ${units[unit].id}`);

export function elapsedText(elapsed: Duration): Both {
  const seconds = Math.floor(elapsed / 1000);
  const minutes = Math.floor(seconds / 60);
  const rest = seconds % 60;
  return minutes > 0
    ? both(`${minutes} min ${rest} sec`, `${minutes} mnt ${rest} dtk`)
    : both(`${rest} sec`, `${rest} dtk`);
}
