import styles from './answers.module.css';

/** The answer that was expected. */
export function AnswerRevealBlock({ caption, text }: { caption?: string; text: string }) {
  return (
    <div className={styles.reveal}>
      {caption && <p className={styles.revealCaption}>{caption}</p>}
      <p lang="ja" className={styles.revealText}>
        {text}
      </p>
    </div>
  );
}
