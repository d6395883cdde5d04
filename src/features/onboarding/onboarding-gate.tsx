import { lazy, Suspense, type ReactNode } from 'react';

import { useWatch } from '../../core/state/react';
import { onboardingPendingProvider } from './onboarding-pending';

import styles from './onboarding-gate.module.css';

const OnboardingOverlay = lazy(async () => ({
  default: (await import('./onboarding-overlay')).OnboardingOverlay,
}));

/** Lays the first questions over the application until they are answered or skipped. */
export function OnboardingGate({ children }: { children: ReactNode }) {
  const isPending = useWatch(onboardingPendingProvider);
  return (
    <>
      <div className={styles.application} inert={isPending}>
        {children}
      </div>
      <Suspense>{isPending && <OnboardingOverlay />}</Suspense>
    </>
  );
}
