import { ownLevelProvider } from '../../core/account/chosen-level';
import { provider } from '../../core/account/provider';
import { JlptLevel } from '../../core/models/jlpt-level';
import { LearningGoal } from '../../core/models/learning-goal';
import { ApiFailure } from '../../core/network/failure';
import { timeZoneSource } from '../../core/platform/time-zone';
import { flag, initial, int, optional } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import { FormController } from '../../core/state/form';
import { controller } from '../../core/state/notifier';
import { waitingAnswersProvider, type OnboardingAnswers } from './onboarding-pending';

export const onboardingSteps = 2;

class OnboardingState extends record('OnboardingState', {
  step: initial(int, 0),
  goal: optional(LearningGoal),
  level: optional(JlptLevel),
  isSubmitting: initial(flag, false),
  /** Why the last answers were refused. */
  failure: optional(ApiFailure),
}) {}

class OnboardingController extends FormController<OnboardingState> {
  build(): OnboardingState {
    return new OnboardingState();
  }

  setLearningGoal(goal: LearningGoal): void {
    this.change({ goal });
  }

  setOnboardingLevel(level: JlptLevel): void {
    this.change({ level });
  }

  nextOnboardingStep(): void {
    const { step, goal } = this.state;
    if (step === 0 && goal) this.change({ step: 1 });
  }

  previousOnboardingStep(): void {
    this.change({ step: 0 });
  }

  async completeOnboarding(skip = false): Promise<void> {
    const { ref } = this;
    const { level } = this.state;
    await this.submitOnce(async () => {
      const answer = await ref.control(waitingAnswersProvider).send(skip ? {} : this.answers());
      if (answer.is === 'Ok' && level && !skip) ref.control(ownLevelProvider).sayOwnLevel(level);
      return answer;
    });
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
