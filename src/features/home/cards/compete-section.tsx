import { BannerSection, NorenBanner } from '../../../core/design/components/noren-banner';
import { groupsIcon, trophyIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { rankTierForRating } from '../../../core/models/rank-ladder';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { both, useText, type Both } from '../../../core/text/language';
import { rankTierLabel } from '../../../core/text/rank-labels';
import type { HomeMmr, HomeSummary } from '../data/home-summary';
import { HomeLinkCard } from './link-card';

import styles from './compete-section.module.css';

export function HomeCompeteSection({ summary: { play, social } }: { summary: HomeSummary }) {
  const t = useText();
  const router = useRouter();
  const friends = social?.friendCount ?? 0;
  return (
    <BannerSection banner={<NorenBanner tone="spark" title={t('Compete', 'Tanding')} />}>
      {play && (
        <HomeLinkCard
          tone="spark"
          icon={trophyIcon}
          title="VelunkoPlay"
          caption={
            <>
              {t(rankLineOf(play.mmr))}
              {friends > 0 && (
                <span className={styles.friends}>
                  <Icon of={groupsIcon} size={13} label={t('Friends', 'Teman')} />
                  {friends}
                </span>
              )}
            </>
          }
          onTap={() => router.go(to('/play'))}
        />
      )}
    </BannerSection>
  );
}

function rankLineOf(mmr: HomeMmr | null): Both {
  if (!mmr) return both('No rank yet', 'Belum punya peringkat');
  if (!mmr.calibrated) {
    return both('Placement matches in progress', 'Pertandingan penempatan sedang berjalan');
  }
  const { en, id } = rankTierLabel(rankTierForRating(mmr.rating));
  return both(`${en} · ${mmr.rating} MMR`, `${id} · ${mmr.rating} MMR`);
}
