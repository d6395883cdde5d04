import { useEffect, useEffectEvent } from 'react';

import { CountdownPill } from '../../core/design/components/countdown-pill';
import { ErrorStateView } from '../../core/design/components/error-state';
import { SessionPage } from '../../core/design/components/session-page';
import { LoadingStateView } from '../../core/design/components/states';
import { useLeaveQuestion } from '../../core/design/overlay/ask';
import { isMissing } from '../../core/network/consequences';
import { ApiFailure } from '../../core/network/failure';
import { to } from '../../core/places';
import { usePassingTime } from '../../core/platform/passing-time';
import { goToSignIn } from '../../core/practice/navigation';
import { BackHandlerScope } from '../../core/router/back-handlers';
import { useRouter } from '../../core/router/context';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { answersAreKept } from '../../core/text/saved-here';
import { AssessmentBottomBar, AssessmentResultBar } from './assessment-bars';
import { assessmentControllerProvider, type AssessmentController } from './assessment-controller';
import { AssessmentExpiredView, TimedAssessmentIntro } from './assessment-gates';
import { AssessmentResultView } from './assessment-result-view';
import { AssessmentRunner, HandedIn } from './assessment-runner';
import {
  assessmentQuestionCount,
  hasUnsubmittedProgress,
  type AssessmentState,
  type AssessmentWindow,
} from './assessment-state';

import styles from './assessment.module.css';

/** A paper of the learn path, from its first question to its result. */
export function AssessmentScreen({ params: { id } }: { params: { readonly id: string } }) {
  const t = useText();
  const [state, assessment] = useNotifier(assessmentControllerProvider(id));
  const closeAssessment = useClose();
  const confirmLeaveAssessment = useConfirmLeave(state, closeAssessment);
  useEffect(() => void assessment.loadAssessment(), [assessment]);
  const { phase, paper, window, index } = state;
  const count = assessmentQuestionCount(state);
  const isAsking = (phase === 'answering' || phase === 'submitting') && count > 0;
  return (
    <SessionPage
      title={
        isAsking
          ? t(`Question ${index + 1}/${count}`, `Soal ${index + 1}/${count}`)
          : (paper?.title ?? t('Assessment', 'Asesmen'))
      }
      progress={isAsking ? (index + 1) / count : undefined}
      onClose={confirmLeaveAssessment}
      trailing={
        phase === 'answering' &&
        window && (
          <span className={styles.clock}>
            <AssessmentClock window={window} of={assessment} />
          </span>
        )
      }
      footer={
        phase === 'answering' && paper ? (
          <AssessmentBottomBar state={state} assessment={assessment} />
        ) : (
          phase === 'done' && (
            <AssessmentResultBar
              onClose={closeAssessment}
              onRetry={state.outcome?.result.passed ? null : () => void assessment.loadAssessment()}
            />
          )
        )
      }
    >
      <BackHandlerScope onBack={confirmLeaveAssessment} />
      <AssessmentBody state={state} assessment={assessment} onClose={closeAssessment} />
    </SessionPage>
  );
}

function AssessmentBody({
  state,
  assessment,
  onClose,
}: {
  state: AssessmentState;
  assessment: AssessmentController;
  onClose: () => void;
}) {
  const t = useText();
  const router = useRouter();
  const { phase, paper, answers, window, outcome, failure, isWaiting } = state;
  const load = () => void assessment.loadAssessment();
  const isGone = !failure || isMissing(failure);
  switch (phase) {
    case 'loading':
      return <LoadingStateView label={t('Assessment', 'Asesmen')} />;
    case 'intro':
      return (
        paper &&
        window && (
          <TimedAssessmentIntro paper={paper} onStart={() => assessment.startTimedAttempt()}>
            <AssessmentClock window={window} of={assessment} />
          </TimedAssessmentIntro>
        )
      );
    case 'answering':
    case 'submitting':
      if (paper) return <AssessmentRunner state={state} assessment={assessment} />;
      if (isWaiting) return <HandedIn />;
      return (
        <ErrorStateView
          failure={failure ?? ApiFailure.notFound()}
          titleOverride={isGone ? t('Assessment not found', 'Asesmen tidak ditemukan') : undefined}
          onRetry={load}
          onSignIn={() => goToSignIn(router)}
          onGoHome={onClose}
        />
      );
    case 'done':
      return outcome && <AssessmentResultView {...{ paper, answers, outcome }} />;
    case 'expired':
      return <AssessmentExpiredView onReopen={load} />;
  }
}

/** Also ends the attempt when its time is over. */
function AssessmentClock({
  window,
  of: assessment,
}: {
  window: AssessmentWindow;
  of: AssessmentController;
}) {
  const now = usePassingTime(() => assessment.now());
  const expire = useEffectEvent(() => void assessment.expireOverdueAttempt());
  const isOver = window.isPastDeadline(now);
  useEffect(() => {
    if (isOver) expire();
  }, [isOver]);
  return <CountdownPill window={window} now={now} />;
}

function useClose(): () => void {
  const router = useRouter();
  return () => router.popOrGo(to('/learn'));
}

function useConfirmLeave(state: AssessmentState, close: () => void): () => void {
  // Against the clock nothing is kept.
  const askLeave = useLeaveQuestion(state.window ? undefined : answersAreKept);
  const ask = async () => {
    if (await askLeave()) close();
  };
  return () => (hasUnsubmittedProgress(state) ? void ask() : close());
}
