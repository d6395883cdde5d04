import { Button } from '../../core/design/components/button';
import { NorenBanner } from '../../core/design/components/noren-banner';
import { Pressable } from '../../core/design/components/pressable';
import { ProgressBar } from '../../core/design/components/progress-bar';
import { errorCopyFor } from '../../core/design/error-copy';
import { checkCircleFillIcon, coffeeIcon, flagIcon } from '../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../core/design/icons/icon';
import { JlptLevel } from '../../core/models/jlpt-level';
import type { LearningGoal } from '../../core/models/learning-goal';
import { useLayer } from '../../core/router/layers';
import { useNotifier } from '../../core/state/react';
import { both, useText, type Both } from '../../core/text/language';
import { learningGoalTitles } from '../../core/text/learning-goals';
import { onboardingControllerProvider, onboardingSteps } from './onboarding-controller';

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

const goals: readonly (readonly [LearningGoal, IconSource, Both])[] = [
  [
    'jlpt',
    flagIcon,
    both(
      'Double the daily goal, for when you have an exam date.',
      'Target harian dua kali lipat, untuk kamu yang sudah punya tanggal ujian.',
    ),
  ],
  [
    'casual',
    coffeeIcon,
    both(
      'A lighter daily goal you can hit on a busy day.',
      'Target harian ringan, mudah dikejar di hari sibuk.',
    ),
  ],
];

function OnboardingGoalPage() {
  const t = useText();
  const [{ goal: chosen }, controller] = useNotifier(onboardingControllerProvider);
  return (
    <>
      <NorenBanner title={t('Welcome to Velunkora', 'Selamat datang di Velunkora')} />
      <Question>{t('What brings you here?', 'Apa tujuanmu?')}</Question>
      {goals.map(([goal, icon, about]) => (
        <GoalOptionCard
          key={goal}
          icon={icon}
          title={t(learningGoalTitles[goal])}
          about={t(about)}
          selected={goal === chosen}
          onTap={() => controller.setLearningGoal(goal)}
        />
      ))}
    </>
  );
}

const levels: Readonly<Record<JlptLevel, Both>> = {
  n5: both('Brand new, or you know your kana', 'Baru mulai, atau baru hafal kana'),
  n4: both('You can read simple sentences', 'Sudah bisa membaca kalimat sederhana'),
  n3: both('You follow most everyday conversation', 'Paham obrolan sehari-hari, meski belum semua'),
  n2: both('News articles and workplace Japanese', 'Berita dan bahasa kantor'),
  n1: both(
    'Almost any Japanese, written or spoken',
    'Hampir semua bahasa Jepang, tulis maupun lisan',
  ),
};

function OnboardingLevelPage() {
  const t = useText();
  const [{ level: chosen }, controller] = useNotifier(onboardingControllerProvider);
  return (
    <>
      <Question>{t('Where should we start?', 'Mulai dari mana?')}</Question>
      {JlptLevel.members.map((level) => (
        <GoalOptionCard
          key={level}
          title={JlptLevel.wire[level]}
          about={t(levels[level])}
          selected={level === chosen}
          onTap={() => controller.setOnboardingLevel(level)}
        />
      ))}
      <p className={styles.note}>
        {t(
          'You can change your level anytime in Settings on the web.',
          'Level bisa diubah kapan saja di Pengaturan versi web.',
        )}
      </p>
    </>
  );
}

/** Takes the focus, which the application below or the last question has lost. */
const Question = ({ children }: { children: string }) => (
  <h1 ref={takeFocus} tabIndex={-1}>
    {children}
  </h1>
);
const takeFocus = (title: HTMLElement | null) => title?.focus({ preventScroll: true });

const GoalOptionCard = ({
  icon,
  title,
  about,
  selected,
  onTap,
}: {
  icon?: IconSource;
  title: string;
  about: string;
  selected: boolean;
  onTap: () => void;
}) => (
  <Pressable feel="card" className={styles.option} selected={selected} onTap={onTap}>
    {icon && <Icon of={icon} size={24} />}
    <span className={styles.words}>
      <strong>{title}</strong>
      <small>{about}</small>
    </span>
    {selected && <Icon of={checkCircleFillIcon} size={24} />}
  </Pressable>
);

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
