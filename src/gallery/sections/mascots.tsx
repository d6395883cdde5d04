import { useState } from 'react';

import { MascotView } from '../../core/mascot/mascot-view';
import { MascotCharacter, MascotState } from '../../core/models/mascot';
import { Example } from '../example';

import styles from './mascots.module.css';

/** Every character in every pose. */
export function Mascots() {
  const [character, choose] = useState<MascotCharacter>('karasu');
  return (
    <>
      <label>
        character{' '}
        <select
          value={character}
          onChange={(event) => choose(MascotCharacter.fromWire(event.target.value) ?? 'karasu')}
        >
          {MascotCharacter.members.map((name) => (
            <option key={name}>{name}</option>
          ))}
        </select>
      </label>
      <Example name="Sizes" use="From the edge of a line to a page of its own." row>
        {[24, 32, 40, 48, 80, 120, 240].map((size) => (
          <MascotView key={size} character={character} state="ambientIdle" size={size} />
        ))}
      </Example>
      <Example name="MascotView" use="Every state at rest." row>
        {MascotState.members.map((state) => (
          <figure key={state} className={styles.pose}>
            <MascotView character={character} state={state} size="lg" />
            <figcaption>{MascotState.wire[state]}</figcaption>
          </figure>
        ))}
      </Example>
    </>
  );
}
