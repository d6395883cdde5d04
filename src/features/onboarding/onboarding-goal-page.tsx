import { useEffect } from 'react';

import { NorenBanner } from '../../core/design/components/noren-banner';
import { Pressable } from '../../core/design/components/pressable';
import { checkCircleFillIcon, coffeeIcon, flagIcon } from '../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../core/design/icons/icon';
import { replayMascotState } from '../../core/mascot/animator';
import { useMascotAnimator } from '../../core/mascot/companion';
import { MascotView } from '../../core/mascot/mascot-view';
import type { LearningGoal } from '../../core/models/learning-goal';
import { useNotifier } from '../../core/state/react';
import { both, useText, type Both } from '../../core/text/language';
import { learningGoalTitles } from '../../core/text/learning-goals';
import { onboardingControllerProvider } from './onboarding-controller';
import { OnboardingQuestion } from './onboarding-question';

import styles from './onboarding-goal-page.module.css';

interface GoalScroll {
  readonly goal: LearningGoal;
  /** To pass, and to enjoy. */
  readonly word: string;
  readonly icon: IconSource;
  readonly about: Both;
}

const scrolls: readonly GoalScroll[] = [
  {
    goal: 'jlpt',
    word: '合格',
    icon: flagIcon,
    about: both(
      'Double the daily goal, for when you have an exam date.',
      'Target harian dua kali lipat, untuk kamu yang sudah punya tanggal ujian.',
    ),
  },
  {
    goal: 'casual',
    word: '楽しむ',
    icon: coffeeIcon,
    about: both(
      'A lighter daily goal you can hit on a busy day.',
      'Target harian ringan, mudah dikejar di hari sibuk.',
    ),
  },
];

/** Two hanging scrolls to choose from, each with the word that it stands for. */
export function OnboardingGoalPage() {
  const t = useText();
  const [{ goal: chosen }, controller] = useNotifier(onboardingControllerProvider);
  return (
    <div className={styles.page}>
      <div className={styles.welcome}>
        <Host />
        <NorenBanner
          tone="accent"
          title={t('Welcome to Velunkora', 'Selamat datang di Velunkora')}
        />
        <OnboardingQuestion>{t('What brings you here?', 'Apa tujuanmu?')}</OnboardingQuestion>
      </div>
      <div className={styles.scrolls}>
        {scrolls.map(({ goal, word, icon, about }) => (
          <Pressable
            key={goal}
            feel="card"
            className={styles.scroll}
            selected={goal === chosen}
            onTap={() => controller.setLearningGoal(goal)}
          >
            <span lang="ja" aria-hidden="true" className={styles.word}>
              {word}
            </span>
            <strong>
              <Icon of={goal === chosen ? checkCircleFillIcon : icon} size={20} />
              {t(learningGoalTitles[goal])}
            </strong>
            <small>{t(about)}</small>
          </Pressable>
        ))}
      </div>
    </div>
  );
}

/** Stands on the rod from which the curtain hangs. */
function Host() {
  const karasu = useMascotAnimator('karasu');
  useEffect(() => replayMascotState(karasu, 'greetWelcomeFirstTime'), [karasu]);
  return (
    <div className={styles.host}>
      <MascotView animator={karasu} size="md" />
    </div>
  );
}
