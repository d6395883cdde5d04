/*
 * Shows one character twice, on a light and a dark ground, with a slider for the size and a button
 * for each state. Both views take their size from one value. Each has its own animator, and a
 * press on a state button replays that state on both.
 */
import { useState } from 'react';

import { ThemeScope } from '../../core/design/theme/theme-scope';
import { buildThemeTokens } from '../../core/design/theme/tokens';
import { replayMascotState, type MascotAnimator } from '../../core/mascot/animator';
import { useMascotAnimator } from '../../core/mascot/companion';
import { MascotView } from '../../core/mascot/mascot-view';
import { MascotState, type MascotCharacter } from '../../core/models/mascot';
import { defaultPalette } from '../../core/models/palettes';

import styles from './mascots.module.css';

/**
 * Built once, when the module loads. The order counts: index 0 is light and index 1 dark, matched
 * by position with the actors in Stage.
 */
const grounds = (['light', 'dark'] as const).map((mode) => buildThemeTokens(defaultPalette, mode));

/** Plays a state again at each press, by day and by night. */
export function Stage({ character }: { character: MascotCharacter }) {
  const [size, resize] = useState(240);
  const day = useMascotAnimator(character);
  const night = useMascotAnimator(character);
  // Each position picks its ground, so a third actor would need a third entry in grounds; the !
  // there hides a missing one from the type checker.
  const actors: readonly MascotAnimator[] = [day, night];
  return (
    <>
      <h2>Alive</h2>
      <div className={styles.stage}>
        {actors.map((animator, index) => (
          <ThemeScope key={index} tokens={grounds[index]!} className={styles.ground!}>
            <MascotView animator={animator} size={size} />
          </ThemeScope>
        ))}
      </div>
      <label>
        {size} px{' '}
        <input
          type="range"
          min={24}
          max={240}
          value={size}
          onChange={(event) => resize(event.target.valueAsNumber)}
        />
      </label>
      <div className={styles.states}>
        {MascotState.members.map((state) => (
          <button
            key={state}
            onClick={() => {
              for (const animator of actors) replayMascotState(animator, state);
            }}
          >
            {MascotState.wire[state]}
          </button>
        ))}
      </div>
    </>
  );
}
