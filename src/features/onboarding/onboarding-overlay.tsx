import { Button } from '../../core/design/components/button';
import { ProgressBar } from '../../core/design/components/progress-bar';
import { errorCopyFor } from '../../core/design/error-copy';
import { useLayer } from '../../core/router/layers';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { onboardingControllerProvider, onboardingSteps } from './onboarding-controller';
import { OnboardingGoalPage } from './onboarding-goal-page';
import { OnboardingLevelPage } from './onboarding-level-page';

import styles from './onboarding.module.css';

/** Two questions: what the learner wants, and where to begin. */
export function OnboardingOverlay() {
  const t = useText();
  const [{ step, isSubmitting, failure }, controller] = useNotifier(onboardingControllerProvider);
  useLayer('questions', () => isSubmitting || controller.previousOnboardingStep());
  return (
    <div className={styles.overlay}>
      <OnboardingStepHeader />
      <main key={step} className={styles.page}>
        {step === 0 ? <OnboardingGoalPage /> : <OnboardingLevelPage />}
      </main>
      {failure && (
        <p role="alert" className={styles.failure}>
          {t(errorCopyFor(failure).title)}
        </p>
      )}
      <OnboardingFooter />
    </div>
  );
}

function OnboardingStepHeader() {
  const t = useText();
  const [{ step, isSubmitting }, controller] = useNotifier(onboardingControllerProvider);
  const place = t(
    `Step ${step + 1} of ${onboardingSteps}`,
    `Langkah ${step + 1} dari ${onboardingSteps}`,
  );
  return (
    <header className={styles.header}>
      <ProgressBar value={(step + 1) / onboardingSteps} size="session" label={place} />
      <Button
        look="plain"
        disabled={isSubmitting}
        onTap={() => void controller.completeOnboarding(true)}
      >
        {t('Skip', 'Lewati')}
      </Button>
    </header>
  );
}

function OnboardingFooter() {
  const t = useText();
  const [{ step, goal, isSubmitting }, controller] = useNotifier(onboardingControllerProvider);
  const isLast = step === onboardingSteps - 1;
  return (
    <footer className={styles.footer}>
      {step > 0 && (
        <Button
          look="plain"
          disabled={isSubmitting}
          onTap={() => controller.previousOnboardingStep()}
        >
          {t('Back', 'Kembali')}
        </Button>
      )}
      <Button
        busy={isSubmitting}
        disabled={isSubmitting || (step === 0 && goal === null)}
        onTap={() =>
          isLast ? void controller.completeOnboarding() : controller.nextOnboardingStep()
        }
      >
        {isSubmitting
          ? t('Saving...', 'Menyimpan...')
          : isLast
            ? t('Start learning', 'Mulai belajar')
            : t('Next', 'Lanjut')}
      </Button>
    </footer>
  );
}
