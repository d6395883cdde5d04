import styles from './onboarding.module.css';

/** Takes the focus, which the application below or the last question has lost. */
export const OnboardingQuestion = ({ children }: { children: string }) => (
  <h1 ref={takeFocus} tabIndex={-1} className={styles.question}>
    {children}
  </h1>
);
const takeFocus = (title: HTMLElement | null) => title?.focus({ preventScroll: true });
