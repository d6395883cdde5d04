import { useEffect, useState, type ReactNode } from 'react';

import { appLog } from '../../core/platform/log';
import { useWatch } from '../../core/state/react';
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

/** Questions whose code does not arrive are asked at the next start; the application works without. */
function useQuestions(isWanted: boolean): ReactNode {
  const [questions, setQuestions] = useState<ReactNode>(null);
  useEffect(() => {
    if (!isWanted) return;
    import('./onboarding-overlay').then(
      ({ OnboardingOverlay }) => setQuestions(<OnboardingOverlay />),
      (error: unknown) => appLog.warning('The first questions could not be loaded', error),
    );
  }, [isWanted]);
  return questions;
}
