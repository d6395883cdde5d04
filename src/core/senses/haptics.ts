import type { HapticCue } from '../models/senses';
import { preferences } from '../preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../preferences/preferences';
import type { Duration } from '../records/time';
import { provider } from '../state/provider';

/** How long the device trembles: the heavier the cue, the longer. */
const pulses: Readonly<Record<HapticCue, Duration>> = {
  selection: 8,
  light: 12,
  medium: 24,
  heavy: 40,
};

/** Lets the learner feel an answer, unless they have switched that off. */
export const hapticsProvider = provider('haptics', (ref) => (cue: HapticCue): void => {
  const isEnabled = preferenceValueOf(ref.read(preferencesProvider), preferences.hapticsEnabled);
  if (isEnabled) navigator.vibrate?.(pulses[cue]);
});
