import type { StrokeData } from '../design/painters/glyph';
import { whenOnline } from '../platform/online';
import { family } from '../state/provider';
import { useWatch } from '../state/react';
import { StrokeDataMissing, strokeSourceProvider } from './stroke-source';

const unknown: StrokeData = { outlines: [], medians: [] };

const strokesOf = family<string, StrokeData | null>('strokesOf', (ref, character) => {
  const load = async () => {
    const strokes = await ref.read(strokeSourceProvider).load(character);
    ref.set(strokes instanceof StrokeDataMissing ? unknown : strokes);
  };
  whenOnline(ref, () => void load());
  void load();
  return null;
});

/** How a character is written. Null until it is there; no strokes at all where nobody knows them. */
export const useStrokes = (character: string): StrokeData | null => useWatch(strokesOf(character));
