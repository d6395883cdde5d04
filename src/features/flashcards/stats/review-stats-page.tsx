import { ForLearners } from '../../../core/account/for-learners';
import { ReadingView, useRefresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { monitoringIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { both, useText } from '../../../core/text/language';
import { MasteryPanel } from './mastery-panel';
import { retentionTitle, ReviewStatsSections } from './review-stats-sections';
import { StatsErrorLine, StatsSection } from './stats-pieces';
import { reviewStats, syllabusMastery } from './stats-repository';

import styles from './review-stats.module.css';

const title = both('Review statistics', 'Statistik review');

/** How the reviews are going. Only the server can tell, and only for an account. */
export function ReviewStatsPage() {
  const t = useText();
  const refresh = useRefresh(reviewStats, syllabusMastery);
  return (
    <ForLearners
      icon={monitoringIcon}
      watermark="記"
      title={t(title)}
      invitation={t(
        'Sign in to see your review statistics.',
        'Masuk dulu untuk melihat statistik review-mu.',
      )}
    >
      <PullToRefresh onRefresh={refresh}>
        <PageFrame width="wide">
          <BackLink
            label={t('Back to flashcards', 'Kembali ke flashcard')}
            fallback={to('/flashcard')}
          />
          <PageHeader title={t(title)} caption="記録" icon={monitoringIcon} />
          <div className={styles.sections}>
            <ReviewStatsPanel />
            <MasteryPanel />
          </div>
        </PageFrame>
      </PullToRefresh>
    </ForLearners>
  );
}

function ReviewStatsPanel() {
  const t = useText();
  return (
    <ReadingView
      of={reviewStats}
      skeleton={<ReviewStatsSkeleton />}
      failed={(again, failure) => (
        <StatsSection title={t(retentionTitle)}>
          <StatsErrorLine
            failure={failure}
            message={both(
              "Couldn't load statistics. Try again in a moment.",
              'Statistik gagal dimuat. Coba beberapa saat lagi.',
            )}
            again={again}
          />
        </StatsSection>
      )}
    >
      {(view) => <ReviewStatsSections view={view} />}
    </ReadingView>
  );
}

const ReviewStatsSkeleton = () => (
  <SkeletonShimmer>
    <div className={styles.sections}>
      <SkeletonBlock height={178} radius={16} />
      <SkeletonBlock height={1132} radius={16} />
      <SkeletonBlock height={232} radius={16} />
    </div>
  </SkeletonShimmer>
);
