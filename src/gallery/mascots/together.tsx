import { MascotView } from '../../core/mascot/mascot-view';
import { MascotCharacter, type MascotState } from '../../core/models/mascot';

import styles from './mascots.module.css';

const states: readonly MascotState[] = [
  'ambientIdle',
  'greetMorning',
  'teachPoint',
  'winCorrect',
  'loseFail',
  'effortThinking',
  'vsDemotion',
];

/** All characters in the same states, as large as on a page and as small as in a row. */
export const Together = () => (
  <>
    <h2>Together</h2>
    {[120, 40].map((size) => (
      <div key={size} className={styles.sheet}>
        {states.flatMap((state) =>
          MascotCharacter.members.map((character) => (
            <MascotView key={`${character} ${state}`} {...{ character, state, size }} />
          )),
        )}
      </div>
    ))}
  </>
);
