import { SurfaceCard } from '../../core/design/components/card';
import { KumikoBand } from '../../core/design/components/kumiko-band';
import { StatTile } from '../../core/design/components/stat-tile';
import { useText } from '../../core/text/language';
import type { GrammarSummary } from './grammar-points';

import styles from './grammar-summary-card.module.css';

/** What a review is, and what waits: one figure large, the others small below it. */
export function GrammarSummaryCard({
  summary: { due, learning, total, newRemaining },
}: {
  summary: GrammarSummary;
}) {
  const t = useText();
  const figures = [
    { label: t('New today', 'Baru hari ini'), value: newRemaining },
    { label: t('Learning', 'Sedang dipelajari'), value: learning },
    { label: t('In your deck', 'Di dekmu'), value: total },
  ];
  return (
    <SurfaceCard radius={24}>
      <SentenceWithBlank />
      <StatTile
        label={t('Due now', 'Jatuh tempo')}
        value={due}
        tone={due > 0 ? 'accent' : 'muted'}
        size="large"
        align="center"
        countUp
      />
      <div className={styles.figures}>
        {figures.map((figure) => (
          <StatTile
            key={figure.label}
            {...figure}
            tone={figure.value > 0 ? 'ink' : 'muted'}
            size="small"
            align="center"
          />
        ))}
      </div>
      <div className={styles.band}>
        <KumikoBand height={18} />
      </div>
    </SurfaceCard>
  );
}

const SentenceWithBlank = () => (
  <p lang="ja" aria-hidden="true" className={styles.sentence}>
    これ
    <span className={styles.blank} />
    本です。
  </p>
);
