/*
 * Draws how the score moved against the attempt before and lets the learner unfold the text of
 * that attempt. The caller supplies the difference and the old text; the sign of the difference
 * picks the chip, while the fold is local state that starts closed.
 */
import { useState } from 'react';

import { Pill } from '../../../core/design/components/badges';
import { Card } from '../../../core/design/components/card';
import { SlideReveal } from '../../../core/design/components/slide-reveal';
import {
  trendingDownIcon,
  trendingFlatIcon,
  trendingUpIcon,
} from '../../../core/design/icons/catalogue';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import { FoldButton } from './fold-button';

import styles from './editor.module.css';

/** Better or worse than the attempt before, which can be read again. */
export function AttemptComparisonCard({
  delta,
  previous,
}: {
  /** In points. */
  delta: number;
  /**
   * Null or nothing but blanks leaves out the button and the fold; the chip shows all the same.
   */
  previous: string | null;
}) {
  const t = useText();
  const [isExpanded, expand] = useState(false);
  return (
    <Card>
      <div className={styles.attempt}>
        <h3>{t('Against your previous attempt', 'Dibanding percobaan sebelumnya')}</h3>
        <ScoreDeltaChip delta={delta} />
      </div>
      {previous?.trim() && (
        <>
          <FoldButton
            isOpen={isExpanded}
            aria-expanded={isExpanded}
            onTap={() => expand(!isExpanded)}
          >
            {t('See last attempt', 'Lihat percobaan sebelumnya')}
          </FoldButton>
          <SlideReveal>
            {isExpanded && (
              <p lang="ja" className={styles.previous}>
                {previous}
              </p>
            )}
          </SlideReveal>
        </>
      )}
    </Card>
  );
}

function ScoreDeltaChip({ delta }: { delta: number }) {
  const t = useText();
  // The wording tells the direction, so the number goes without its sign: -7 becomes 7 beside
  // Down.
  const points = Math.abs(delta);
  if (delta > 0) {
    return (
      <Pill tone="ok" icon={trendingUpIcon}>
        {t(`Up ${counted(points, 'point')}`, `Naik ${points} poin`)}
      </Pill>
    );
  }
  if (delta < 0) {
    return (
      <Pill tone="warn" icon={trendingDownIcon}>
        {t(`Down ${counted(points, 'point')}`, `Turun ${points} poin`)}
      </Pill>
    );
  }
  // A difference of zero ends here. As scoreDeltaPoints rounds to whole points, 0.800 after 0.803
  // counts as the same score too: -0.3 points become 0.
  return (
    <Pill tone="muted" icon={trendingFlatIcon}>
      {t('Same score as last time', 'Skornya sama dengan percobaan sebelumnya')}
    </Pill>
  );
}
