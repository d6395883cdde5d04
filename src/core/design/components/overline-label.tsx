import styles from './overline-label.module.css';

/** The quietest kind of title: small capitals, a Japanese word where there is one, and a hairline. */
export function OverlineLabel({ text, glyph }: { text: string; glyph?: string }) {
  return (
    <h2 className={styles.label}>
      {text}
      {glyph && (
        <span lang="ja" aria-hidden="true">
          {glyph}
        </span>
      )}
    </h2>
  );
}
