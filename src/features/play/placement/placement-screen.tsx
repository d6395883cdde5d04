import { ForLearners } from '../../../core/account/for-learners';
import { ReadingView, useRefresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { IconButton } from '../../../core/design/components/button';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { militaryTechIcon, refreshIcon } from '../../../core/design/icons/catalogue';
import { knownRankTier } from '../../../core/models/rank-ladder';
import { to } from '../../../core/places';
import { useNotifier } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { calibrationProvider, type CalibrationStatus } from '../data/calibration';
import { playDashboardProvider } from '../data/play-dashboard';
import { PlacementProgressView } from './placement-progress-view';
import { PlacementResultView } from './placement-result-view';

/** The matches that give a learner their first tier. */
export function PlacementScreen() {
  const t = useText();
  const refresh = useRefresh(calibrationProvider, playDashboardProvider);
  const title = t('Placement matches', 'Pertandingan penempatan');
  return (
    <ForLearners
      icon={militaryTechIcon}
      watermark="位"
      title={title}
      invitation={t('Sign in to play', 'Masuk untuk bermain')}
    >
      <PullToRefresh onRefresh={refresh}>
        <PageFrame>
          <BackLink fallback={to('/play')} />
          <PageHeader
            title={title}
            trailing={
              <IconButton
                icon={refreshIcon}
                label={t('Refresh placement status', 'Segarkan status penempatan')}
                onTap={() => void refresh()}
              />
            }
          />
          <ReadingView
            of={calibrationProvider}
            skeleton={<PlacementSkeleton />}
            failedTitle={notLoaded}
          >
            {(status) => <PlacementBody status={status} />}
          </ReadingView>
        </PageFrame>
      </PullToRefresh>
    </ForLearners>
  );
}

const notLoaded = both(
  "Couldn't load your placement status",
  'Status pertandingan penempatan belum bisa dimuat',
);

function PlacementBody({ status }: { status: CalibrationStatus }) {
  const [{ known }] = useNotifier(playDashboardProvider);
  const tier = knownRankTier(status.revealedTierId);
  if (tier) return <PlacementResultView tier={tier} required={status.required} />;
  return (
    <PlacementProgressView status={status} isRankedOpen={known?.value.rankedUnlocked ?? true} />
  );
}

const PlacementSkeleton = () => (
  <SkeletonShimmer>
    <SkeletonBlock height={24} radius={8} />
    <SkeletonBlock height={220} radius={16} />
  </SkeletonShimmer>
);
