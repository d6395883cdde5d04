import styles from './shapes.module.css';

/** A flag that hangs from the upper edge of the box around it, as wide as that. */
export const PennantPainter = ({ fill, outline }: { fill: string; outline: string }) => (
  <svg
    className={styles.cover}
    viewBox="0 0 100 100"
    preserveAspectRatio="none"
    fill={fill}
    stroke={outline}
    strokeWidth="1.5"
    aria-hidden="true"
  >
    <path d="M0 0L50 42L100 0" vectorEffect="non-scaling-stroke" />
  </svg>
);
