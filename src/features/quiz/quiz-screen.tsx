import { useEffect } from 'react';

import { isSignedOut } from '../../core/account/account';
import { sessionProvider } from '../../core/account/session';
import { Button } from '../../core/design/components/button';
import { GuestPracticeBanner } from '../../core/practice/guest-notices';
import { goToSignIn, popOrGoHome } from '../../core/practice/navigation';
import { framedSession, PracticeFrame } from '../../core/practice/practice-frame';
import { PracticeStatusView } from '../../core/practice/practice-status-notice';
import { PracticeSummaryBar } from '../../core/practice/practice-summary-panel';
import { usePracticeRecovery } from '../../core/practice/recovery';
import { ReviewInstead } from '../../core/practice/review-instead';
import { currentItem, isOnLastPracticeItem } from '../../core/practice/session-figures';
import { useRouter } from '../../core/router/context';
import { useNotifier, useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { quizControllerProvider, type QuizController } from './quiz-controller';
import { QuizQuestionView } from './quiz-question-view';
import { QuizResultsView } from './quiz-results-view';
import { QuizSetupView } from './quiz-setup-view';
import { canContinue, type QuizState } from './quiz-state';
import { verdictText } from './quiz-verdict';

import styles from './quiz.module.css';

export function QuizScreen() {
  const t = useText();
  const router = useRouter();
  const [state, quiz] = useNotifier(quizControllerProvider);
  useEffect(() => void quiz.loadQuizMeta(), [quiz]);
  const leave = () => popOrGoHome(router);
  const recover = usePracticeRecovery({
    none: () => quiz.dismiss(),
    dismiss: () => quiz.dismiss(),
    retry: () => void quiz.retryQuiz(),
    restart: () => quiz.resetQuizToSetup(),
  });
  const { session } = state;
  // Of a sentence the verdict is read with the right order, where the focus goes.
  const verdict =
    currentItem(session)?.is === 'sentenceOrder'
      ? undefined
      : session.results.get(session.index)?.correct;
  const status = session.status?.placement === 'screen' ? session.status : null;
  return (
    <PracticeFrame
      {...framedSession(session, verdict === undefined ? null : t(verdictText(verdict)))}
      title={t('Quiz', 'Kuis')}
      clock={quiz.quizNow}
      onDeadlinePassed={() => quiz.checkQuizDeadline()}
      onRecovery={recover}
      onExit={leave}
      footer={
        session.phase === 'summary' ? (
          <PracticeSummaryBar onRetry={() => quiz.resetQuizToSetup()} onHome={leave} />
        ) : (
          !status && <QuizContinueBar state={state} onNext={() => void quiz.goToNextQuestion()} />
        )
      }
    >
      {status ? (
        <PracticeStatusView shape={status} onRecovery={recover} />
      ) : (
        <QuizBody state={state} quiz={quiz} />
      )}
    </PracticeFrame>
  );
}

function QuizBody({ state, quiz }: { state: QuizState; quiz: QuizController }) {
  const router = useRouter();
  const isGuest = useWatch(sessionProvider, isSignedOut);
  const signIn = () => goToSignIn(router);
  switch (state.session.phase) {
    case 'halted':
      return null;
    case 'running':
    case 'feedback':
    case 'submitting':
      return (
        <QuizQuestionView
          state={state}
          onAnswer={(answer) => void quiz.answerQuestion(answer)}
          onSkip={() => void quiz.goToNextQuestion()}
        />
      );
    case 'summary':
      return <QuizResultsView state={state} isGuest={isGuest} onSignIn={signIn} />;
    case 'setup':
    case 'loading':
    case 'exited':
      return (
        <div className={styles.setup}>
          {state.session.failure?.is === 'network' && <ReviewInstead look="plain" />}
          {isGuest && <GuestPracticeBanner onSignIn={signIn} />}
          <QuizSetupView state={state} quiz={quiz} isGuest={isGuest} />
        </div>
      );
  }
}

/** The way on. It stays while the answers are sent, so that nothing jumps. */
function QuizContinueBar({ state, onNext }: { state: QuizState; onNext: () => void }) {
  const t = useText();
  const { session } = state;
  const isSaving = session.phase === 'submitting';
  if (!isSaving && session.phase !== 'running' && session.phase !== 'feedback') return null;
  return (
    <Button wide busy={isSaving} disabled={!isSaving && !canContinue(state)} onTap={onNext}>
      {isSaving
        ? t('Saving your session', 'Menyimpan sesimu')
        : isOnLastPracticeItem(session)
          ? t('See results', 'Lihat hasil')
          : t('Next', 'Lanjut')}
    </Button>
  );
}
