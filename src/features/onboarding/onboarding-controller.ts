import { authRepositoryProvider, type OnboardingAnswers } from '../../core/account/auth-repository';
import { sessionProvider } from '../../core/account/session';
import { LearningGoal } from '../../core/models/home';
import { JlptLevel } from '../../core/models/jlpt-level';
import { timeZoneSource } from '../../core/platform/time-zone';
import { flag, initial, int, optional } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import { controller, Notifier } from '../../core/state/notifier';
import { provider } from '../../core/state/provider';

export const onboardingSteps = 2;

export class OnboardingState extends record('OnboardingState', {
  step: initial(int, 0),
  goal: optional(LearningGoal),
  level: optional(JlptLevel),
  submitting: initial(flag, false),
}) {}

export class OnboardingController extends Notifier<OnboardingState> {
  build(): OnboardingState {
    return new OnboardingState();
  }

  setLearningGoal(goal: LearningGoal): void {
    this.state = this.state.copy({ goal });
  }

  setOnboardingLevel(level: JlptLevel): void {
    this.state = this.state.copy({ level });
  }

  nextOnboardingStep(): void {
    const { step, goal } = this.state;
    if (step === 0 && goal) this.state = this.state.copy({ step: 1 });
  }

  previousOnboardingStep(): void {
    this.state = this.state.copy({ step: 0 });
  }

  /** Without an answer of the server the questions stay, and can be sent again. */
  async completeOnboarding(skip = false): Promise<void> {
    const { ref } = this;
    if (this.state.submitting) return;
    this.state = this.state.copy({ submitting: true });
    const answers = skip ? {} : this.answers();
    await ref.read(authRepositoryProvider).submitOnboarding(answers);
    if (!ref.alive) return;
    await ref.control(sessionProvider).refreshSession(true);
    if (ref.alive) this.state = this.state.copy({ submitting: false });
  }

  private answers(): OnboardingAnswers {
    const { goal, level } = this.state;
    const timezone = this.ref.read(timeZoneSource)();
    return {
      ...(level && { level: JlptLevel.wire[level] }),
      ...(goal && { goal: LearningGoal.wire[goal] }),
      ...(timezone && { timezone }),
    };
  }
}

export const onboardingControllerProvider = provider(
  'onboardingControllerProvider',
  controller(() => new OnboardingController()),
  { auto: true },
);
