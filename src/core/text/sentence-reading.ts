import { rubySegmentsFor, type RubySegment } from './ruby';

const marks = /([^\p{L}\p{M}ー々]+)/u;

/**
 * The reading of a whole sentence has its marks and digits in the same places, so each piece between
 * them is aligned by itself. Null where the two do not go together.
 */
export function sentenceSegments(text: string, reading: string): readonly RubySegment[] | null {
  const [pieces, readings] = [text.split(marks), reading.split(marks)];
  const isSame = (piece: string, at: number) => at % 2 === 0 || piece === readings[at];
  if (pieces.length !== readings.length || !pieces.every(isSame)) return null;
  return pieces.flatMap((piece, at) =>
    at % 2 === 0
      ? rubySegmentsFor({ text: piece, reading: readings[at] ?? null })
      : [{ text: piece }],
  );
}
