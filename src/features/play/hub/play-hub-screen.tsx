import { ReadingView, useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { sportsEsportsIcon } from '../../../core/design/icons/catalogue';
import { both, useText } from '../../../core/text/language';
import { TourAnchor } from '../../../core/tours/tour-anchor';
import { TourLauncher } from '../../../core/tours/tour-launcher';
import { playDashboardProvider, type PlayDashboard } from '../data/play-dashboard';
import {
  ActiveTournaments,
  FriendsAtPlay,
  PlayNavigationList,
  RecentMatches,
  TopOfTheLeaderboard,
} from './play-hub-sections';
import { PlayRankCard } from './play-rank-card';

import styles from './play-hub.module.css';

/** Where the learner stands among the others, and every way to play. */
export function PlayHubScreen() {
  const t = useText();
  const refresh = useRefresh(playDashboardProvider);
  useKeptFresh(playDashboardProvider); // a match has perhaps been played meanwhile
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <TourAnchor id="play.header">
          <PageHeader
            icon={sportsEsportsIcon}
            title={t('Play hub', 'Pusat Play')}
            caption="遊"
            subtitle={t(
              'Answer Japanese questions head to head against other players or a bot.',
              'Tanding soal bahasa Jepang melawan pemain lain atau bot.',
            )}
          />
        </TourAnchor>
        <ReadingView of={playDashboardProvider} skeleton={<HubSkeleton />} failedTitle={notLoaded}>
          {(dashboard) => <PlayHubContent dashboard={dashboard} />}
        </ReadingView>
      </PageFrame>
    </PullToRefresh>
  );
}

const notLoaded = both(
  "The Play hub didn't load. Reload the page",
  'Pusat Play gagal dimuat. Muat ulang halaman',
);

const PlayHubContent = ({ dashboard }: { dashboard: PlayDashboard }) => (
  <div className={styles.hub}>
    <TourLauncher tour="play" />
    <TourAnchor id="play.rank">
      <PlayRankCard dashboard={dashboard} />
    </TourAnchor>
    <PlayNavigationList />
    <ActiveTournaments tournaments={dashboard.activeTournaments} />
    <RecentMatches matches={dashboard.recentMatches} />
    <FriendsAtPlay friends={dashboard.friends} />
    <TopOfTheLeaderboard entry={dashboard.globalTop} />
  </div>
);

const HubSkeleton = () => (
  <SkeletonShimmer>
    <div className={styles.hub}>
      <SkeletonBlock height={120} radius={16} />
      <SkeletonBlock height={272} radius={16} />
    </div>
  </SkeletonShimmer>
);
