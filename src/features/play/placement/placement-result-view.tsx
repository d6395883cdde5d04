import { ConfettiBurst } from '../../../core/design/celebrations/confetti-burst';
import { Button } from '../../../core/design/components/button';
import { leaderboardIcon, militaryTechIcon } from '../../../core/design/icons/catalogue';
import type { RankTier } from '../../../core/models/rank-ladder';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import { rankTierLabel } from '../../../core/text/rank-labels';
import { TierMark } from '../ladder/tier-mark';
import { PlacementStamps } from './placement-stamps';

import styles from './placement.module.css';

/** All are played: the tier is told for the first time. */
export function PlacementResultView({ tier, required }: { tier: RankTier; required: number }) {
  const t = useText();
  const router = useRouter();
  const label = rankTierLabel(tier);
  return (
    <div className={styles.result}>
      <TierMark tier={tier} />
      <h2>{t(label)}</h2>
      <p>{t(`Placed in ${label.en}`, `Kamu masuk ${label.id}`)}</p>
      <PlacementStamps played={required} required={required} />
      <Button wide icon={militaryTechIcon} onTap={() => router.go(to('/play/versus'))}>
        {t('Go to Ranked', 'Buka Ranked')}
      </Button>
      <Button
        wide
        look="line"
        icon={leaderboardIcon}
        onTap={() => void router.push(to('/play/leaderboard'))}
      >
        {t('See leaderboard', 'Lihat papan peringkat')}
      </Button>
      <div className={styles.confetti}>
        <ConfettiBurst active count={24} />
      </div>
    </div>
  );
}
