import { Button } from '../../../core/design/components/button';
import { MixedText } from '../../../core/design/components/mixed-text';
import { StepSquares } from '../../../core/design/components/step-squares';
import { StudySheet } from '../../../core/design/components/study-sheet';
import { goToSignIn } from '../../../core/practice/navigation';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import type { LessonDetail } from '../data/lesson-detail';
import { LessonMascotCue } from './lesson-mascot-cue';

import styles from './lesson-player.module.css';

interface LessonFinishedViewProps {
  readonly lesson: LessonDetail;
  readonly isGuest: boolean;
  readonly onDone: () => void;
  readonly onNext: (() => void) | null;
}

/** The last sheet of a lesson: stamped, and with the way on. */
export function LessonFinishedView({ lesson, isGuest, onDone, onNext }: LessonFinishedViewProps) {
  const t = useText();
  return (
    <div className={styles.finished}>
      <StudySheet edge="spark" foot={isGuest && <GuestSteps />}>
        <LessonMascotCue state="sysAllDone" />
        <h2 className={styles.finishedTitle}>{t('Lesson complete', 'Pelajaran selesai')}</h2>
        <p className={styles.finishedLesson}>
          <MixedText text={lesson.title} />
        </p>
        <div className={styles.finishedSteps}>
          <StepSquares done={lesson.steps.length} count={lesson.steps.length} />
        </div>
      </StudySheet>
      <div className={styles.finishedActions}>
        <Button wide onTap={onDone}>
          {t('Back to path', 'Kembali ke jalur')}
        </Button>
        {onNext && (
          <Button wide look="plain" onTap={onNext}>
            {t('Next lesson', 'Pelajaran berikutnya')}
          </Button>
        )}
      </div>
    </div>
  );
}

function GuestSteps() {
  const t = useText();
  const router = useRouter();
  return (
    <div className={styles.guest}>
      <p>
        {t(
          'This lesson is saved on this phone. Sign in, and it moves to your account.',
          'Pelajaran ini tersimpan di ponsel. Setelah kamu masuk, progresnya pindah ke akunmu.',
        )}
      </p>
      <Button look="tonal" onTap={() => goToSignIn(router)}>
        {t('Sign in', 'Masuk')}
      </Button>
    </div>
  );
}
