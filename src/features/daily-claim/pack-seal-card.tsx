/*
 * Draws the envelope with a seal whose glyph, tone and filling tell how the day stands. It keeps
 * no state: the caller picks the glyph and says whether the envelope waits or is being opened.
 */
import { classes } from '../../core/design/components/classes';
import { KumikoBand } from '../../core/design/components/kumiko-band';
import { Seal } from '../../core/design/components/seal';
import { PennantPainter } from '../../core/design/painters/pennant-painter';
import { useText } from '../../core/text/language';

import styles from './pack-seal-card.module.css';

/** The envelope of the day. It breathes while it waits to be opened. */
export function PackSealCard({
  glyph,
  waits,
  isOpening,
}: {
  /**
   * It is also the key of the stamp, so a new glyph mounts a new element instead of changing the
   * old one. '全' takes the "ok" tone and only '封' is filled; other glyphs are vermilion and
   * unfilled.
   */
  glyph: string;
  waits: boolean;
  isOpening: boolean;
}) {
  const t = useText();
  return (
    <figure
      aria-label={t('Daily claim', 'Klaim harian')}
      className={classes(styles.envelope, waits && styles.waiting)}
    >
      <div className={styles.waves}>
        <KumikoBand pattern="seigaiha" weight="hair" height={28} />
      </div>
      <PennantPainter fill="var(--accentSoft)" outline="var(--accentLine)" />
      <span className={classes(styles.seal, isOpening && styles.opening)}>
        <span key={glyph} className={styles.stamp}>
          <Seal
            glyph={glyph}
            size="large"
            tone={glyph === '全' ? 'ok' : 'vermilion'}
            filled={glyph === '封'}
            tilt={-0.06}
          />
        </span>
      </span>
    </figure>
  );
}
