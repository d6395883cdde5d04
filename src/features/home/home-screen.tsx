import { Suspense, useState } from 'react';

import { useWhenSent } from '../../core/data/sync/caught-up';
import { classes } from '../../core/design/components/classes';
import { PageFrame } from '../../core/design/components/page-frame';
import { PullToRefresh } from '../../core/design/components/pull-to-refresh';
import { SkeletonBlock } from '../../core/design/components/skeleton';
import { SlideReveal } from '../../core/design/components/slide-reveal';
import { StaleNote } from '../../core/design/components/stale-note';
import { lazyScreen } from '../../core/router/lazy-screen';
import { useWhenShown } from '../../core/router/page-refresh';
import { useNotifier, useWatch } from '../../core/state/react';
import { TourAnchor } from '../../core/tours/tour-anchor';
import { TourLauncher } from '../../core/tours/tour-launcher';
import { HomeContinueSlot } from './cards/continue-card';
import { ReviewsFirstCard } from './cards/reviews-first-card';
import { HomeTodaySection } from './cards/today-section';
import { homeControllerProvider } from './data/home-controller';
import { homeFlagsProvider } from './data/home-flags';
import { isEmptySummary, type HomeSummary } from './data/home-summary';
import { MascotGreetingHeader } from './greeting/mascot-greeting-header';
import { HomeLoadingSkeleton } from './home-loading-skeleton';

import styles from './home-screen.module.css';

// The first picture does not wait for what is further down, or seldom there.
const MoreCards = lazyScreen(async () => (await import('./more-cards')).MoreCards);
const GettingStarted = lazyScreen(
  async () => (await import('./cards/getting-started')).GettingStarted,
);
const HomeFailedBody = lazyScreen(async () => (await import('./home-failed-body')).HomeFailedBody);

/** A learner's day at a glance, and the way to everything else. */
export function HomeScreen() {
  const [{ summary, failure, stale }, home] = useNotifier(homeControllerProvider);
  // What this device has seen last stands there from the first picture on.
  const [isSeenBefore] = useState(summary !== null);
  useWhenShown(home.freshen);
  useWhenSent(home.freshen);
  return (
    <PullToRefresh onRefresh={home.refreshHome}>
      <PageFrame width="wide">
        <MascotGreetingHeader />
        <div className={styles.note}>
          <SlideReveal>
            {stale && (
              <div className={styles.room}>
                <StaleNote cause={stale} onRetry={() => void home.refreshHome()} />
              </div>
            )}
          </SlideReveal>
        </div>
        {summary && !isEmptySummary(summary) ? (
          <HomeCards summary={summary} enters={!isSeenBefore} />
        ) : (
          <Suspense fallback={<HomeLoadingSkeleton />}>
            {summary || failure ? <HomeFailedBody /> : <HomeLoadingSkeleton />}
          </Suspense>
        )}
      </PageFrame>
    </PullToRefresh>
  );
}

function HomeCards({ summary, enters }: { summary: HomeSummary; enters: boolean }) {
  const { isNewUser } = useWatch(homeFlagsProvider);
  const unknown = useWatch(homeControllerProvider, (home) => home.unknown);
  // What may have changed since is not offered first: the path has the next lesson, and the tile the reviews.
  const reviews = unknown.includes('reviews') ? null : summary.reviews;
  const learn = unknown.includes('next') ? null : summary.learn;
  const reviewsFirst = reviews?.comeFirst ? reviews : null;
  return (
    <div className={classes(styles.columns, enters && styles.entering)}>
      <TourLauncher tour="welcome" />
      <div className={styles.column}>
        {isNewUser ? (
          <Suspense fallback={<SkeletonBlock height={516} radius={16} />}>
            <GettingStarted summary={summary} />
          </Suspense>
        ) : reviewsFirst ? (
          <ReviewsFirstCard reviews={reviewsFirst} />
        ) : (
          <HomeContinueSlot learn={learn} />
        )}
        <TourAnchor id="home.today">
          <HomeTodaySection summary={summary} />
        </TourAnchor>
        {reviewsFirst && <HomeContinueSlot learn={learn} />}
      </div>
      <div className={styles.column}>
        <Suspense>
          <MoreCards summary={summary} />
        </Suspense>
      </div>
    </div>
  );
}
