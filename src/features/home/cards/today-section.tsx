import { Card } from '../../../core/design/components/card';
import { BannerSection, NorenBanner } from '../../../core/design/components/noren-banner';
import { doneAllIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { homeFlagsProvider } from '../data/home-flags';
import type { HomeSummary } from '../data/home-summary';
import { HomeTileGrid } from './tile-grid';
import { ClaimTile, GoalTile, ReviewsTile, StreakTile } from './today-tiles';

import styles from './today-section.module.css';

/** What today holds. */
export function HomeTodaySection({ summary }: { summary: HomeSummary }) {
  const t = useText();
  const { allCaughtUp, streakAtRisk } = useWatch(homeFlagsProvider);
  const { progress, reviews, dailyClaim } = summary;
  const packs = dailyClaim?.remaining ?? 0;
  if (!progress && !reviews && packs <= 0) return null;
  return (
    <BannerSection banner={<NorenBanner title={t('Today', 'Hari ini')} />}>
      {allCaughtUp ? (
        <CaughtUpCard />
      ) : (
        <HomeTileGrid>
          {progress && <GoalTile progress={progress} />}
          {reviews && <ReviewsTile reviews={reviews} />}
          {progress && <StreakTile progress={progress} isAtRisk={streakAtRisk} />}
          {packs > 0 && <ClaimTile packs={packs} />}
        </HomeTileGrid>
      )}
    </BannerSection>
  );
}

function CaughtUpCard() {
  const t = useText();
  const router = useRouter();
  return (
    <Card onTap={() => router.go(to('/reading'))}>
      <span className={styles.done}>
        <span className={styles.mark}>
          <Icon of={doneAllIcon} size={26} />
        </span>
        <span>
          <span className={styles.title}>{t("You're all caught up", 'Semua sudah beres')}</span>
          <span className={styles.text}>
            {t(
              "Goal met, reviews done, and today's words claimed.",
              'Target tercapai, review selesai, dan kata hari ini sudah diklaim.',
            )}
          </span>
          <span className={styles.next}>{t('Try reading practice', 'Coba latihan membaca')}</span>
        </span>
      </span>
    </Card>
  );
}
