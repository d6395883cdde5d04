import { Pressable } from '../../core/design/components/pressable';
import { checkCircleFillIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { JlptLevel } from '../../core/models/jlpt-level';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { levelAbouts } from '../../core/text/level-abouts';
import { onboardingControllerProvider } from './onboarding-controller';
import { OnboardingQuestion } from './onboarding-question';

import styles from './onboarding-level-page.module.css';

/** What one can read there. */
const lines: Readonly<Record<JlptLevel, string>> = {
  n5: 'あいうえお',
  n4: '駅で友だちに会います。',
  n3: '雨が降りそうだね。',
  n2: '会議は延期されました。',
  n1: '憶測の域を出ない。',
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
                {lines[level]}
              </span>
              <small>{t(levelAbouts[level])}</small>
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
          'You can change your level anytime in Settings.',
          'Level bisa diubah kapan saja di Pengaturan.',
        )}
      </p>
    </>
  );
}
