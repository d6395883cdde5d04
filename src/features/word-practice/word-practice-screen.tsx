/*
 * Puts the word practice on the page. The query becomes a ride or null, which selects the
 * controller, and the state of that controller decides between set-up, question, summary and a
 * status that fills the screen. The typed text is held here because both the question and the bar
 * in the footer use it. Leaving and recovering go through the controller before the router or the
 * views follow.
 */
import { useEffect } from 'react';

import { to } from '../../core/places';
import { goToSignIn, popOrGoHome } from '../../core/practice/navigation';
import { framedSession, PracticeFrame } from '../../core/practice/practice-frame';
import { PracticeStatusView } from '../../core/practice/practice-status-notice';
import { usePracticeRecovery } from '../../core/practice/recovery';
import { useRouter } from '../../core/router/context';
import type { At } from '../../core/router/places';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { PracticeSetupView } from './practice-setup-view';
import { PracticeSummaryView } from './practice-summary-view';
import { stationRequestOf, type StationRequest } from './station-request';
import { useTypedReading } from './typed-reading';
import { WordPracticeActionBar } from './word-practice-action-bar';
import { wordPracticeControllerProvider } from './word-practice-controller';
import { showingKey } from './word-practice-state';
import { WordQuestionView } from './word-question-view';

/** A link to a station rides there; else the learner chooses what to practise. */
export function WordPracticeScreen({ query }: Pick<At, 'query'>) {
  const ride = stationRequestOf(query);
  // The key makes another station a new component: going from "n4 s1" to "n4 s2" drops the typed
  // text and the other local state.
  return <WordPractice key={ride && `${ride.level} ${ride.station}`} ride={ride} />;
}

function WordPractice({ ride }: { ride: StationRequest | null }) {
  const t = useText();
  const router = useRouter();
  const [state, practice] = useNotifier(wordPracticeControllerProvider(ride));
  const typed = useTypedReading(state, practice);
  // Runs again when another controller comes in, so each one loads its sources or starts its ride.
  useEffect(() => void practice.open(), [practice]);
  const exit = () => {
    // Before the route changes, so that no timer or late start reply carries the session on.
    practice.leaveSession();
    if (ride) router.go(to('/word-practice/conquest'));
    else popOrGoHome(router);
  };
  // A wider range is chosen in the set-up, so it takes the same way as a restart.
  const recover = usePracticeRecovery({
    none: () => practice.dismiss(),
    dismiss: () => practice.dismiss(),
    retry: () => void practice.retryAfterFailure(),
    restart: () => void practice.restart(),
    widenRange: () => void practice.restart(),
    goBack: exit,
  });
  const { session, showingCorrect, trackingLost } = state;
  // A status for the whole screen takes the place of both content and footer. With any other
  // placement the content below stays.
  const status = session.status?.placement === 'screen' ? session.status : null;
  // Null would also read as incorrect here, so the frame gets null in place of this text until
  // there is a verdict.
  const verdict = showingCorrect ? t('Correct', 'Benar') : t('Incorrect', 'Salah');
  // The empty deadline follows the spread of framedSession and so overrides it: once tracking is
  // lost the frame counts down no more. The loading phase has no view of its own and falls through
  // to the set-up.
  return (
    <PracticeFrame
      {...framedSession(session, showingCorrect === null ? null : verdict)}
      {...(trackingLost && { deadline: null })}
      turn={showingKey(state)}
      title={ride ? t('Conquest', 'Penaklukan') : t('Words', 'Kosakata')}
      clock={practice.practiceNow}
      onDeadlinePassed={() => practice.expireIfPastDeadline()}
      onRecovery={recover}
      onExit={exit}
      footer={!status && <WordPracticeActionBar state={state} practice={practice} typed={typed} />}
    >
      {status ? (
        <PracticeStatusView shape={status} onRecovery={recover} />
      ) : session.phase === 'summary' ? (
        <PracticeSummaryView
          state={state}
          practice={practice}
          isRide={ride !== null}
          onExit={exit}
          onSignIn={() => goToSignIn(router)}
        />
      ) : ['running', 'feedback', 'submitting'].includes(session.phase) ? (
        <WordQuestionView state={state} practice={practice} typed={typed} />
      ) : (
        <PracticeSetupView state={state} practice={practice} onExit={exit} />
      )}
    </PracticeFrame>
  );
}
