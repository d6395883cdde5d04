import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const AudioFocusState = enumeration('AudioFocusState', ['held', 'ducked', 'lost']);
export type AudioFocusState = OneOf<typeof AudioFocusState>;

export const SfxName = enumeration('SfxName', ['correct', 'wrong', 'streak', 'collect', 'unlock']);
export type SfxName = OneOf<typeof SfxName>;

export const HapticCue = enumeration('HapticCue', ['selection', 'light', 'medium', 'heavy']);
export type HapticCue = OneOf<typeof HapticCue>;
