import { useEffect, useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { TroubleView } from '../../../core/design/components/trouble-view';
import { drawIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { goToSignIn, popOrGoHome } from '../../../core/practice/navigation';
import { PracticeFrame } from '../../../core/practice/practice-frame';
import { practiceStatusShapeOf } from '../../../core/practice/practice-status';
import { PracticeStatusView } from '../../../core/practice/practice-status-notice';
import {
  PracticeSummaryActions,
  PracticeSummaryPanel,
} from '../../../core/practice/practice-summary-panel';
import { usePracticeRecovery } from '../../../core/practice/recovery';
import { useRouter } from '../../../core/router/context';
import type { At } from '../../../core/router/places';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { drawSessionControllerProvider } from './draw-session-controller';
import type { DrawSessionState } from './draw-session-state';
import { practiceRequestOf } from './practice-request';
import { SessionFooter } from './session-footer';
import { WritingBody } from './writing-body';

/** Characters to write, one after the other, as a link names them. */
export function DrawPracticeScreen({ query }: At) {
  const t = useText();
  const router = useRouter();
  const [state, session] = useNotifier(drawSessionControllerProvider);
  const [request] = useState(() => practiceRequestOf(query));
  const start = () => void session.startSession(request.chars, request.intent);
  // A new learner has a new session.
  useEffect(() => {
    void session.startSession(request.chars, request.intent);
  }, [session, request]);
  const { phase, index, items } = state;
  const isRunning = phase === 'running';
  const hasNothing = request.chars.length === 0 || (phase === 'halted' && !state.failure);
  const leave = () => popOrGoHome(router);
  return (
    <PracticeFrame
      title={t('Writing practice', 'Latihan menulis')}
      phase={phase}
      index={index}
      total={isRunning ? items.length : 0}
      onRecovery={start}
      onExit={leave}
      footer={isRunning && <SessionFooter state={state} session={session} />}
    >
      {hasNothing && <NothingToWrite />}
      {state.failure && <StartFailure failure={state.failure} onRetry={start} />}
      {isRunning && <WritingBody state={state} session={session} />}
      {phase === 'summary' && <Summary state={state} onRetry={start} />}
    </PracticeFrame>
  );
}

function StartFailure({
  failure,
  onRetry,
}: {
  failure: NonNullable<DrawSessionState['failure']>;
  onRetry: () => void;
}) {
  const router = useRouter();
  // What cannot be practised as the link says is chosen there.
  const choose = () => router.go(to('/draw'));
  const recover = usePracticeRecovery({
    retry: onRetry,
    restart: onRetry,
    dismiss: choose,
    widenRange: choose,
  });
  const status = practiceStatusShapeOf(failure);
  if (status) return <PracticeStatusView shape={status} onRecovery={recover} />;
  return (
    <ErrorStateView
      failure={failure}
      onRetry={onRetry}
      onSignIn={() => goToSignIn(router)}
      onGoHome={() => popOrGoHome(router)}
    />
  );
}

function NothingToWrite() {
  const t = useText();
  const router = useRouter();
  return (
    <TroubleView
      icon={drawIcon}
      tone="info"
      isAlert={false}
      title={t('No matching characters', 'Tidak ada karakter yang cocok')}
    >
      <Button onTap={() => router.go(to('/draw'))}>
        {t('Writing practice', 'Latihan menulis')}
      </Button>
    </TroubleView>
  );
}

function Summary({ state, onRetry }: { state: DrawSessionState; onRetry: () => void }) {
  const t = useText();
  const router = useRouter();
  const goHome = () => router.go(to('/'));
  const { tally, localOnly } = state;
  const { passed, attempts, xpEarned } = tally;
  if (attempts === 0) {
    return (
      <TroubleView
        icon={drawIcon}
        tone="info"
        isAlert={false}
        title={t('No character finished this time', 'Belum ada karakter yang selesai kali ini')}
      >
        <PracticeSummaryActions onRetry={onRetry}>
          <Button wide look="plain" onTap={goHome}>
            {t('Home', 'Beranda')}
          </Button>
        </PracticeSummaryActions>
      </TroubleView>
    );
  }
  return (
    <PracticeSummaryPanel
      fraction={passed / attempts}
      correctCount={passed}
      totalCount={attempts}
      xp={localOnly ? null : xpEarned}
      guest={localOnly}
      onSignIn={() => goToSignIn(router)}
      onRetry={onRetry}
      onHome={goHome}
    />
  );
}
