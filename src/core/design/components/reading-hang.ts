import { hasRuby } from '../../text/line-groups';
import type { RubySegment } from '../../text/ruby';

/** How far a reading stands over its neighbours, in characters of the text. */
export interface ReadingHang {
  readonly before: number;
  readonly after: number;
}

/** Readings from both sides still leave a gap over a single kana. */
const most = 0.45;
/** A character of a reading, beside one of the text. */
const readingSize = 0.55;

/** A long reading hangs over neighbouring kana, so that it tears no hole into the line. */
export function readingHang(
  segment: RubySegment,
  before: RubySegment | undefined,
  after: RubySegment | undefined,
): ReadingHang {
  const excess = (segment.reading ?? '').length * readingSize - segment.text.length;
  const canBefore = isPlainKana(before, /[ぁ-ヿ]$/);
  const canAfter = isPlainKana(after, /^[ぁ-ヿ]/);
  if (excess <= 0 || !(canBefore || canAfter)) return { before: 0, after: 0 };
  const share = Math.min(canBefore && canAfter ? excess / 2 : excess, most);
  return { before: canBefore ? share : 0, after: canAfter ? share : 0 };
}

const isPlainKana = (segment: RubySegment | undefined, edge: RegExp): boolean =>
  !!segment && !hasRuby(segment) && edge.test(segment.text);
