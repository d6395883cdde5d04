import type { ReactNode } from 'react';

import { Button } from '../../core/design/components/button';
import { TroubleView } from '../../core/design/components/trouble-view';
import { hourglassDisabledIcon, timerIcon } from '../../core/design/icons/catalogue';
import { useText } from '../../core/text/language';
import type { AssessmentPaper } from './data/assessment-paper';

import styles from './assessment.module.css';

/** Before the first question of a paper whose time runs already. */
export function TimedAssessmentIntro({
  paper: { questions, passingScore },
  onStart,
  children,
}: {
  paper: AssessmentPaper;
  onStart: () => void;
  /** Its clock. */
  children: ReactNode;
}) {
  const t = useText();
  return (
    <TroubleView
      icon={timerIcon}
      tone="info"
      isAlert={false}
      title={t('This assessment is timed', 'Asesmen ini berwaktu')}
      body={t(
        "One clock covers the whole assessment, and it's already running. Leaving the app or locking the screen doesn't stop it.",
        'Satu hitungan waktu berlaku untuk seluruh asesmen dan sudah berjalan sekarang. Keluar dari aplikasi atau mengunci layar tidak menghentikannya.',
      )}
    >
      <span className={styles.gateClock}>{children}</span>
      <p className={styles.facts}>
        {t(
          `${questions.length} questions · pass ${passingScore}%`,
          `${questions.length} soal · lulus ${passingScore}%`,
        )}
      </p>
      <Button onTap={onStart}>{t('Start answering', 'Mulai mengerjakan')}</Button>
    </TroubleView>
  );
}

export function AssessmentExpiredView({ onReopen }: { onReopen: () => void }) {
  const t = useText();
  return (
    <TroubleView
      icon={hourglassDisabledIcon}
      tone="warn"
      title={t('Time ran out', 'Waktu habis')}
      body={t(
        "Your answers weren't recorded. Open the assessment again to start with a full clock.",
        'Jawabanmu tidak tercatat. Buka lagi asesmennya untuk mulai dengan waktu penuh.',
      )}
    >
      <Button onTap={onReopen}>{t('Open it again', 'Buka lagi')}</Button>
    </TroubleView>
  );
}
