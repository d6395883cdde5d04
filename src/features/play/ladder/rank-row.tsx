import { Card } from '../../../core/design/components/card';
import { knownRankTier } from '../../../core/models/rank-ladder';
import { useText } from '../../../core/text/language';
import { rankTierLabel } from '../../../core/text/rank-labels';
import type { LeaderboardEntry } from '../data/leaderboard';

import styles from './leaderboard.module.css';

/** One of the best three. The names grow towards the top, as on the ranking sheets of sumo. */
export function LeaderboardPodiumCard({
  entry,
  place,
}: {
  entry: LeaderboardEntry;
  place: number;
}) {
  const t = useText();
  const { rank, displayName, tierId, rating, isMe } = entry;
  const tier = knownRankTier(tierId);
  return (
    <Card paper={place === 1} look="raised" edge={isMe ? 'accent' : undefined}>
      <div className={styles.podium} data-place={place} data-mine={isMe}>
        <span className={styles.rank}>{rank}</span>
        <span className={styles.who}>
          <strong>{displayName}</strong>
          {tier && <span>{t(rankTierLabel(tier))}</span>}
        </span>
        <strong className={styles.rating}>{rating}</strong>
      </div>
    </Card>
  );
}

export function LeaderboardRow({ entry }: { entry: LeaderboardEntry }) {
  const t = useText();
  const { rank, displayName, rating, isMe, isUnranked } = entry;
  return (
    <div className={styles.row} data-mine={isMe}>
      <span className={styles.rank}>{isUnranked ? null : rank}</span>
      <span className={styles.who}>{displayName}</span>
      {isUnranked ? (
        <span className={styles.unranked}>{t('Unranked', 'Belum berperingkat')}</span>
      ) : (
        <span className={styles.rating}>{rating}</span>
      )}
    </div>
  );
}
