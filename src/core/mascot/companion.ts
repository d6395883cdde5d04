import { useMemo } from 'react';

import { MascotCharacter } from '../models/mascot';
import { preferences } from '../preferences/definitions';
import { usePreference } from '../preferences/preferences';
import { MascotAnimator } from './animator';

/** Who accompanies this learner. */
export const useCompanion = (): MascotCharacter =>
  MascotCharacter.fromWire(usePreference(preferences.mascot)) ?? 'karasu';

/** A mascot of the screen's own, to let it react. */
export const useMascotAnimator = (character: MascotCharacter = 'karasu'): MascotAnimator =>
  useMemo(() => new MascotAnimator(character), [character]);
