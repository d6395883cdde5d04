import { useId } from 'react';

import styles from './shapes.module.css';

export interface Place {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Dims the box around it, except for the place that is being explained. */
export function SpotlightPainter({ target }: { target: Place | null }) {
  const id = useId();
  return (
    <svg className={styles.cover} aria-hidden="true">
      <mask id={id}>
        <rect width="100%" height="100%" fill="#fff" />
        {target && <rect {...target} rx="10" fill="#000" />}
      </mask>
      <rect className={styles.scrim} width="100%" height="100%" mask={`url(#${id})`} />
    </svg>
  );
}
