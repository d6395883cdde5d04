import { useEffect, useId } from 'react';

import { useMascotAnimator } from '../../../core/mascot/companion';
import { to } from '../../../core/places';
import { BackHandlerScope } from '../../../core/router/back-handlers';
import { useRouter } from '../../../core/router/context';
import { useNotifier } from '../../../core/state/react';
import { useCramSetup } from '../hub/cram-setup-sheet';
import { ReviewLaunchRequest } from '../types';
import { ReviewLoadingPlaceholder } from './review-loading-placeholder';
import { reviewSessionControllerProvider } from './review-session-controller';
import { currentCardOf } from './review-session-state';
import { ReviewStage } from './review-stage';
import { CaughtUpView, SessionCompleteView } from './session-end';
import { MissingCardsView, SessionFailureView } from './session-failure';
import { useSessionNotices } from './session-notices';

import styles from './session.module.css';

/** One session from its first card to its summary. The hub that asked for it shows it in its place. */
export function ReviewSessionScreen({
  request,
  onExit,
  onStart,
}: {
  request: ReviewLaunchRequest;
  /** Back to the decks. */
  onExit: () => void;
  /** Another session in the place of this one. */
  onStart: (request: ReviewLaunchRequest) => void;
}) {
  const router = useRouter();
  const askForCram = useCramSetup();
  const session = reviewSessionControllerProvider(useId());
  const [state, controller] = useNotifier(session);
  const mascot = useMascotAnimator();
  useSessionNotices(session, mascot);
  useEffect(() => {
    void controller.startSession(request);
  }, [request, controller]);

  const startCram = async () => {
    const choice = await askForCram();
    if (choice) onStart(new ReviewLaunchRequest({ ...choice, deck: request.deck, mode: 'cram' }));
  };
  if (!state.isFinished && !state.failure) {
    const hasCard = !state.isLoading && currentCardOf(state) !== null;
    return hasCard ? (
      <ReviewStage session={session} mascot={mascot} onExit={onExit} />
    ) : (
      <ReviewLoadingPlaceholder onExit={onExit} />
    );
  }
  return (
    <div className={styles.over}>
      <BackHandlerScope onBack={onExit} />
      {state.failure ? (
        <SessionFailureView
          problem={state.failure}
          onRetry={() => void controller.startSession(request)}
          onBackToDecks={onExit}
        />
      ) : state.reviewed > 0 ? (
        <SessionCompleteView
          state={state}
          onReviewMore={() => void controller.reviewMore()}
          onBackToDecks={onExit}
          onStatistics={() => {
            onExit(); // the way back leads to the decks
            router.go(to('/flashcard/stats'));
          }}
        />
      ) : state.mirrorIsEmpty ? (
        <MissingCardsView onBackToDecks={onExit} />
      ) : (
        <CaughtUpView
          nextDueAt={state.nextDueAt}
          nextNewAt={state.nextNewAt}
          onStartCram={state.mode === 'cram' ? null : () => void startCram()}
          onBackToDecks={onExit}
        />
      )}
    </div>
  );
}
