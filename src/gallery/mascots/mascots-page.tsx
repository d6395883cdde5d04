import { useState } from 'react';

import { MascotView } from '../../core/mascot/mascot-view';
import { MascotCharacter, MascotState } from '../../core/models/mascot';
import { Faces } from './faces';
import { Picture } from './picture';
import { Stage } from './stage';
import { Together } from './together';

import styles from './mascots.module.css';

/** Whatever a character can show: alive, in each state, in each face, and beside the others. */
export function MascotsPage() {
  const [character, choose] = useState<MascotCharacter>('karasu');
  return (
    <main className={styles.page}>
      <h1>Mascots</h1>
      <nav className={styles.choices}>
        {MascotCharacter.members.map((name) => (
          <button key={name} aria-pressed={name === character} onClick={() => choose(name)}>
            <MascotView character={name} state="ambientIdle" size="lg" />
            {name}
          </button>
        ))}
      </nav>
      <Stage key={character} character={character} />
      <h2>Sizes</h2>
      <div className={styles.row}>
        {[24, 32, 40, 48, 80, 120, 240].map((size) => (
          <Picture key={size} name={`${size}`}>
            <MascotView character={character} state="winCorrect" size={size} />
          </Picture>
        ))}
      </div>
      <h2>States</h2>
      <div className={styles.row}>
        {MascotState.members.map((state) => (
          <Picture key={state} name={MascotState.wire[state]}>
            <MascotView character={character} state={state} size="lg" />
          </Picture>
        ))}
      </div>
      <Faces character={character} />
      <Together />
    </main>
  );
}
