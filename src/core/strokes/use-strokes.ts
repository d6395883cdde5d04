import type { StrokeData } from '../design/painters/glyph';
import { later } from '../state/async';
import { family } from '../state/provider';
import { useWatch } from '../state/react';
import { StrokeDataMissing, strokeSourceProvider } from './stroke-source';

const unknown: StrokeData = { outlines: [], medians: [] };

const strokesOf = family(
  'strokesOf',
  later(async (ref, character: string) => {
    const strokes = await ref.read(strokeSourceProvider).load(character);
    return strokes instanceof StrokeDataMissing ? unknown : strokes;
  }),
);

/** How a character is written. Null until it is there; no strokes at all where nobody knows them. */
export const useStrokes = (character: string): StrokeData | null =>
  useWatch(strokesOf(character)).value ?? null;
