import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { Note } from '../../../core/design/components/note';
import {
  boltIcon,
  militaryTechIcon,
  playArrowIcon,
  visibilityOffIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { rankTierById } from '../../../core/models/rank-ladder';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import { rankTierLabel } from '../../../core/text/rank-labels';
import type { CalibrationStatus } from '../data/calibration';
import { PlacementStamps } from './placement-stamps';

import styles from './placement.module.css';

const highestPlacement = rankTierLabel(rankTierById(13));

export function PlacementProgressView({
  status,
  isRankedOpen,
}: {
  status: CalibrationStatus;
  isRankedOpen: boolean;
}) {
  const t = useText();
  const { matchesPlayed: played, required } = status;
  const left = Math.min(Math.max(required - played, 0), required);
  return (
    <div className={styles.progress}>
      <p>
        {t(
          `Your first ${required} ranked matches set your starting tier.`,
          `Mainkan ${required} pertandingan ranked untuk menentukan tier awalmu.`,
        )}
      </p>
      <Card>
        <div className={styles.card}>
          <p className={styles.count}>
            <strong>
              {t(`${played} of ${required} matches`, `${played} dari ${required} pertandingan`)}
            </strong>
            {left > 0 && (
              <span>
                {t(`${counted(left, 'match', 'matches')} to go`, `Tersisa ${left} pertandingan`)}
              </span>
            )}
          </p>
          <PlacementStamps played={played} required={required} />
          <p className={styles.hidden}>
            <Icon of={visibilityOffIcon} size={18} />
            {t('Hidden during placement', 'Tersembunyi selama penempatan')}
          </p>
        </div>
      </Card>
      <Note icon={militaryTechIcon}>
        {t(
          `During placement matches, you can place no higher than ${highestPlacement.en}.`,
          `Selama pertandingan penempatan, tier tertinggimu dibatasi sampai ${highestPlacement.id}.`,
        )}
      </Note>
      <WayToMatches isRankedOpen={isRankedOpen} hasBegun={!status.notStarted && played > 0} />
    </div>
  );
}

function WayToMatches({ isRankedOpen, hasBegun }: { isRankedOpen: boolean; hasBegun: boolean }) {
  const t = useText();
  const router = useRouter();
  const goToVersus = () => router.go(to('/play/versus'));
  if (!isRankedOpen) {
    return (
      <>
        <p className={styles.locked}>
          {t('Ranked opens after 10 Quick Matches.', 'Ranked terbuka setelah 10 Tanding Cepat.')}
        </p>
        <Button look="line" wide icon={boltIcon} onTap={goToVersus}>
          {t('Go to Versus', 'Buka Versus')}
        </Button>
      </>
    );
  }
  return (
    <Button wide icon={playArrowIcon} onTap={goToVersus}>
      {hasBegun
        ? t('Continue placement', 'Lanjutkan penempatan')
        : t('Start placement', 'Mulai penempatan')}
    </Button>
  );
}
