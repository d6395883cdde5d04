import type { ReactNode } from 'react';

import { Card } from '../../../core/design/components/card';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { boltIcon, chevronRightIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { knownRankTier, rankTierForRating, type RankTier } from '../../../core/models/rank-ladder';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { both, useText, type Both } from '../../../core/text/language';
import { rankTierLabel } from '../../../core/text/rank-labels';
import type { PlayDashboard } from '../data/play-dashboard';
import { TierMark } from '../ladder/tier-mark';

import styles from './play-hub.module.css';

const placementMatches = 7;

/** Where the learner stands, and the way to a place of their own. */
export function PlayRankCard({ dashboard }: { dashboard: PlayDashboard }) {
  const t = useText();
  const router = useRouter();
  const { authenticated, rankedUnlocked, topRating, xpToday } = dashboard;
  const { title, caption, tier } = standingOf(dashboard);
  const isPlacing = authenticated && rankedUnlocked && !topRating?.calibrated;
  return (
    <Card paper onTap={isPlacing ? () => void router.push(to('/play/calibration')) : undefined}>
      <span className={styles.rank}>
        <span className={styles.standing}>
          {tier && <TierMark tier={tier} />}
          <span className={styles.names}>
            <strong>{t(title)}</strong>
            {caption && <span>{t(caption)}</span>}
          </span>
        </span>
        {isPlacing && topRating && (
          <ProgressBar
            value={topRating.calibrationMatchesPlayed / placementMatches}
            label={t('Placement matches', 'Pertandingan penempatan')}
          />
        )}
        {authenticated && xpToday !== null && <VersusXpRow xp={xpToday} />}
        {isPlacing && (
          <span className={styles.onward}>
            {t('Placement matches', 'Pertandingan penempatan')}
            <Icon of={chevronRightIcon} size={20} />
          </span>
        )}
      </span>
    </Card>
  );
}

interface Standing {
  readonly title: Both;
  readonly caption?: Both;
  readonly tier?: RankTier;
}

function standingOf({ authenticated, rankedUnlocked, topRating }: PlayDashboard): Standing {
  if (!authenticated) {
    return {
      title: both(
        'As a guest, you can only play bots',
        'Sebagai tamu, kamu hanya bisa melawan bot',
      ),
      caption: both('Sign in to play', 'Masuk untuk bermain'),
    };
  }
  if (!rankedUnlocked) {
    return {
      title: both('Unranked', 'Belum berperingkat'),
      caption: both(
        'Ranked opens after 10 Quick Matches.',
        'Ranked terbuka setelah 10 Tanding Cepat.',
      ),
    };
  }
  if (topRating?.calibrated) {
    const { rating, tierId } = topRating;
    const tier = knownRankTier(tierId) ?? rankTierForRating(rating);
    return {
      title: rankTierLabel(tier),
      caption: both(`${rating}`, `${rating}`),
      tier,
    };
  }
  const title = both('Placement', 'Penempatan');
  if (!topRating) return { title };
  const played = `${topRating.calibrationMatchesPlayed} / ${placementMatches}`;
  return {
    title,
    caption: both(`${played} placement matches`, `${played} pertandingan penempatan`),
  };
}

function VersusXpRow({ xp }: { xp: number }): ReactNode {
  const t = useText();
  return (
    <span className={styles.xp}>
      <Icon of={boltIcon} size={18} />
      <strong>{xp}</strong>
      <span>{t('Versus XP', 'XP Versus')}</span>
    </span>
  );
}
