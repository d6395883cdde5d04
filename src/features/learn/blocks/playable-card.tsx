import type { ReactNode } from 'react';

import styles from './exercise.module.css';

/** A card that is one button, and over its right end another one that plays it: buttons hold no buttons. */
export const PlayableCard = ({ play, children }: { play: ReactNode; children: ReactNode }) => (
  <div className={styles.playable}>
    {children}
    <div className={styles.play}>{play}</div>
  </div>
);
