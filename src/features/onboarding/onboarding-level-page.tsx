import { Pressable } from '../../core/design/components/pressable';
import { checkCircleFillIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { JlptLevel } from '../../core/models/jlpt-level';
import { useNotifier } from '../../core/state/react';
import { both, useText, type Both } from '../../core/text/language';
import { onboardingControllerProvider } from './onboarding-controller';
import { OnboardingQuestion } from './onboarding-question';

import styles from './onboarding-level-page.module.css';

interface LevelStep {
  /** What one can read there. */
  readonly line: string;
  readonly about: Both;
}

const steps: Readonly<Record<JlptLevel, LevelStep>> = {
  n5: {
    line: 'あいうえお',
    about: both('Brand new, or you know your kana', 'Baru mulai, atau baru hafal kana'),
  },
  n4: {
    line: '駅で友だちに会います。',
    about: both('You can read simple sentences', 'Sudah bisa membaca kalimat sederhana'),
  },
  n3: {
    line: '雨が降りそうだね。',
    about: both(
      'You follow most everyday conversation',
      'Paham obrolan sehari-hari, meski belum semua',
    ),
  },
  n2: {
    line: '会議は延期されました。',
    about: both('News articles and workplace Japanese', 'Berita dan bahasa kantor'),
  },
  n1: {
    line: '憶測の域を出ない。',
    about: both(
      'Almost any Japanese, written or spoken',
      'Hampir semua bahasa Jepang, tulis maupun lisan',
    ),
  },
};

/** A ladder of lines: learners begin where they can still read along. */
export function OnboardingLevelPage() {
  const t = useText();
  const [{ level: chosen }, controller] = useNotifier(onboardingControllerProvider);
  return (
    <>
      <OnboardingQuestion>{t('Where should we start?', 'Mulai dari mana?')}</OnboardingQuestion>
      <div className={styles.ladder}>
        {JlptLevel.members.map((level) => (
          <Pressable
            key={level}
            feel="card"
            className={styles.step}
            selected={level === chosen}
            onTap={() => controller.setOnboardingLevel(level)}
          >
            <strong>{JlptLevel.wire[level]}</strong>
            <span className={styles.words}>
              <span lang="ja" aria-hidden="true" className={styles.line}>
                {steps[level].line}
              </span>
              <small>{t(steps[level].about)}</small>
            </span>
            {level === chosen && (
              <span className={styles.mark}>
                <Icon of={checkCircleFillIcon} size={20} />
              </span>
            )}
          </Pressable>
        ))}
      </div>
      <p className={styles.note}>
        {t(
          'You can change your level anytime in Settings on the web.',
          'Level bisa diubah kapan saja di Pengaturan versi web.',
        )}
      </p>
    </>
  );
}
