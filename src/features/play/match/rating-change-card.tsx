import { Card } from '../../../core/design/components/card';
import { CountUpNumber } from '../../../core/design/components/numbers';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { trendingDownIcon, trendingUpIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { knownRankTier, type RankTier } from '../../../core/models/rank-ladder';
import { useText } from '../../../core/text/language';
import { rankTierLabel } from '../../../core/text/rank-labels';
import type { MmrChange } from '../live/wire';

import styles from './match.module.css';

/** What a ranked match did to the learner's rating, and how far the next tier is. */
export function RatingChangeCard({ change }: { change: MmrChange }) {
  const t = useText();
  const { oldMmr, newMmr, delta, calibrating, newTier } = change;
  const isUp = delta >= 0;
  const tier = calibrating ? null : knownRankTier(newTier);
  return (
    <Card>
      <div className={styles.rating}>
        <p data-up={isUp}>
          <Icon of={isUp ? trendingUpIcon : trendingDownIcon} size={24} />
          <CountUpNumber isRating start={oldMmr} value={newMmr} />
          <strong>{isUp ? `+${delta}` : delta}</strong>
        </p>
        {calibrating && (
          <p className={styles.small}>
            {t(
              'Your tier shows after your 7 placement matches.',
              'Tier-mu muncul setelah 7 pertandingan penempatan.',
            )}
          </p>
        )}
        {tier && <TierProgress tier={tier} rating={newMmr} />}
      </div>
    </Card>
  );
}

function TierProgress({ tier, rating }: { tier: RankTier; rating: number }) {
  const t = useText();
  const { minRating, maxRating } = tier;
  const isOpen = minRating === null || maxRating === null;
  return (
    <>
      <p className={styles.tier}>{t(rankTierLabel(tier))}</p>
      {!isOpen && (
        <ProgressBar
          tone="spark"
          value={(rating - minRating) / (maxRating - minRating)}
          label={t('To the next tier', 'Menuju tier berikutnya')}
        />
      )}
    </>
  );
}
