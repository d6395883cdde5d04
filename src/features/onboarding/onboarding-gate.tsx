import { useEffect, useState, type ReactNode } from 'react';

import type { Session } from '../../core/account/account';
import { sessionProvider } from '../../core/account/session';
import { appLog } from '../../core/platform/log';
import { useListen, useWatch } from '../../core/state/react';
import { onboardingPendingProvider } from './onboarding-pending';

import styles from './onboarding-gate.module.css';

/** Lays the first questions over the application until they are answered or skipped. */
export function OnboardingGate({ children }: { children: ReactNode }) {
  const isPending = useWatch(onboardingPendingProvider);
  const questions = useQuestions(isPending);
  return (
    <>
      <div className={styles.application} inert={isPending && questions !== null}>
        {children}
      </div>
      {isPending && questions}
    </>
  );
}

const loadQuestions = () => import('./onboarding-overlay');

/** Questions whose code does not arrive are asked at the next start; the application works without. */
function useQuestions(isWanted: boolean): ReactNode {
  const [questions, setQuestions] = useState<ReactNode>(null);
  // Who signs in may be new. Questions that come later would cover what they have begun to read.
  useListen(
    sessionProvider,
    (is: Session['is'], before) => {
      if (before === 'guest' && is === 'resolving') loadQuestions().catch(() => {}); // tried again below
    },
    (session) => session.is,
  );
  useEffect(() => {
    if (!isWanted) return;
    loadQuestions().then(
      ({ OnboardingOverlay }) => setQuestions(<OnboardingOverlay />),
      (error: unknown) => appLog.warning('The first questions could not be loaded', error),
    );
  }, [isWanted]);
  return questions;
}
