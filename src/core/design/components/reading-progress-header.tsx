import { arrowBackIcon, tocIcon } from '../icons/catalogue';
import { useSwapped } from '../motion/swapped';
import { IconButton } from './button';
import { SpokenProgress } from './spoken-progress';

import styles from './reading-progress-header.module.css';

/** Stays above a long text: where the reader is in it, and the ways back and to its contents. */
export function ReadingProgressHeader({
  title,
  progress,
  progressLabel,
  onContents,
  contentsLabel,
  onBack,
  backLabel,
}: {
  title: string;
  /** The share that is read, from 0 to 1. */
  progress: number;
  progressLabel: string;
  onContents: () => void;
  contentsLabel: string;
  /** Without it there is no way back. */
  onBack?: () => void;
  backLabel: string;
}) {
  const share = Math.min(Math.max(progress, 0), 1);
  return (
    <header className={styles.header}>
      <div className={styles.row}>
        {onBack && <IconButton icon={arrowBackIcon} label={backLabel} onTap={onBack} />}
        <Title text={title} />
        <IconButton icon={tocIcon} label={contentsLabel} onTap={onContents} />
      </div>
      <div className={styles.track}>
        <SpokenProgress label={progressLabel} share={share} />
        <span style={{ scale: `${share} 1` }} />
      </div>
    </header>
  );
}

/** A new title fades in over the old one. */
function Title({ text }: { text: string }) {
  const { current, previous } = useSwapped(text);
  return (
    <div className={styles.title}>
      {previous && (
        <p key={`${previous}<${current}`} className={styles.leaving} aria-hidden="true">
          {previous}
        </p>
      )}
      <p key={current} className={previous && styles.arriving}>
        {current}
      </p>
    </div>
  );
}
