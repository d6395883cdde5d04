import { useMemo } from 'react';

import { MascotCharacter } from '../models/mascot';
import { preferences } from '../preferences/definitions';
import { usePreference } from '../preferences/preferences';
import { MascotAnimator } from './animator';

/** Who accompanies this learner. */
const useCompanion = (): MascotCharacter =>
  MascotCharacter.fromWire(usePreference(preferences.mascot)) ?? 'karasu';

/** A mascot of the screen's own, to let it react: the learner's companion, if not another. */
export function useMascotAnimator(character?: MascotCharacter): MascotAnimator {
  const companion = useCompanion();
  const who = character ?? companion;
  return useMemo(() => new MascotAnimator(who), [who]);
}
