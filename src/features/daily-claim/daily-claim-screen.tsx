/*
 * Chooses what the daily claim shows: the cards of a session, the summary of a finished pack, or
 * the hub with its loading and error forms. The controller holds the state, and each view calls
 * back into it, so a change of stage there is what swaps the view here. The five stages fold into
 * three views, and only a change between those views sets off the entrance style.
 */
import { useState } from 'react';

import { BackLink } from '../../core/design/components/back-link';
import { classes } from '../../core/design/components/classes';
import { ErrorStateView } from '../../core/design/components/error-state';
import { PageFrame, PageHeader } from '../../core/design/components/page-frame';
import { PullToRefresh } from '../../core/design/components/pull-to-refresh';
import { SkeletonBlock, SkeletonShimmer } from '../../core/design/components/skeleton';
import { redeemIcon } from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { useWhenShown } from '../../core/router/page-refresh';
import { useNotifier } from '../../core/state/react';
import { both, useText } from '../../core/text/language';
import { useHasReviews } from '../flashcards/hub/fresh-hub';
import { ClaimSessionPage } from './claim-session-page';
import { dailyClaimControllerProvider, type DailyClaimController } from './daily-claim-controller';
import { DailyClaimHub } from './daily-claim-hub';
import type { DailyClaimState } from './daily-claim-state';
import { PackFinishedView } from './pack-finished-view';

import styles from './daily-claim.module.css';

/**
 * Used by both the summary and the hub; the session page is not given it.
 */
const title = both('Daily claim', 'Klaim harian');

/** A few new words each day: the day at a glance, the cards of its pack, and what they have brought. */
export function DailyClaimScreen() {
  const [state, claim] = useNotifier(dailyClaimControllerProvider);
  useWhenShown(() => void claim.freshen());
  const hasReviews = useHasReviews(); // asked early, so that no button comes late
  const view = viewOf(state);
  // Keeps the view of the first render, as useState ignores its argument on later ones.
  const [first] = useState(view);
  const [hasMoved, setMoved] = useState(false);
  // Set while rendering, so React renders again with the new value before anything is painted
  // without the style. The check on hasMoved ends the loop. It stays true from then on, so coming
  // back to the first view is styled as a move too. The key on the element below remounts it for
  // each new view, which lets a CSS animation start afresh.
  if (view !== first && !hasMoved) setMoved(true);
  return (
    <div key={view} className={classes(styles.view, hasMoved && styles.coming)}>
      <StageView state={state} claim={claim} hasReviews={hasReviews} />
    </div>
  );
}

/** Loading gives way to the day without a move. */
const viewOf = ({ stage }: DailyClaimState) =>
  stage === 'session' || stage === 'summary' ? stage : 'hub';

interface StageProps {
  readonly state: DailyClaimState;
  readonly claim: DailyClaimController;
  readonly hasReviews: boolean;
}

/**
 * Only the hub can be pulled to refresh. A session and a summary return before that wrapper, so a
 * pull cannot load the day again in the midst of a card.
 */
function StageView(props: StageProps) {
  const { state, claim, hasReviews } = props;
  const t = useText();
  if (state.stage === 'session') return <ClaimSessionPage state={state} claim={claim} />;
  if (state.stage === 'summary') {
    return (
      <PageFrame>
        <PageHeader title={t(title)} caption="福袋" icon={redeemIcon} />
        <PackFinishedView
          state={state}
          hasReviews={hasReviews}
          onBack={() => void claim.backToHub()}
        />
      </PageFrame>
    );
  }
  return (
    <PullToRefresh onRefresh={claim.load}>
      <PageFrame>
        <BackLink fallback={to('/')} />
        <PageHeader title={t(title)} caption="福袋" icon={redeemIcon} />
        <HubBody {...props} />
      </PageFrame>
    </PullToRefresh>
  );
}

/**
 * A day that is already held wins over a failure: when a later load fails, the learner keeps the
 * hub and does not lose it to the error page.
 */
function HubBody(props: StageProps) {
  const { claim } = props;
  const { today, failure, stage } = props.state;
  if (today) return <DailyClaimHub today={today} {...props} />;
  // Reached only while no day has been read. The test on failure also narrows its type, and a
  // failed stage without one falls through to the skeleton.
  if (stage === 'failed' && failure) {
    return <ErrorStateView failure={failure} onRetry={() => void claim.load()} />;
  }
  // The blocks follow the order of the hub, with intro, card, headline, text and button, so that
  // little shifts when the day arrives.
  return (
    <SkeletonShimmer>
      <div className={styles.hub}>
        <SkeletonBlock width="80%" height={24} radius={8} />
        <SkeletonBlock height={184} radius={16} />
        <SkeletonBlock width="60%" height={32} radius={8} />
        <SkeletonBlock width="80%" height={40} radius={8} />
        <SkeletonBlock height={48} radius={24} />
      </div>
    </SkeletonShimmer>
  );
}
